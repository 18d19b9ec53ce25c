/*
 * Builds a button that can hop to draw attention, and a window with four tabs of cards, and wires
 * both to the client's widgets. Kinds decides the number and the order of the tabs: each entry
 * gives one button and one tab, which the screen receives as two arrays matched by index. A tab
 * starts empty and holds two pools, with templates from Card and Banner, from which its cards and
 * league banners are taken. Calls hangs the signs for news and upgrades on a button and can be
 * used by other screens too.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>The button that leads to the collection, and the collection itself.</summary>
static class Collection
{
    /// <summary>
    /// High is 1.4 times Wide, as Cards.Face makes its cards. On a card 200 wide the bar of copies
    /// ends at 298 + 27 = 325, so here it reaches 357.5, about 50 below the card; LineGap has to
    /// stay larger than that.
    /// </summary>
    const float Wide = 220, High = 308, Gap = 28, LineGap = 74;

    /// <summary>
    /// The order counts: the screen adds an entry's index to HeroTab to get the identifier of its
    /// signs, so Spell, at index 1, gets HeroTab + 1. New or moved entries must stay in step with
    /// that enum.
    /// </summary>
    static readonly (CardType Type, string Icon, string Name)[] Kinds =
    [
        (CardType.Hero, "hero", "$BTN_COLLECTIONS_HEROES"), (CardType.Spell, "spell", "$BTN_COLLECTIONS_SPELLS"),
        (CardType.Room, "room", "$BTN_COLLECTIONS_ROOMS"), (CardType.Kingdom, "kingdom", "$BTN_COLLECTIONS_BUILDINGS"),
    ];

    [Template]
    public static SceneObject CollectionsHUDWidget(Ui ui)
    {
        var tile = ui.Tile("cards", "$BTN_COLLECTIONS").Named("cards").At(Hang.BR, 1016, 924, 144, 132);
        // The clip finds the tile by its name "cards", so both must change together. Below, the
        // widget's type is written in full because inside this class the short name means this
        // method.
        var hop = new Clip().Scale("cards", Curve.Through((0, 1), (0.1f, 1.18f), (0.25f, 1)));
        return ui.Group(tile).With(
            new Animator(new("Calm"), new(ZarnClient.UI.CollectionsHUDWidget.Attract, hop) { Ways = [new("Calm") { AtEnd = true }] })
            {
                InRealTime = true,
                Anytime = [new(ZarnClient.UI.CollectionsHUDWidget.Attract) { On = ZarnClient.UI.CollectionsHUDWidget.Attract }],
            },
            new CollectionsHUDWidget { button = tile.Button });
    }

    [Template]
    public static SceneObject CollectionsScreen(Ui ui)
    {
        var close = ui.Close();
        var group = new ToggleGroup();
        SceneObject[] buttons = [.. Kinds.Select(kind => ui.Tab(kind.Icon, kind.Name, group).Named("tab-" + kind.Icon)
            .With(new LayoutElement { Minimum = new(190, 74), Preferred = new(268, 74) }))];
        for (var i = 0; i < buttons.Length; i++)
            Calls(ui, buttons[i], CTACategory.CollectionsTabButton, CTAIdentifierCollectionsButton.HeroTab + i);
        SceneObject[] tabs = [.. Kinds.Select(kind => Tab(ui, kind.Type))];
        // The count alone has a flexible share, so it takes the width that is left and pushes the
        // sorting button to the right end.
        var count = ui.Amount("", 30, TextAlignment.Right).With(new LayoutElement { Minimum = new(96, 40), Flexible = new(1, 0) });
        count.Text.Color = Ui.Quiet;
        var sorting = ui.Button("night", "$SORTING_BY_LEAGUE", "sort", 28, 46).Named("sorting")
            .With(new LayoutElement { Minimum = new(250, 74), Preferred = new(340, 74) });
        var row = ui.Row(18, [.. buttons, count, sorting]).At(0, 146, 0, 74).AlongTop(76);
        var purse = Pieces.Purse(ui).At(Hang.TR, 460, 50, 1260, 56);
        var page = ui.Page(
                ui.Icon("cards"),
                "$BTN_COLLECTIONS",
                close,
                [purse, row, ui.Well(), .. tabs])
            .With(group);
        return Pieces.LargeWindow(ui, page, new CollectionsScreen
        {
            tabButtons = [.. buttons.Select(button => button.Part<FluidToggle>())],
            tabs = [.. tabs.Select(tab => tab.Part<CollectionsTab>())],
            cardCountText = count.Text,
            sortingButton = sorting.Button,
            exitButton = close.Button,
            currencyTray = purse.Part<TopLevelCurrencyWidget>(),
        });
    }

    /// <summary>Adds the signs for new cards and for possible upgrades to a button that leads to cards.</summary>
    public static SceneObject Calls(
        Ui ui, SceneObject button, CTACategory category, CTAIdentifierCollectionsButton identifier = CTAIdentifierCollectionsButton.Root)
    {
        // With Hang.TR, 1920 stands for the button's own right edge: the badge starts 32 before it
        // and, being 44 wide, juts out by 12. The button itself is changed, so a caller may ignore
        // what is returned.
        var news = ui.Badge("!").At(Hang.TR, 1920 - 32, -14, 44, 40);
        var upgradable = ui.Icon("upgrade", 46).At(Hang.TR, 1920 - 34, -16);
        return button.Add(news.Hidden(), upgradable.Hidden()).With(new CTADisplayCollectionsButton
        {
            category = category,
            identifier = identifier,
            news = news,
            upgradable = upgradable,
        });
    }

    static SceneObject Tab(Ui ui, CardType type)
    {
        var scroll = ui.Scroll(new LeagueFlow { Spacing = new(Gap, LineGap), Padding = new(36, 30, 10, 60) }).Filling(62, 245, 62, 51);
        return scroll.Add(ui.Scrollbar(scroll).AlongRight(14)).With(new CollectionsTab
        {
            type = type,
            scroll = scroll.Part<FluidScrollRect>(),
            cardPool = new(Templates.Make("card", () => Card(ui)).Part<CollectionsCard>()),
            headerPool = new(Templates.Make("league", () => Banner(ui)).Part<CollectionsHeader>()),
        });
    }

    /// <summary>
    /// The outer object keeps the size that the layout counts with, and all that one sees sits in
    /// "lifted", so that this can move without shifting the neighbours.
    /// </summary>
    static SceneObject Card(Ui ui)
    {
        var face = Cards.Face(ui, Wide).Named("face");
        var name = ui.Word("", 24).Sized(Wide - 14, 34);
        // the picture is the card and 32 units around it
        var glow = ui.Picture("parts/glow-hero").Sized(264 * 1.1f, 344 * 1.1f).Centered();
        // The factor 1.1 is Wide / 200, the scale of the card, so the glow shows 35 units on each
        // side. It must change along with Wide.
        glow.Image.Color = "#FFE3A0";
        var reminder = ui.Icon("spirit", 52).At(Wide - 38, -12);
        var unseen = ui.Badge("!").At(24, -12, 44, 40);
        var news = ui.Tag("$CARD_NEW", "red").At(-16, -14);
        unseen.Transform.LocalScale = new(0.7f);
        var lifted = Ui.New("lifted").Filling()
            .Add(glow, face.Centered(), reminder.Add(unseen).Hidden(), news.Hidden(), name.Centered(0, 85));
        return Ui.New("card").Sized(Wide, High).Add(lifted).With(new CollectionsCard
        {
            displayCard = face.Part<DisplayCard>(),
            lifted = lifted.RectTransform,
            glow = glow.Image,
            nameText = name.Text,
            abilityCardUpgradeReminder = reminder,
            abilityCardUpgradeReminderUnseen = unseen,
            cardCTA = lifted.Add(new CTADisplayCollectionsCard { news = news }),
        });
    }

    static SceneObject Banner(Ui ui)
    {
        var badge = ui.Icon("league-rope", 84).At(14, 34);
        var name = ui.Word("", 26).At(4, 130, 104, 38);
        var medal = ui.Icon("medals", 44).At(34, 192);
        var medals = ui.Amount("", 26).At(4, 240, 104, 36);
        // The button is made beforehand because the banner carries it and the header refers to it.
        // The picture is touchable to give it a surface.
        var button = new FluidButton();
        return Ui.New("league").Sized(112, High)
            .Add(ui.Picture("parts/league-banner").Touchable().At(-12, -6), badge, name, medal, medals)
            .With(button, new CollectionsHeader
            {
                leagueButton = button,
                title = name.Text,
                medalCount = medals.Text,
                leagueIcon = badge.Image,
                medalIcon = medal,
            });
    }
}
