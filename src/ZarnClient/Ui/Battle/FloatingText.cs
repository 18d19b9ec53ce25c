using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// A number that rises from someone whose health has changed, and fades. The more of his health it is, the larger. Those of one moment fan
/// out, and as all rise at the same speed, none ever covers another.
/// </summary>
public sealed class FloatingText : Component
{
    public enum ColorType { Enemy, Healing, Poison, Friendly, Shielded }

    /// <summary>The movement of a number over its life, from 0 to 1.</summary>
    public sealed record Parameters(float TotalDuration, Curve RiseCurve, Curve ScaleCurve, Curve AlphaCurve);

    const float SpreadSeconds = 0.12f, Lightest = 0.9f, Heaviest = 1.6f, SignWidth = 30;

    /// <summary>Half of what a letter takes.</summary>
    static readonly Vector2 PerLetter = new(10, 17);

    /// <summary>In sizes of a number, the best place first.</summary>
    static readonly Vector2[] Fan =
        [.. Enumerable.Range(0, 8).SelectMany(row => (Vector2[])[new(0, row), new(1, row + 0.3f), new(-1, row + 0.3f)])];

    public required FluidText textMesh;
    public required SceneObject shieldSign;
    public required IReadOnlyDictionary<ColorType, Color> colors;

    /// <summary>For ordinary changes, and for especially strong hits.</summary>
    public required Parameters normal, bonus;

    Parameters? current;
    Vector3 start;
    Vector2 aside, reach;
    float lifeTime, weight = 1;

    public bool IsAlive => current is not null && lifeTime < current.TotalDuration;

    /// <summary>Where it is about to be.</summary>
    public PictureArea Area => new(InPicture(lifeTime + SpreadSeconds) + aside, reach);

    /// <summary>Rises from this place, beside what is already there.</summary>
    public void DamageText(Vector3 from, float amount, int ability, BaseObject changed, bool isBonus, IReadOnlyList<PictureArea> taken)
    {
        current = amount == 0 ? null : isBonus ? bonus : normal;
        if (current is null) return;
        var color = ColorOf(amount, ability, changed);
        textMesh.Text = amount.ToString("+#,0;-0", StringTableComponent.CultureInfo);
        textMesh.Color = colors[color];
        weight = Math.Clamp(0.7f + 1.2f * MathF.Sqrt(Math.Abs(amount) / Math.Max(1, changed.MaxHealth)), Lightest, Heaviest);
        (start, lifeTime) = (from, 0);
        reach = PerLetter * new Vector2(textMesh.Text.Length, 1);
        var isShielded = color == ColorType.Shielded;
        shieldSign.SetActive(isShielded);
        shieldSign.Transform.LocalPosition = new(-reach.X - SignWidth / 2, 0, 0);
        if (isShielded) reach.X += SignWidth;
        reach *= weight * Transform.Parent!.VectorToWorld(Vector3.UnitX).Length();
        FindPlace(taken);
        Place(current);
    }

    protected override void OnLateUpdate()
    {
        if (current is not { } motion || !IsAlive) return;
        lifeTime += GameTime.Delta;
        Place(motion);
    }

    void FindPlace(IReadOnlyList<PictureArea> taken)
    {
        foreach (var place in Fan)
        {
            aside = place * reach * 2;
            if (!taken.Any(Area.Touches)) return;
        }
    }

    /// <summary>In pixels, without the place in the fan.</summary>
    Vector2 InPicture(float seconds)
    {
        if (World.Camera is not { } camera) return default;
        var at = camera.ToPicture(start + new Vector3(0, current!.RiseCurve.Evaluate(seconds), 0));
        return new Vector2(at.X, at.Y) * Screen.Size;
    }

    void Place(Parameters motion)
    {
        var share = lifeTime / motion.TotalDuration;
        Transform.Position = new(InPicture(lifeTime) + aside * Math.Min(1, 0.7f + 0.3f * lifeTime / SpreadSeconds), 0);
        Transform.LocalScale = new(weight * motion.ScaleCurve.Evaluate(share));
        SceneObject.Get<Engine.Interface.CanvasGroup>()!.Alpha = motion.AlphaCurve.Evaluate(share);
    }

    static ColorType ColorOf(float amount, int ability, BaseObject changed)
    {
        if (amount > 0) return ColorType.Healing;
        if (Tables.AbilityLooks.At(ability).Has(AbilityRenderingOptions.UsePoisonTextColor)) return ColorType.Poison;
        var stats = CombatUtilities.GetCombatantFromId(changed.RenderObject.Id)?.CombatStats;
        if (stats?.EffectFromID(StatusBehaviorID.Shielded) is not null || stats?.EffectFromID(StatusBehaviorID.DamageReduction) is not null)
            return ColorType.Shielded;
        var ownTeam = CombatMetadataComponent.Instance is { IsDefenseMode: true }
            ? changed.TeamId != Constants.AttackerTeamID
            : changed.TeamId == Constants.AttackerTeamID;
        return ownTeam ? ColorType.Friendly : ColorType.Enemy;
    }
}
