using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Outside;

/// <summary>The look of the outside at one level: the same pieces in other colours, stones and roofs.</summary>
/// <param name="Course">The height of the stones; poor walls are made of small ones.</param>
/// <param name="Flare">How far the roofs curve inwards, like a bell.</param>
/// <param name="Logs">Whether the walls are of timber.</param>
public sealed record SkinStyle(Ink Wall, Ink Roof, Ink OddSlate, Ink Trim, Ink Cloth, float Course, float Flare, bool Logs = false)
{
    /// <summary>So many styles belong to the fortresses of players. Others have no cellars.</summary>
    public const int Owners = 8;

    /// <summary>Index 0 is the style of new players. The last two belong to marauders and to citadels.</summary>
    public static readonly SkinStyle[] Levels =
    [
        new("#8A7C6E", "#7A5A40", "#94714E", Timber, Teal, 2.1f, 0.3f),
        new("#857D82", "#586E86", "#7C6C88", Brass, Teal, 2.6f, 0.42f),
        new("#8B8690", "#4C6C92", "#5E8A80", Brass, Teal, 2.6f, 0.46f),
        new("#A1978C", "#5C8A80", "#6C9A78", Brass, Teal, 2.8f, 0.5f),
        new("#B09A80", "#9A5244", "#B0694A", Gold, Teal, 2.8f, 0.5f),
        new("#A8A6AE", "#4A5590", "#6A5FA0", Gold, Teal, 3, 0.55f),
        new("#6C6878", "#7C3F4C", "#93505A", Gold, Teal, 3, 0.58f),
        new("#C9BFB2", "#C08A3C", "#D6A24A", Gold, Teal, 3.2f, 0.62f),
        new("#8A6240", "#9A7A4C", "#B0905E", DarkIron, "#A8382E", 2.3f, 0.12f, Logs: true),
        new("#5C5672", "#7E2C40", "#983C50", Gold, "#8E2A3C", 3.4f, 0.7f),
    ];

    public static SkinStyle Citadel => Levels[^1];

    /// <summary>Below ground all stone is blue and unpainted.</summary>
    public SkinStyle Sunken => this with { Wall = Wall.Towards("#55546A", 0.6f), Cloth = "#3E5C76" };
}
