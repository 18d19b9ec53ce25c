/*
 * Fills the panel that describes one card: its picture, name, text and battle values. The card
 * comes from the selected item, a card pressed in the deck or a tile on the kingdom map, and all
 * of them end in SetData, which hides the panel for null. OnEnable shows the current selection and
 * then follows the events. The two optional buttons are wired up only where they exist.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>A value of a card with its icon.</summary>
public sealed class StatLine : Component
{
    public required FluidImage icon;
    public required FluidText value;

    /// <summary>
    /// Null hides the line, which is how unused lines disappear.
    /// </summary>
    public void Show(StatItemDescription? stat)
    {
        SceneObject.SetActive(stat is not null);
        if (stat is not null) (icon.Sprite, value.Text) = (stat.Icon, stat.ValueText);
    }

    /// <summary>Shows those values of the card that matter in a battle.</summary>
    public static void Show(StatLine[] lines, Card card)
    {
        var all = card.Look.Stats;
        // Keeps the positions in the full list, because Describe is given that index. If only
        // values 0 and 2 of three are for combat, this gives [0, 2]: the first two lines show them
        // and a third is hidden. Values beyond the number of lines are dropped.
        int[] stats = [.. Enumerable.Range(0, all.Length)
            .Where(stat => all[stat].Options.HasFlag(CardStatDisplayOptions.ShowInCombat))];
        for (var i = 0; i < lines.Length; i++) lines[i].Show(i < stats.Length ? CardStatValues.Describe(card, stats[i]) : null);
    }
}

/// <summary>Describes the item that is selected in the fortress, or the card that is pressed in the deck.</summary>
public sealed class SelectedRoomInfo : Component
{
    public required SceneObject rootContainer;
    public required DisplayCardContainer displayCardContainer;
    public required FluidText cardInfoText, cardItemName;
    public required StatLine[] statsContainers;

    /// <summary>The building that is chosen on the kingdom map.</summary>
    Card? selectedTile;

    /// <summary>Leads to the card's page. Only build mode has this button.</summary>
    public FluidButton? infoButton;

    /// <summary>
    /// The last card given to SetData. It stays when the panel is hidden, and ShowDetails relies on
    /// it being set.
    /// </summary>
    Card? shown;

    /// <summary>Moves the camera to an item that needs a new place. Only build mode has this button.</summary>
    public FluidButton? followCamButton;

    public static Card? GetCard(IBuildItem item)
    {
        var type = CardUtilities.GetCardType(item);
        if (item is not ISpell
            && GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(GameModeAttackPlanningState))
            && Tables.Rooms[item.TypeId].Has(RoomOptions.Hidden))
        {
            return new() { CardId = Constants.HiddenRoomAttackCardID, Count = 1, Level = item.Level };
        }
        // The card comes from whoever owns the displayed fortress. The result is null if that
        // profile is missing or has no card with both this target and this type.
        var owner = FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;
        return owner?.PlayerCards.Find(card => card.TargetId == item.TypeId && card.CardType == type);
    }

    public void SetData(Card? card)
    {
        // Null only hides the panel; the contents and the remembered card stay.
        rootContainer.SetActive(card is not null);
        if (card is null) return;
        shown = card;
        displayCardContainer.SetData(card);
        var face = displayCardContainer.DisplayCard;
        face.ShowActionPoints = face.ShowCount = face.ShowName = false;
        face.ShowLevel = card.CardStatus != CardStatus.NoDistributeVisible;
        cardItemName.Text = card.Look.Name;
        cardInfoText.Text = card.Look.Description;
        StatLine.Show(statsContainers, card);
    }

    protected override void OnEnable()
    {
        // Catches up with a selection made before the listeners below were added.
        ShowSelected();
        RoomSelected.AddListener(this, OnRoomSelected);
        RoomDeSelected.AddListener(this, Hide);
        BuildModeCardPreviewToggled.AddListener(this, OnBuildModeCardPreviewToggled);
        SelectedTileEvent.AddListener(this, card => SetData(selectedTile = card));
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, Hide);
        EventManager.Instance.AddListener<BuildModeDeckCategorySelected>(this, OnBuildModeDeckCategorySelected);
        if (infoButton is not null)
        {
            infoButton.Clicked.Add(this, ShowDetails);
            RoomOverlay.AddIgnoreObject(infoButton.SceneObject);
        }
        // Everything after this line needs the button, including the listener that switches it on.
        if (followCamButton is null) return;
        followCamButton.SceneObject.SetActive(false);
        followCamButton.Clicked.Add(this, OnFollowCamButtonClicked);
        RoomOverlay.AddIgnoreObject(followCamButton.SceneObject);
        BuildModeResolvingInvalidPlacement.AddListener(this, OnResolvingInvalidPlacementChanged);
    }

    /// <summary>
    /// Undoes the ignore entries made in OnEnable, for the buttons that exist.
    /// </summary>
    protected override void OnDisable()
    {
        if (followCamButton is not null) RoomOverlay.RemoveIgnoreObject(followCamButton.SceneObject);
        if (infoButton is not null) RoomOverlay.RemoveIgnoreObject(infoButton.SceneObject);
    }

    /// <summary>
    /// A selected item takes precedence over the tile. If it has no card the panel is hidden,
    /// without falling back to the tile.
    /// </summary>
    void ShowSelected() => SetData(RoomSelectionComponent.Instance?.Selected is { } item ? GetCard(item) : selectedTile);
    void ShowDetails() => CardDetailsScreen.Open(shown!);

    void Hide() => rootContainer.SetActive(false);
    void OnRoomSelected(IBuildItem item) => SetData(GetCard(item));

    void OnBuildModeCardPreviewToggled(Card card, bool on)
    {
        // Releasing the pressed card returns to the selection instead of closing the panel.
        if (on) SetData(card);
        else ShowSelected();
    }

    void OnBuildModeDeckCategorySelected()
    {
        // Another category hides a description left from the deck, but not that of a selected
        // item.
        if (RoomSelectionComponent.Instance?.Selected is null) Hide();
    }

    /// <summary>
    /// The button can't be null here, because the listener is added only if it exists.
    /// </summary>
    void OnResolvingInvalidPlacementChanged(bool resolving) => followCamButton!.SceneObject.SetActive(resolving);

    static void OnFollowCamButtonClicked()
    {
        if (BuildItemPlacerComponent.Instance is { } placer)
            CameraUtilities.LeadTo(placer.BuildItemCenterWorldPos, CameraBehaviorID.BuildMode);
    }
}
