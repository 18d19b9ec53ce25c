using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace ZarnClient;

/// <summary>The picture of a status over its owner's head. Several stand in rows that are no broader than the owner.</summary>
public sealed partial class StatusSign : Component
{
    const int InRow = 3;
    const string Prefix = "Status_";

    static readonly Dictionary<string, string> Pictures = [];

    public required Vector3 Place { get; init; }
    public required float Size { get; init; }

    BaseObject? owner;
    Vector3 slot;

    /// <summary>The effect "Status_HealOverTime" has the picture "heal-over-time". Null if it isn't that of a status.</summary>
    public static string? PictureOf(string effect)
    {
        if (!effect.StartsWith(Prefix, StringComparison.Ordinal)) return null;
        if (!Pictures.TryGetValue(effect, out var picture))
            Pictures[effect] = picture = "status/" + NextWord().Replace(effect[Prefix.Length..], "-").ToLowerInvariant();
        return picture;
    }

    public void Show(string effect, BaseObject? newOwner)
    {
        owner = newOwner;
        if (PictureOf(effect) is { } picture) SceneObject.Get<Image>()?.Sprite = Sprites.Find(picture);
    }

    public static void Arrange(IReadOnlyCollection<VFX> effects)
    {
        var count = effects.Count(static effect => effect.Sign is not null);
        var next = 0;
        foreach (var effect in effects)
        {
            if (effect.Sign is not { } sign) continue;
            var (row, column) = (next / InRow, next++ % InRow);
            var inThisRow = Math.Min(InRow, count - row * InRow);
            sign.slot = sign.Place + new Vector3(column - (inThisRow - 1) / 2f, row, 0) * sign.Size;
            sign.OnLateUpdate();
        }
    }

    /// <summary>What its owner wears on his head and a health bar that gives way to others push it up.</summary>
    protected override void OnLateUpdate()
    {
        var up = owner is Character wearer ? wearer.RenderObject.Headgear : 0f;
        if (owner?.RenderObject.HealthBar is { IsSeen: true, Lift: > 0 } bar && World.Camera is { } camera)
        {
            var at = owner.RenderObject.Seen;
            var pixels = (camera.ToPicture(at + Vector3.UnitY).Y - camera.ToPicture(at).Y) * Screen.Height;
            up += bar.Lift / Math.Max(1, pixels);
        }
        Transform.LocalPosition = slot + new Vector3(0, up, 0);
    }

    [GeneratedRegex("(?<=[a-z])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])")]
    private static partial Regex NextWord();
}
