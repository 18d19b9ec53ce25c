namespace ZarnCore;

/// <summary>Modes of one category share components, which last as long as one such mode follows another.</summary>
[Flags]
public enum GameModeStateCategory { None = 0, AtHome = 1, NonCombat = 2, Combat = 4, InKingdoms = 8 }

/// <summary>What the core knows of the modes. The client tells it, because most of what happens in a mode can be seen.</summary>
public static class GameModeDefinitionsRegister
{
    static readonly OrderedDictionary<Type, GameModeStateCategory> Categories = [];
    static readonly Dictionary<GameModeStateCategory, Type[]> Shared = [];

    /// <summary>The game starts in the first.</summary>
    public static IEnumerable<Type> States => Categories.Keys;

    public static void RegisterState(Type state, GameModeStateCategory its) => Categories[state] = its;
    public static bool HasCategory(Type state, GameModeStateCategory category) => Categories[state].HasFlag(category);

    public static void Share(GameModeStateCategory category, Type[] components) => Shared[category] = components;
    public static Type[] SharedBy(GameModeStateCategory category) => Shared[category];
}
