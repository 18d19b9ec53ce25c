using System.Text;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore.Backend.Model;

namespace ZarnCore.FortressMap;

/// <summary>A layout is about to replace the fortress.</summary>
public sealed class FortressJSONPreDeserialize : GameEvent;

/// <summary>Writes the fortress as a layout and builds it from one.</summary>
public static class FortressJSONSerialization
{
    public const string DefaultBG = "Assets/Scenes/Bundles/DefaultBackground/Default_Background.scene";
    public const string DefaultBundle = "defaultbackground";
    public const string DefaultGrid = "defaultGrid";
    public const string DefaultFortKey = "default_fort";

    const string Untitled = "unnamed";
    const string TitleInMemory = "attackModePlayerFB";
    const string Stopwatch = "FortressDeserialize";

    static readonly Action Announce = () =>
    {
        CombatDependencyBuilder.Instance?.Clear(isReplaced: true);
        EventManager.Instance.SendEvent(new GameStateDeserialized());
        CombatDependencyBuilder.Instance?.BuildAndMessageDependencies();
    };

    static readonly PerWorld<LoadedLayout> Loaded = new(static () => new());

    /// <summary>Whether items are being made from a layout and not by the player.</summary>
    public static bool Deserializing => Loaded.Value.IsBeingBuilt;

    /// <summary>How many things of the last layout no fortress can hold.</summary>
    public static int LeftOut => Loaded.Value.LeftOut;

    /// <summary>Whether the fortress belongs to the local player.</summary>
    public static bool IsLocalPlayer => Loaded.Value.IsLocalPlayers;

    public static string Scene => Loaded.Value.Scene;
    public static string SceneBundle => Loaded.Value.SceneBundle;
    public static string GridName => Loaded.Value.Grid;
    public static string? FortressName { get => Loaded.Value.FortressName; set => Loaded.Value.FortressName = value; }
    public static string? LayoutKey { get => Loaded.Value.LayoutKey; set => Loaded.Value.LayoutKey = value; }
    public static bool UseAlternateRooms { get => Loaded.Value.UsesAlternateRooms; set => Loaded.Value.UsesAlternateRooms = value; }

    /// <summary>The player's own layout while another fortress or the kingdom map is shown.</summary>
    public static string? SerializedState => Loaded.Value.Kept;

    public static string Serialize(string? title)
    {
        EventManager.Instance.SendEvent(new GameStateSerialize());
        LayoutKey ??= DefaultFortKey;
        return new FortressLayout
        {
            Title = title,
            BgPath = Scene,
            BgBundle = SceneBundle,
            Grid = GridName,
            LayoutKey = LayoutKey,
            FortressName = FortressName,
            Rooms = RoomsJSONSerialization.Serialize(),
            Items = ItemsJSONSerialization.Serialize(),
        }.ToString();
    }

    /// <summary>
    /// Builds the fortress as soon as its background is loaded, and then passes the action that announces it. What no fortress can hold is
    /// left out. A layout that can't be read is refused with the reason, and the old fortress stays.
    /// </summary>
    /// <param name="onStringify">Gets the layout as text, and its title, before the fortress is built.</param>
    public static void Deserialize(
        byte[] serialStream, bool isThisLocalPlayer, PlayerProfile playerProfile, int offset,
        Action<Action>? asyncComplete, Action<string>? refused = null, Action<string, string>? onStringify = null)
    {
        var text = serialStream.AsMemory(Math.Min(offset, serialStream.Length));
        if (Read(text.Span, refused) is not { } layout) return;

        EventManager.Instance.SendEvent(new StartTimingEvent(Stopwatch));
        (Loaded.Value.IsBeingBuilt, Loaded.Value.IsLocalPlayers) = (true, isThisLocalPlayer);
        EventManager.Instance.SendEvent(new FortressJSONPreDeserialize());
        (Loaded.Value.Scene, Loaded.Value.SceneBundle) = (layout.BgPath ?? DefaultBG, layout.BgBundle ?? DefaultBundle);
        EventManager.Instance.SendEvent(new SceneLoaderEvent(Scene, SceneBundle, true, () =>
        {
            onStringify?.Invoke(Encoding.UTF8.GetString(text.Span), layout.Title ?? Untitled);
            try
            {
                Build(layout, playerProfile);
                PlayerFortressStateContainer.Instance?.IsPlayersOwn = isThisLocalPlayer;
            }
            finally
            {
                Loaded.Value.IsBeingBuilt = false;
                EventManager.Instance.SendEvent(new EndTimingEvent(Stopwatch));
            }
            CombatDependencyBuilder.Instance?.BuildDependenciesOnly();
            asyncComplete?.Invoke(Announce);
        }));
    }

