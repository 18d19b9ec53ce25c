/*
 * Shows on the screen where a dragged card will act and who will use it. CastingIndicators picks
 * the markers that suit the card, remembers the card and the pointer's position, and passes both
 * on to the active markers. A marker places itself by its mode: at the pointer, at the projected
 * target, or over the caster. Calls run from BeginCastingAnimations through any number of updates
 * to EndCastingAnimations, after which the markers fade out and switch themselves off.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public enum CastingIndicatorMode
{
    /// <summary>Follows the pointer.</summary>
    Free,

    /// <summary>Marks the place where the card will act.</summary>
    Targeted,

    /// <summary>Marks the hero who will use the card.</summary>
    Caster,
}

/// <summary>One of the markers that show where a dragged card will act.</summary>
public class CastingIndicator : Component
{
    const string Show = "Show";

    /// <summary>
    /// Added in the world, before the projection to the screen, so its size on the screen depends
    /// on the camera.
    /// </summary>
    static readonly Vector3 OverHead = new(0, 10, 0);

    public required CastingIndicatorMode mode;
    public FluidText? castingName;

    /// <summary>The dragged card, hanging below the pointer.</summary>
    public DisplayCard? card;

    public required Engine.Animation.Animator animator;

    public virtual void BeginCastingAnimation(Card dragged, string displayName, Vector2 dragPosition)
    {
        // OnHidden or FollowCaster may have switched the marker off since its last use.
        SceneObject.SetActive(true);
        animator.SetBool(Show, true);
        castingName?.Text = displayName;
        if (card is not null)
        {
            card.SetData(dragged);
            card.ShowTypeOnly();
            (card.ShowActionPoints, card.ShowCount) = (true, false);
        }
        // Places the marker at once, so that it doesn't first appear where the previous card left
        // it.
        var (source, ability) = CastingIndicators.CasterOf(dragged);
        UpdateCastingAnimation(source, ability, dragPosition);
    }

    public virtual void UpdateCastingAnimation(Combatant? source, CombatAbility? ability, Vector2 dragPosition)
    {
        if (mode == CastingIndicatorMode.Free) Transform.Position = new(dragPosition, 0);
        else if (mode == CastingIndicatorMode.Caster) FollowCaster(source?.Id ?? 0);
        else if (World.Camera is { } camera)
        {
            var at = (Int3)ScreenInputTransform.GetTouchWorldPosition(dragPosition);
            // An ability with a known caster decides for itself where it lands. Otherwise the
            // casting node found for the touched position is used, or that position itself if
            // there is no node.
            var target = source is not null && ability is not null
                ? ability.GetAbilityLocation(source, at)
                : CombatUtilities.SpellCastingNodeFromWorldPosition(at)?.Position ?? at;
            Transform.Position = OnScreen(camera, target);
        }
    }

    public virtual void EndCastingAnimation() => animator.SetBool(Show, false);

    /// <summary>Places the marker over the hero's head, or hides it if the hero isn't drawn.</summary>
    protected void FollowCaster(int combatantId)
    {
        // Nothing here switches the marker on again, so once hidden it stays so until the next
        // BeginCastingAnimation.
        if (Accessors.CombatRenderer?.GetSpawnedObject(combatantId) is { } shown && World.Camera is { } camera)
            Transform.Position = OnScreen(camera, shown.RenderObject.Root.Transform.Position + OverHead);
        else SceneObject.SetActive(false);
    }

    static Vector3 OnScreen(Camera camera, Vector3 place)
    {
        // ToPicture gives shares of the picture: (0.5, 0.25) on a screen of 1920 by 1080 becomes
        // (960, 270).
        var at = camera.ToPicture(place);
        return new(new Vector2(at.X, at.Y) * Screen.Size, 0);
    }

    /// <summary>Called by the animation when the marker has faded out.</summary>
    public void OnHidden() => SceneObject.SetActive(false);
}

/// <summary>Follows the hero who will use the card, and shows the direction in which he will turn.</summary>
public sealed class CasterIndicator : CastingIndicator
{
    public required SceneObject selfBuffIndicator, directionalArrowParent;

    /// <summary>
    /// 0 while no ability with a known caster is being dragged.
    /// </summary>
    int combatantID;

    public override void BeginCastingAnimation(Card dragged, string displayName, Vector2 dragPosition)
    {
        // Must be set before the outline is switched on, because SetOutlineOnCaster looks up the
        // hero by this ID.
        combatantID = dragged.CardType == CardType.Ability ? CombatUtilities.AttackingCombatantFromAbilityCard(dragged)?.Id ?? 0 : 0;
        SetOutlineOnCaster(true);
        base.BeginCastingAnimation(dragged, displayName, dragPosition);
        // A spell has no caster to turn or buff, so look stays null and both extras are hidden.
        var look = dragged.CardType == CardType.Ability ? Tables.AbilityLooks.Find(dragged.TargetId) : null;
        selfBuffIndicator.SetActive(look?.Has(AbilityRenderingOptions.UseSelfBuffIndicator) == true);
        directionalArrowParent.SetActive(look?.Has(AbilityRenderingOptions.UseDirectionalIndicator) == true);
    }

    public override void UpdateCastingAnimation(Combatant? source, CombatAbility? ability, Vector2 dragPosition)
    {
        base.UpdateCastingAnimation(source, ability, dragPosition);
        // Mirrors the arrow when the pointer is left of the marker. The base call has to come
        // first, because it moves the marker.
        if (directionalArrowParent.ActiveSelf)
            directionalArrowParent.Transform.LocalScale = new(dragPosition.X < Transform.Position.X ? -1 : 1, 1, 1);
    }

    public override void EndCastingAnimation()
    {
        base.EndCastingAnimation();
        // The outline goes before the ID is cleared; in the other order the hero wouldn't be found
        // and would stay outlined.
        SetOutlineOnCaster(false);
        combatantID = 0;
    }

    protected override void OnLateUpdate()
    {
        // Once the ID is 0 the marker stays where it is while it fades out.
        if (combatantID != 0) FollowCaster(combatantID);
    }

    void SetOutlineOnCaster(bool on)
    {
        if (Accessors.CombatRenderer?.GetSpawnedObject(combatantID)?.RenderObject is CharacterRendererObject hero)
            hero.SetCastingSelection(on);
    }
}

/// <summary>All markers that show where the dragged card will act.</summary>
public sealed class CastingIndicators(CastingIndicator[] indicators)
{
    /// <summary>
    /// Kept with the card so that Update can place the markers again while the pointer rests but
    /// the hero or the camera moves.
    /// </summary>
    Vector2 cachedScreenPosition;
    Card? cachedCastingCard;

    public static (Combatant? Source, CombatAbility? Ability) CasterOf(Card card)
    {
        // Both values are null for a card that isn't an ability, so markers fall back to the
        // touched position.
        if (card.CardType != CardType.Ability) return default;
        var key = CombatAbilityManager.AbilityKey(Tables.Abilities[card.TargetId], card.Level);
        return (CombatUtilities.AttackingCombatantFromAbilityCard(card), ZarnCore.Accessors.CombatSim?.AbilityManager.GetAbilityByKey(key));
    }

    public void BeginCastingAnimations(Card card, string displayName, Vector2 screenPosition)
    {
        (cachedCastingCard, cachedScreenPosition) = (card, screenPosition);
        var isSpell = card.CardType == CardType.Spell;
        foreach (var indicator in indicators)
        {
            // A spell gets the target marker but no caster marker. An ability gets the caster
            // marker, and the target marker only if its look asks for it. isSpell is tested first
            // because a spell's TargetId isn't an ability's ID.
            var wanted = indicator.mode switch
            {
                CastingIndicatorMode.Targeted =>
                    isSpell || Tables.AbilityLooks[card.TargetId].Has(AbilityRenderingOptions.UseTargetIndicator),
                CastingIndicatorMode.Caster => !isSpell,
                _ => true,
            };
            // A marker can still be active from the previous card; if this card doesn't want it,
            // it fades out.
            if (wanted) indicator.BeginCastingAnimation(card, displayName, screenPosition);
            else if (indicator.SceneObject.ActiveSelf) indicator.EndCastingAnimation();
        }
    }

    public void UpdateCastingAnimations(Vector2 screenPosition)
    {
        cachedScreenPosition = screenPosition;
        Update();
    }

    public void Update()
    {
        if (cachedCastingCard is not { } card) return;
        var (source, ability) = CasterOf(card);
        foreach (var indicator in indicators)
            if (indicator.SceneObject.ActiveSelf) indicator.UpdateCastingAnimation(source, ability, cachedScreenPosition);
    }

    public void EndCastingAnimations()
    {
        // Without a card, Update leaves the markers alone, though they remain active until they
        // have faded.
        cachedCastingCard = null;
        foreach (var indicator in indicators)
            if (indicator.SceneObject.ActiveSelf) indicator.EndCastingAnimation();
    }
}
