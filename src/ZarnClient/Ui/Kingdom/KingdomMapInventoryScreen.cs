/*
 * Runs the placing of kingdom cards while the map stays visible behind the tray. Showing the
 * screen switches camera and map into inventory mode and subscribes to the map's messages; hiding
 * it switches them back. The screen places nothing itself: drawing a card, undoing, removing and
 * saving are all messages sent to the map. The tray is rebuilt from the local profile whenever
 * that is updated.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>The player's cards for the kingdom map, which he draws from the tray and puts down around his fortress.</summary>
public sealed class KingdomMapInventoryScreen : GameScreen
{
    const float CameraTransitionTime = 0.5f;

    public required FluidScrollList kingdomCardScrollList;
    public required FluidText kingdomCardPointsText;
    public required FluidButton cancelButton, cancelMoveButton, saveButton;
    public required RemoveFortressButton removeButton;

    /// <summary>What is out of the way while the player carries a card over the map.</summary>
    public required SceneObject tray;

    /// <summary>The building that is chosen on the map.</summary>
    Card? chosen;

    protected override void InitViews()
    {
        cancelButton.Clicked.Add(KingdomMapUndoCardPlacement.SendMessage);
        cancelMoveButton.Clicked.Add(KingdomMapUndoMoveCard.SendMessage);
        removeButton.Clicked.Add(() => RemoveKingdomCardEvent.SendMessage(KingdomCardPlacementMode.Remove));
        saveButton.Clicked.Add(SaveAndLeave);
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        cancelMoveButton.SceneObject.SetActive(false);
        // Forgets the building chosen during an earlier showing, so that removeButton does not
        // offer it again.
        Choose(null);
        SelectedTileEvent.AddListener(this, Choose);
        // While a card's preview is being read there is nothing to remove; when it closes, the
        // building still held in chosen is offered again.
        BuildModeCardPreviewToggled.AddListener(this, (_, isRead) => removeButton.Offer(isRead ? null : chosen));
        CameraEventEnableCameraOverTime.SendMessage(CameraBehaviorID.KingdomsInventory, false, CameraTransitionTime);
        CameraLockPosition.SendMessage(true);
        new CardDrawing(kingdomCardScrollList, Draw).Begin(this);
        KingdomMapInventoryActivePlacement.AddListener(this, OnCarrying);
        KingdomMapInventoryEnableHighlight.AddListener(this, _ => cancelMoveButton.SceneObject.SetActive(false));
        // A profile update can change both the points left and the cards owned, so the whole tray
        // is built again.
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, SetPointsAndCardData);
        KingdomMapHideUI.SendMessage(false);
        KingdomMapInventoryMode.SendMessage(true);
        SetPointsAndCardData();
    }

    protected override void OnHideBegin()
    {
        // Takes back what OnShowBegin set: inventory mode, the map's UI, the camera lock and the
        // camera itself. A new switch there needs its counterpart here.
        KingdomMapInventoryMode.SendMessage(false);
        KingdomMapHideUI.SendMessage(true);
        CameraLockPosition.SendMessage(false);
        CameraEventEnableCamera.SendMessage(CameraBehaviorID.Kingdoms, true, false);
        base.OnHideBegin();
    }

    protected override bool OnBackButtonPressed()
    {
        SaveAndLeave();
        return true;
    }

    /// <summary>Everything stands already; only what has changed is told.</summary>
    static void SaveAndLeave()
    {
        // The save message goes out before the one that closes the screen. The back button takes
        // this path too, so leaving that way also saves.
        KingdomMapSaveCardPlacement.SendMessage();
        GameMenuEventShowKingdomMapInventoryScreen.SendMessage(false);
    }

    /// <summary>
    /// Stores the building and offers it in one step, so field and button agree; null withdraws the
    /// offer.
    /// </summary>
    void Choose(Card? building) => removeButton.Offer(chosen = building);

    void SetPointsAndCardData()
    {
        var left = PlayerGamePointsCounter.PointsLeft(CardType.Kingdom);
        kingdomCardPointsText.Text = left.ToString(CultureInfo.InvariantCulture);
        // Without a placement on the map, or with nothing to undo, the button is disabled.
        cancelButton.Interactable = KingdomMapHelper.MapCardPlacement is { CanUndo: true };
        kingdomCardScrollList.RemoveAllListItems();
        // Cards at level 0 are left out. Each remaining one is told the points left, to show
        // whether it can still be afforded.
        foreach (var card in LocalPlayer.LocalProfile.PlayerCards.Where(card => card is { CardType: CardType.Kingdom, Level: > 0 }))
        {
            var view = kingdomCardScrollList.InsertListItem(immediate: true).SceneObject.Get<BuildModeCard>()!;
            view.SetData(card);
            view.SceneObject.Name = "build-" + card.Look.Image;
            view.ShowAffordability(left);
        }
    }

    /// <summary>From here on the finger belongs to the map.</summary>
    void Draw(BuildModeCard view, Vector2 at)
    {
        // The list lets go of the dragged item first; then the map is told which card to carry, by
        // its TargetId.
        kingdomCardScrollList.ClearDraggingListItem();
        SetKingdomCard.SendMessage(view.Card!.TargetId);
    }

    void OnCarrying(bool isCarrying)
    {
        // Tray and cancelMoveButton are both hidden during carrying and both return when it ends;
        // a highlight message then hides the button alone.
        tray.SetActive(!isCarrying);
        cancelMoveButton.SceneObject.SetActive(!isCarrying);
    }
}
