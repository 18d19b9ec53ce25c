/*
 * Builds gallery scenes for cards: faces at several levels, deck tiles, the collection, the
 * details page, the raid party, boosts and levelling up. Card turns a picture name into a card
 * through the CardLooks table. Page looks for the player's own card with a picture, fills the
 * details screen with it and then runs an optional extra step. Open sets a screen on a backdrop
 * with a Resident. States that need a player's action are reached by sending clicks to the real
 * buttons from within the callbacks.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>Cards in all their states, and the screens that show them, for a player who owns some.</summary>
static class Cards
{
    [Template]
    public static SceneObject GalleryCards(Ui ui)
    {
        (string Name, int Level, int Count)[] shown =
        [
            ("hero-marda-quill", 5, 34), ("hero-tobin-ashgrove", 5, 52), ("hero-gorrim-millward", 9, 520), ("hero-yewl-marrow", 12, 3),
            ("hero-hedda-stormkite", 0, 0), ("hero-brannoch-oxgate", 0, 0), ("powder-keg", 2, 1), ("room-guardroom", 4, 9),
            ("kiln-breath", 3, 0), ("map-stone-yard", 1, 0),
        ];
        return ui.Group(ui.Cover("#1B2648"), Row(0, 5, 220).Centered(0, -220), Row(5, 5, 150).Centered(0, 190)).With(new Resident());

        // Takes count cards starting at index from. The range throws if it runs past the end of
        // shown, so the two calls need all ten entries. Width 220 gives a row 308 high, width 150
        // one of 210.
        SceneObject Row(int from, int count, float width)
        {
            SceneObject[] faces = [.. shown[from..(from + count)].Select(card => Screens.Cards.Face(ui, width)
                .With(new Told<DisplayCard>(face =>
                {
                    // SetData has to come first, because face.Card is read below to give abilities
                    // their extra upgrade status.
                    face.SetData(Card(card.Name, card.Level, card.Count));
                    face.ShowActionPoints = true;
                    // Level 0 marks a card without a level to show, as with hero-hedda-stormkite.
                    face.ShowLevel = card.Level > 0;
                    face.ShowUpgradeOption = true;
                    if (face.Card!.CardType == CardType.Ability) face.SetNonCountUpgradeStatus(true, true);
                })))];
            return ui.Row(48, faces).Sized(1700, width * 1.4f);
        }
    }

    /// <summary>Every room and trap as build mode's deck shows them, where names have the least room.</summary>
    [Template]
    public static SceneObject GalleryDeck(Ui ui)
    {
        // Tiles and grid cells take their size from the same constants, so a tile fits its cell
        // exactly.
        const float width = 182, height = 118;
        SceneObject[] tiles = [.. Tables.CardLooks.Rows.Where(look => Tables.Cards[look.CardId].Type is CardType.Room or CardType.Spell)
            .Select(look => Screens.Cards.Wide(ui, width, height)
                .With(new Told<DisplayCard>(card => card.SetData(new() { CardId = look.CardId, Level = 7 }))))];
        return ui.Group(ui.Cover("#1B2648"), Ui.New("deck").Filling(40, 40, 40, 40).Add(tiles)
            .With(new GridLayoutGroup { CellSize = new(width, height), Spacing = new(12, 14) })).With(new Resident());
    }

    /// <summary>
    /// Only the card id is used from Card here; the count is the reward's own 6.
    /// </summary>
    [Template]
    public static SceneObject GalleryCardWon(Ui ui) => Open(ui, Screens.VaultOpening.Gift(ui).With(new Told<VaultReward>(gift =>
        gift.SetData(new() { Type = RewardType.Card, TypeId = Card("hero-isolde-fenn", 0, 0).CardId, Count = 6 }, null, new(), 0))));

    [Template]
    public static SceneObject GalleryCollection(Ui ui) =>
        Open(ui, Screens.Collection.CollectionsScreen(ui).With(new Shown<CollectionsScreen>(_ => { })));

    /// <summary>
    /// Turning on the third tab needs at least three tab buttons.
    /// </summary>
    [Template]
    public static SceneObject GalleryCollectionRooms(Ui ui) =>
        Open(ui, Screens.Collection.CollectionsScreen(ui).With(new Shown<CollectionsScreen>(cards => cards.tabButtons[2].IsOn = true)));

    [Template] public static SceneObject GalleryCardHero(Ui ui) => Page(ui, "hero-tobin-ashgrove");
    [Template] public static SceneObject GalleryCardLocked(Ui ui) => Page(ui, "hero-ruel-emptycoat");
    [Template] public static SceneObject GalleryCardSpell(Ui ui) => Page(ui, "powder-keg");
    [Template] public static SceneObject GalleryCardRoom(Ui ui) => Page(ui, "room-guardroom");
    [Template] public static SceneObject GalleryCardHatch(Ui ui) => Page(ui, "room-plank-hatch");
    [Template] public static SceneObject GalleryCardSeat(Ui ui) => Page(ui, "room-seat-hall");
    [Template] public static SceneObject GalleryCardBuilding(Ui ui) => Page(ui, "map-stone-yard");

    /// <summary>
    /// The click waits for the end of the frame, so it comes after Page has filled the screen and
    /// its callback has returned. Index 1 needs at least two secondary cards.
    /// </summary>
    [Template]
    public static SceneObject GalleryCardAbility(Ui ui) => Page(ui, "hero-tobin-ashgrove", page =>
        FrameTasks.After(null, Wait.FrameEnd, () => page.secondaryCards[1].button.Clicked.Send()));
    [Template]
    public static SceneObject GalleryCardValues(Ui ui) => Page(ui, "hero-tobin-ashgrove", page =>
        FrameTasks.After(null, Wait.FrameEnd, () => page.primary.stats.rows[1].button.Clicked.Send()));
    /// <summary>
    /// TurnOver runs without a wait, in the same callback and straight after SetData.
    /// </summary>
    [Template] public static SceneObject GalleryCardBack(Ui ui) => Page(ui, "hero-tobin-ashgrove", page => page.mainInfo.TurnOver());

    [Template]
    public static SceneObject GalleryRaidParty(Ui ui) =>
        Open(ui, Screens.RaidParty.BattleScreenGlobal(ui).With(new Shown<BattleScreenGlobal>(_ => { })));
    /// <summary>
    /// Sends a click to the second hero's button, so the party must have at least two places.
    /// </summary>
    [Template]
    public static SceneObject GalleryRaidPartyOthers(Ui ui) =>
        Open(
            ui,
            Screens.RaidParty.BattleScreenGlobal(ui)
                .With(new Shown<BattleScreenGlobal>(party => party.selectedHeroes[1].heroButton.Clicked.Send())));

    [Template]
    public static SceneObject GalleryBoosts(Ui ui) => Open(
        ui,
        Screens.Boosts.PlayBoostScreen(ui).With(new Shown<PlayBoostScreen>(boosts =>
        {
            boosts.PushLayout(new());
            boosts.SelectActiveSlot(1);
        })));

    [Template]
    public static SceneObject GalleryBoostValues(Ui ui) => Open(
        ui,
        Screens.Boosts.PlayBoostScreen(ui).With(new Shown<PlayBoostScreen>(boosts =>
        {
            boosts.PushLayout(new());
            // The bottles are looked up only at the end of the frame, so the loop reaches those
            // allocated by then, and with none it does nothing.
            FrameTasks.After(null, Wait.FrameEnd, () =>
            {
                foreach (var bottle in boosts.library.Allocated) bottle.infoButton.Clicked.Send();
            });
        })));

    [Template]
    public static SceneObject GalleryLevelUp(Ui ui) =>
        Open(ui, Screens.LevelUp.LevelUpWidget(ui).With(new Shown<LevelUpWidget>(level => level.SetData(4, 5))));

    static SceneObject Page(Ui ui, string picture, Action<CardDetailsScreen>? then = null) =>
        Open(ui, Screens.CardDetails.CardDetailsScreen(ui).With(new Shown<CardDetailsScreen>(page =>
        {
            // Find returns null when the player has no card with this picture, and the page then
            // shows one at level 0 with count 0.
            page.SetData(
                LocalPlayer.LocalProfile.PlayerCards.Find(card => CardLooks.PictureOf(card.CardId) == picture) ?? Card(picture, 0, 0));
            // The extra step comes after SetData, so it can rely on a filled page.
            then?.Invoke(page);
        })));

    static SceneObject Open(Ui ui, SceneObject screen) => ui.Group(ui.Cover("#5F8AA0"), screen).With(new Resident());

    internal static Card Card(string picture, int level, int count)
    {
        // First throws when no row has this picture, so a misspelt name fails here at once. If
        // several rows share it, the first one counts.
        var look = Tables.CardLooks.Rows.First(look => look.Image == picture);
        return new() { CardId = look.CardId, Level = level, Count = count };
    }
}