    /// <summary>
    /// Stores the player's fortress in memory and leaves an empty one. Other fortresses that are loaded meanwhile, for example in battles
    /// that start from the kingdom map, don't replace the stored one.
    /// </summary>
    public static void SerializeToMemoryBuffer()
    {
        if (PlayerFortressStateContainer.Instance is { IsPlayersOwn: true }) Loaded.Value.Kept = Serialize(TitleInMemory);
        EmptyFortress();
    }

    /// <summary>Restores the player's fortress: the stored one or, if there is none, that of his profile.</summary>
    public static void DeserializeFromMemoryBuffer(Action<Action> onDeserialized)
    {
        if (AppState.Instance.OnQuitting || AppResetStateController.IsDeinit) return;
        EmptyFortress();
        var (player, kept) = (LocalPlayer.LocalProfile, SerializedState);
        Loaded.Value.Kept = null;
        if ((kept ?? player.Fortress?.RawData) is { Length: > 0 } layout)
            Deserialize(Encoding.UTF8.GetBytes(layout), true, player, 0, onDeserialized, _ => StartAgain());
    }

    /// <summary>
    /// For the player's own fortress, without which he has no place to return to. The start reads it anew from his profile, or tells him
    /// why it can't.
    /// </summary>
    public static void StartAgain() => EventManager.Instance.SendEvent(new AppReset());

    /// <summary>
    /// Replaces what stands on the player's ground, for example by another plan of his, after the same check. Returns false if the layout
    /// is refused; then all stays as it is.
    /// </summary>
    public static bool Rebuild(string newLayout, PlayerProfile owner)
    {
        if (Read(Encoding.UTF8.GetBytes(newLayout), null) is not { } layout) return false;
        Clear();
        Furnish(layout, owner);
        NavCreationOperations.UpdateNavPlacement();
        return true;
    }

    static FortressLayout? Read(ReadOnlySpan<byte> text, Action<string>? refused)
    {
        try
        {
            var layout = FortressLayout.Parse(text);
            var faults = new List<string>();
            layout = layout.WithoutFaults(Grid.Describe(layout.Grid ?? DefaultGrid), faults.Add);
            Loaded.Value.LeftOut = faults.Count;
            if (faults.Count > 0) Log.Error($"Left out of the fortress: {string.Join("; ", faults.Take(10))}");
            return layout;
        }
        catch (Exception refusal) when (refusal is LayoutRefusedException or RecordException)
        {
            Log.Error($"Fortress layout refused: {refusal.Message}");
            refused?.Invoke(refusal.Message);
            return null;
        }
    }

    static void Build(FortressLayout layout, PlayerProfile owner)
    {
        Clear();
        Loaded.Value.Grid = layout.Grid ?? DefaultGrid;
        Grid.Instance.Deserialize(layout.Title ?? Untitled, GridName, owner);
        Furnish(layout, owner);
        Grid.Instance.GenerateTerrainNavigationAndCreatePortals();
        NavCreationOperations.UpdateNavPlacement();
    }

    static void Clear()
    {
        SpellPlacementRegister.Instance.RemoveAll();
        HatchPlacementRegister.Instance.RemoveAll();
        RoomPlacementRegister.Instance.RemoveAll();
    }

    static void Furnish(FortressLayout layout, PlayerProfile owner)
    {
        Loaded.Value.LeftOut += RoomsJSONSerialization.Deserialize(layout.Rooms, UseAlternateRooms ? layout.AlternateRooms : null, owner);
        // what stood on a room that is missing now would hang in the air
        if (LeftOut > 0) RoomPlacementOperations.DropUnsupported(false);
        StairPlacementOperations.GenerateStairsOutsideOfBuildMode();
        ItemsJSONSerialization.Deserialize(layout.Items, owner);
    }

    static void EmptyFortress()
    {
        GameComponentFactory.Instance.DestroyComponent<PlayerFortressStateContainer>();
        GameComponentFactory.Instance.CreateComponent<PlayerFortressStateContainer>();
    }

    /// <summary>What is known of the fortress that stands, beside its rooms.</summary>
    sealed class LoadedLayout
    {
        public bool IsBeingBuilt, IsLocalPlayers, UsesAlternateRooms;
        public int LeftOut;
        public string Scene = DefaultBG, SceneBundle = DefaultBundle, Grid = DefaultGrid;
        public string? FortressName, LayoutKey, Kept;
    }
}
