using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>A number that rises from someone whose health has changed, and fades.</summary>
public sealed class FloatingText : Component, IFloating
{
    public enum ColorType { Enemy, Healing, Poison, Friendly }

    /// <summary>The movement of a number over its life, from 0 to 1.</summary>
    public sealed record Parameters(float TotalDuration, Curve XPositionCurve, Curve YPositionCurve, Curve ScaleCurve, Curve AlphaCurve);

    const float LiftsPerSecond = 20;
    static readonly Vector2 PerLetter = new(8.5f, 15);

    public required FluidText textMesh;
    public required IReadOnlyDictionary<ColorType, Color> colors;

    /// <summary>For ordinary changes, and for especially strong hits.</summary>
    public required Parameters normal, bonus;

    Parameters? current;
    ColorType color;
    Vector3 start;
    float randomDirection = 1, randomVelocity = 1, lifeTime, lift;

    public bool IsAlive => current is not null && lifeTime < current.TotalDuration;

    public Vector2 Wanted { get; private set; }
    public Vector2 Reach => PerLetter * new Vector2(textMesh.Text.Length, 1) * Transform.VectorToWorld(Vector3.UnitX).Length();
    public float Lift { get; set; }

    static float Between(float least, float most) => least + (most - least) * Luck.Dice.NextSingle();

    Vector3 Along(Parameters motion, float share) =>
        start
        + new Vector3(motion.XPositionCurve.Evaluate(share) * randomDirection, motion.YPositionCurve.Evaluate(share) * randomVelocity, 0);

    void Drift()
    {
        randomVelocity = Between(0.75f, 1.5f);
        randomDirection = color switch
        {
            ColorType.Friendly => Between(-1.5f, -0.5f),
            ColorType.Enemy => Between(0.5f, 1.5f),
            _ => Between(-0.01f, 0.01f),
        };
        if (CombatMetadataComponent.Instance is { IsDefenseMode: true }) randomDirection = -randomDirection;
    }

    public void DamageText(Transform owner, Vector3 startOffset, float amount, int ability, BaseObject changed, bool isBonus)
    {
        current = amount == 0 ? null : isBonus ? bonus : normal;
        if (current is null) return;
        color = ColorOf(amount, ability, changed);
        textMesh.Text = amount.ToString("+#,0;-0", StringTableComponent.CultureInfo);
        textMesh.Color = colors[color];
        (start, lifeTime, lift, Lift) = (owner.Position + startOffset, 0, 0, 0);
        Drift();
        Place(current, 0);
    }

    protected override void OnLateUpdate()
    {
        if (current is not { } motion || !IsAlive) return;
        lifeTime += GameTime.Delta;
        Place(motion, lifeTime / motion.TotalDuration);
    }

    void Place(Parameters motion, float share)
    {
        if (World.Camera is not { } camera) return;
        var at = camera.ToPicture(Along(motion, share));
        Wanted = new Vector2(at.X, at.Y) * Screen.Size;
        lift = Maths.Lerp(lift, Lift, Math.Min(1, GameTime.Delta * LiftsPerSecond));
        Transform.Position = new(Wanted.X, Wanted.Y + lift, 0);
        Transform.LocalScale = new(motion.ScaleCurve.Evaluate(share));
        SceneObject.Get<Engine.Interface.CanvasGroup>()!.Alpha = motion.AlphaCurve.Evaluate(share);
    }

    static ColorType ColorOf(float amount, int ability, BaseObject changed)
    {
        if (amount > 0) return ColorType.Healing;
        if (ability != -1 && AbilityRenderingDataFacade.Instance.HasOption(ability, AbilityRenderingOptions.UsePoisonTextColor))
            return ColorType.Poison;
        var ownTeam = CombatMetadataComponent.Instance is { IsDefenseMode: true }
            ? changed.TeamId != Constants.AttackerTeamID
            : changed.TeamId == Constants.AttackerTeamID;
        return ownTeam ? ColorType.Friendly : ColorType.Enemy;
    }
}
