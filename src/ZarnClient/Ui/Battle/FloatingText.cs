using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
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
    ColorType color;
    Vector3 start;
    float randomDirection = 1, randomVelocity = 1, lifeTime;

    public bool IsAlive => current is not null && lifeTime < current.TotalDuration;

    static float Between(float least, float most) => least + (most - least) * Luck.Dice.NextSingle();

    /// <summary>Whether it has only just begun to rise from there.</summary>
    public bool Leaves(Vector3 place) => IsAlive && lifeTime < 0.12f && Math.Abs(start.Y - place.Y) < 1.6f && Math.Abs(start.X - place.X) < 4;

    /// <summary>Where the number is read: it rises there quickly and then lingers.</summary>
    Vector3 Rest => Along(current!, 0.5f);

    Vector3 Along(Parameters motion, float share) =>
        start + new Vector3(motion.XPositionCurve.Evaluate(share) * randomDirection, motion.YPositionCurve.Evaluate(share) * randomVelocity, 0);

    /// <summary>Of a few ways that the number may rise, it takes the one that keeps it farthest from others.</summary>
    public void KeepClearOf(IReadOnlyList<FloatingText> others)
    {
        if (!IsAlive) return;
        var (best, clearance) = ((randomDirection, randomVelocity), -1f);
        for (var tries = 0; tries < 16; tries++)
        {
            var room = others.Where(other => other.IsAlive).Select(other => (Rest - other.Rest) * new Vector3(0.3f, 1, 0))
                .Select(apart => apart.LengthSquared()).DefaultIfEmpty(float.MaxValue).Min();
            if (room > clearance) (best, clearance) = ((randomDirection, randomVelocity), room);
            Drift();
        }
        (randomDirection, randomVelocity) = best;
    }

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
        textMesh.Text = amount > 0 ? $"+{amount.ToString("N0", CultureInfo.CurrentCulture)}" : amount.ToString(CultureInfo.CurrentCulture);
        textMesh.Color = colors[color];
        (start, lifeTime) = (owner.Position + startOffset, 0);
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
