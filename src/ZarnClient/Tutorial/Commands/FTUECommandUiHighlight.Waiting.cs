/*
 * Decides when the highlighted element counts as used, and handles the list it may sit in. Begin
 * first calls StoreScrollRectParent and then RegisterForWaitEvents; the order matters because
 * IsScrolledByPlayer reads scrollRect. Depending on the target, the command listens to a control,
 * to a game event or to raw fingers, and each of these paths ends in OnClicked, which finishes the
 * command. The listeners are registered under this command, so that CleanUpCommand can end them
 * together, forget the pressed fingers and release the list.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;
using Utility = TolmCommon.Client.UI.Utility;

namespace ZarnClient.FirstTimeUserExperience;

public sealed partial class FTUECommandUiHighlight
{
    /// <summary>The fingers that were pressed on the target, with the position of its list at that time.</summary>
    readonly Dictionary<int, Vector2> potentialClickFingers = [];

    ScrollRect? scrollRect;
    /// <summary>
    /// Set only if this command switched the group off, so that ReleaseScrollRect doesn't switch on
    /// a group that was already off.
    /// </summary>
    CanvasGroup? lockedList;

    /// <summary>
    /// An explicit Type wins over the mode: Mode Card with Type Unknown gives Card, but with Type
    /// Button it gives Button. Modes that aren't listed give Unknown, and a click is then
    /// recognised by fingers.
    /// </summary>
    TargetingType EffectiveType => Type != TargetingType.Unknown ? Type : Mode switch
    {
        TargetingMode.ButtonText or TargetingMode.ButtonName or TargetingMode.ButtonContainerName => TargetingType.Button,
        TargetingMode.Card => TargetingType.Card,
        TargetingMode.Vault => TargetingType.Vault,
        TargetingMode.Portal => TargetingType.Portal,
        TargetingMode.CampaignLevel => TargetingType.CampaignLevel,
        TargetingMode.KingdomFortress or TargetingMode.KingdomOutpost or TargetingMode.KingdomCard => TargetingType.KingdomBuilding,
        _ => TargetingType.Unknown,
    };

    /// <summary>
    /// Without a list this is zero both at press and at release, so the comparison in
    /// OnFingerUpForClick then holds.
    /// </summary>
    Vector2 ScrollPosition =>
        scrollRect is null ? default : new(scrollRect.HorizontalNormalizedPosition, scrollRect.VerticalNormalizedPosition);

    void RegisterForWaitEvents()
    {
        if (Wait == WaitingMode.Touch) Fingers.Down.Add(this, OnFingerDownForTouch);
        // The overlay lets touches through to the list here, so the buttons themselves have to be
        // switched off. CleanUpCommand switches them on again.
        if (IsScrolledByPlayer) Utility.MakeButtonsAndTogglesClickable(false);
        if (Wait != WaitingMode.Click) return;
        // A target without a targetRT can't be searched for a control and goes on to the cases
        // below.
        if (WaitsForControl && targetRT is not null)
        {
            ListenTo(ControlOf(targetRT.SceneObject));
            return;
        }
        switch (EffectiveType)
        {
            // If no DisplayCard is found above the target, no case matches and the fingers are
            // watched instead.
            case TargetingType.Card when targetRT?.SceneObject.GetAbove<DisplayCard>() is { } card:
                Utility.MakeButtonsAndTogglesClickable(false);
                card.OnClick.AddListener(this, OnClicked);
                return;
            case TargetingType.KingdomBuilding:
                Utility.MakeButtonsAndTogglesClickable(false);
                // CleanUpCommand sends the counterpart, KingdomMapEnableAllBuildingColliders,
                // whenever targetBuilding is set.
                KingdomMapDisableBuildingColliders.SendMessage(targetBuilding!);
                KingdomMapBuildingInstanceClicked.AddListener(this, (_, building) =>
                {
                    if (building == targetBuilding) OnClicked();
                });
                return;
            case TargetingType.Portal:
                Utility.MakeButtonsAndTogglesClickable(false);
                PortalPlacementRegister.Instance.SetNewPortal(null);
                PortalSelectedEvent.AddListener(this, OnPortalClicked);
                return;
        }
        Fingers.Down.Add(this, OnFingerDownForClick);
        Fingers.Up.Add(this, OnFingerUpForClick);
    }

    bool WaitsForControl => EffectiveType is TargetingType.Button or TargetingType.ButtonParent or TargetingType.ButtonChild
        or TargetingType.Vault or TargetingType.CampaignLevel;

    /// <summary>The button or toggle that has to be pressed.</summary>
    Selectable? ControlOf(SceneObject target) => EffectiveType switch
    {
        TargetingType.ButtonParent or TargetingType.Vault => target.GetBelow<Selectable>(),
        TargetingType.ButtonChild => target.GetAbove<Selectable>(),
        _ => target.Get<Selectable>(),
    };

    /// <summary>
    /// A button finishes the command when it is clicked, a toggle when it changes to either value.
    /// </summary>
    void ListenTo(Selectable? control)
    {
        Utility.MakeButtonsAndTogglesClickable(false, control);
        if (control is FluidButton button) button.Clicked.Add(this, OnClicked);
        else if (control is FluidToggle toggle) toggle.Changed.Add(this, OnChanged);
    }

    void OnClicked() => FinishCommand(closeOverlay: true);
    void OnChanged(bool on) => OnClicked();

    void OnPortalClicked(IPortal? portal)
    {
        if (portal == targetPortal) OnClicked();
    }

    /// <summary>
    /// The press alone is enough here; neither the release nor the state of LessonHands is looked
    /// at.
    /// </summary>
    void OnFingerDownForTouch(Finger finger)
    {
        if (TargetRect?.Contains(finger.Position) == true) OnClicked();
    }

    void OnFingerDownForClick(Finger finger)
    {
        // Update lends the hands only once the target has a size on the screen, so an earlier
        // press doesn't become a click.
        if (LessonHands.AreLent && TargetRect?.Contains(finger.Position) == true) potentialClickFingers[finger.Index] = ScrollPosition;
    }

    /// <summary>If the drag has moved the list, it isn't a click.</summary>
    void OnFingerUpForClick(Finger finger)
    {
        // Remove comes first, so the press is used up even if the later tests fail. The positions
        // must be equal: pressed at (0, 0.5) and released at (0, 0.48) is a drag.
        if (potentialClickFingers.Remove(finger.Index, out var scrolled)
            && scrolled == ScrollPosition
            && TargetRect?.Contains(finger.Position) == true)
        {
            OnClicked();
        }
    }

    // scrolled lists

    /// <summary>
    /// If the target is in a list, the list is scrolled to it and stopped there; or the player may scroll it, but not press anything in it.
    /// </summary>
    void StoreScrollRectParent()
    {
        scrollRect = targetRT?.SceneObject.GetAbove<ScrollRect>();
        // A ScrollRect above the target isn't enough. An element outside its Content doesn't move
        // with the list, so it is treated as having none.
        if (scrollRect?.Content is not { } content || !IsBelow(targetRT!, content))
        {
            scrollRect = null;
            return;
        }
        if (DisableScrollPassthrough || Wait == WaitingMode.Click) scrollRect.EnsureRectTransformInViewport(targetRT!);
        if (DisableScrollPassthrough)
        {
            scrollRect.Enabled = false;
            return;
        }
        // For a click the list has to stay interactable, or the target inside it couldn't be
        // pressed.
        if (Wait == WaitingMode.Click || scrollRect.SceneObject.GetAbove<CanvasGroup>() is not { Interactable: true } list) return;
        (lockedList, list.Interactable) = (list, false);
    }

    /// <summary>
    /// Also runs when no list was stored, and does nothing then. Both fields are emptied, so a
    /// second call has no effect.
    /// </summary>
    void ReleaseScrollRect()
    {
        lockedList?.Interactable = true;
        if (DisableScrollPassthrough) scrollRect?.Enabled = true;
        (lockedList, scrollRect) = (null, null);
    }

    /// <summary>
    /// Climbs the parents up to the root. An element isn't below itself.
    /// </summary>
    static bool IsBelow(Transform element, Transform whole) => element.Parent is { } parent && (parent == whole || IsBelow(parent, whole));
}
