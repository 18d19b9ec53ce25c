using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>A number that rises from someone whose health has changed, and fades.</summary>
public sealed class FloatingText : Component
{
    public enum ColorType { Enemy, Healing, Poison, Friendly }

    /// <summary>How a number moves, over its life from 0 to 1.</summary>
    public sealed record Parameters(float TotalDuration, Curve XPositionCurve, Curve YPositionCurve, Curve ScaleCurve, Curve AlphaCurve);

    public required FluidText textMesh;
    public required IReadOnlyDictionary<ColorType, Color> colors;

    /// <summary>For usual changes, and for especially hard blows.</summary>
    public required Parameters normal, bonus;

    Parameters? current;
    Transform? over;
    Vector3 start;
    float randomDirection = 1, randomVelocity = 1, lifeTime;

    public bool IsAlive => current is not null && lifeTime < current.TotalDuration;

    /// <summary>Whether another number that now rises from the same place would cover this one.</summary>
    public bool Covers(Transform owner) => IsAlive && over == owner && lifeTime < 0.25f * current!.TotalDuration;

    static float Between(float least, float most) => least + (most - least) * Random.Shared.NextSingle();

    public void DamageText(Transform owner, Vector3 startOffset, float amount, int ability, BaseObject changed, bool isBonus)
    {
        current = amount == 0 ? null : isBonus ? bonus : normal;
        if (current is null) return;
        var color = ColorOf(amount, ability, changed);
        textMesh.Text = amount > 0 ? $"+{amount.ToString("N0", CultureInfo.CurrentCulture)}" : amount.ToString(CultureInfo.CurrentCulture);
        textMesh.Color = colors[color];
        (over, start, lifeTime) = (owner, owner.Position + startOffset, 0);
        randomVelocity = Between(0.75f, 1.5f);
        randomDirection = color switch
        {
            ColorType.Friendly => Between(-1.5f, -0.5f),
            ColorType.Enemy => Between(0.5f, 1.5f),
            _ => Between(-0.01f, 0.01f),
        };
        if (CombatMetadataComponent.Instance is { IsDefenseMode: true }) randomDirection = -randomDirection;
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
        var at = camera.ToPicture(start + new Vector3(motion.XPositionCurve.Evaluate(share) * randomDirection, motion.YPositionCurve.Evaluate(share) * randomVelocity, 0));
        Transform.Position = new(at.X * Screen.Width, at.Y * Screen.Height, 0);
        Transform.LocalScale = new(motion.ScaleCurve.Evaluate(share));
        SceneObject.Get<Engine.Interface.CanvasGroup>()!.Alpha = motion.AlphaCurve.Evaluate(share);
    }

    static ColorType ColorOf(float amount, int ability, BaseObject changed)
    {
        if (amount > 0) return ColorType.Healing;
        if (ability != -1 && AbilityRenderingDataFacade.Instance.HasOption(ability, AbilityRenderingOptions.UsePoisonTextColor)) return ColorType.Poison;
        var ownTeam = CombatMetadataComponent.Instance is { IsDefenseMode: true } ? changed.TeamId != Constants.AttackerTeamID : changed.TeamId == Constants.AttackerTeamID;
        return ownTeam ? ColorType.Friendly : ColorType.Enemy;
    }
}
