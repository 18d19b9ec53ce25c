/*
 * Drives the card collection through the running game: a test opens a screen with OpenCollection
 * or OpenPage, clicks its buttons by sending Clicked, and compares texts and profile values. What
 * a click sets off may need several frames, so the tests wait with PlayUntil, which runs frames
 * until its condition holds and fails the test after its time limit. The local profile is shared
 * state: Owned returns the card objects that live in it, so changing one changes what the game
 * sees.
 */
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class CollectionTests : GameTest
{
    /// <summary>
    /// Handed to the game service as the new player's fortress; the copies, gold and counts
    /// expected below depend on it.
    /// </summary>
    protected override string? FirstHold => "level5";

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static GameMenu Menu => GameMenu.Instance!;

    /// <summary>
    /// Gold, copies and experience are read before the click, because the upgrade changes the same
    /// card and profile objects. The price is checked as a difference: two copies and 50 gold go, 5
    /// experience comes.
    /// </summary>
    [Fact]
    public void ACardGrowsForGoldAndCopiesAndSoDoesItsRoomInTheHold()
    {
        var page = OpenPage("room-guardroom");
        var (gold, card) = (Player.Gold, Owned("room-guardroom"));
        var (copies, experience) = (card.Count, Player.NextLevelXp);
        List<(int Level, int Gold)> heard = [];
        CardUpgraded.AddListener(OnUpgraded);

        page.primary.upgradeButton.Clicked.Send();
        PlayUntil(() => heard.Count > 0, "The next level");
        CardUpgraded.RemoveListener(OnUpgraded);

        // Single also fails if the upgrade was announced twice. The pair is the level reached and
        // the gold paid.
        Assert.Equal((2, 50), heard.Single());
        Assert.Equal(
            (2, copies - 2, gold - 50, experience + 5),
            (Owned("room-guardroom").Level, Owned("room-guardroom").Count, Player.Gold, Player.NextLevelXp));
        Assert.Equal("2", page.primary.nextLevel.now.Text);

        // The placed rooms are looked at only after the way back to the fortress, where those of
        // the card's type must have taken on level 2.
        page.Close();
        Menu.GetLayout<CollectionsScreen>().exitButton.Clicked.Send();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.All(RoomPlacementRegister.Instance.Where(room => room.TypeId == card.TargetId), room => Assert.Equal(2, room.Level));

        // A named local function, so that the delegate given to RemoveListener equals the one that
        // was added.
        void OnUpgraded(Card upgraded, int paid, int spirit, int gained) => heard.Add((upgraded.Level, paid));
    }

    /// <summary>
    /// The ability is offered twice, first with the hero as the player owns it, then with the hero
    /// at level 2. PEP is set to 1000 beforehand so that the price can't be what holds the upgrade
    /// back.
    /// </summary>
    [Fact]
    public void AnAbilityCantOutgrowItsHero()
    {
        var page = OpenPage("hero-marda-quill");
        Player.PEP = 1000;
        page.secondaryCards[0].button.Clicked.Send();
        Assert.True(page.ability.SceneObject.ActiveSelf);
        // Both flags have to be false: a button that can be pressed although CanUpgrade is false
        // would fail here too.
        Assert.False(page.ability.upgradeButton.CanUpgrade || page.ability.upgradeButton.IsInteractable);

        // The level is written straight into the profile's card, without an upgrade taking place,
        // so the page is given the card again and the ability opened anew before its button is
        // read.
        Owned("hero-marda-quill").Level = 2;
        page.SetData(Owned("hero-marda-quill"));
        page.secondaryCards[0].button.Clicked.Send();
        Assert.True(page.ability.upgradeButton is { CanUpgrade: true, IsInteractable: true, CanAfford: true });
    }

    /// <summary>
    /// First the order by leagues, with six visible headers, then the order by name, which three
    /// clicks on the sorting button lead to.
    /// </summary>
    [Fact]
    public void CardsStandUnderTheirLeaguesAndInTheOrderAskedFor()
    {
        var collection = OpenCollection();
        var cards = collection.tabs[0].scroll.Content!;
        Assert.Equal(6, cards.Children.Count(child => child.SceneObject.Get<CollectionsHeader>() is { SceneObject.ActiveSelf: true }));
        Assert.Equal("3/9", collection.cardCountText.Text);

        collection.sortingButton.Clicked.Send();
        collection.sortingButton.Clicked.Send();
        collection.sortingButton.Clicked.Send();
        // Takes in all visible children, headers included. Nine names, the total in "3/9",
        // therefore also mean that no header is left standing among nine cards.
        var names = cards.Children.Where(child => child.SceneObject.ActiveSelf).Select(child => child.SceneObject.Name).ToArray();
        Assert.Equal(9, names.Length);
        Assert.Equal(names.Order(), names);
    }

    /// <summary>
    /// Follows one unlocked hero from the message to the visit. The hero tab goes quiet once it has
    /// been shown, while the root button goes on calling for the tabs that weren't opened.
    /// </summary>
    [Fact]
    public void WhatIsNewOrCouldGrowCallsUntilThePlayerHasSeenIt()
    {
        var button = new CTAKey(CTACategory.CollectionsRootButton);
        var heroes = new CTAKey(CTACategory.CollectionsTabButton, (int)CTAIdentifierCollectionsButton.HeroTab);
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CardUnlocked.SendMessage(Owned("hero-marda-quill"));
        Assert.True(CTAComponent.Instance!.Check(heroes, (int)CTATypeCollection.NewUnseen));
        var collection = OpenCollection();
        Assert.True(Calls(button) && Calls(heroes));
        // OpenCollection returns as soon as the layout is active. The screen has to be fully shown
        // before it is left, or the heroes might not count as seen.
        PlayUntil(() => collection.IsInShownState, "All of it");
        collection.exitButton.Clicked.Send();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        PlayUntil(() => !Calls(heroes), "Rest");
        Assert.True(Calls(button), "Rooms and spells haven't been looked at");
        // Having been seen ends only the call for attention: the hero can still be upgraded and is
        // still untouched.
        Assert.True(CTAComponent.Instance.Check(heroes, (int)(CTATypeCollection.Upgradable | CTATypeCollection.NewUntouched)));
        Assert.False(CTAComponent.Instance.Check(heroes, (int)CTATypeCollection.NewUnseen));

        static bool Calls(CTAKey key) => CTAComponent.Instance!.Check(key, (int)CTATypeCollection.NewlyUpgradable);
    }

    [Fact]
    public void ANewLevelTellsWhatItBringsAndGoesWhenThePlayerHasSeenIt()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // From level 5 to level 5 nothing is gained, so no screen may open. The step from 4 to 5
        // is the real case.
        LevelUpWidget.ShowScreen(5, 5);
        Assert.False(Menu.HasActiveLayout<LevelUpWidget>());
        LevelUpWidget.ShowScreen(4, 5);
        var news = Menu.GetLayout<LevelUpWidget>();
        // Copied into an array, so that the checks below look at one fixed state of the pooled
        // lines.
        var told = news.statPool.Allocated.Select(stat =>
            (stat.nameText.InputText, stat.increaseText.Text, stat.newFeature.ActiveSelf)).ToArray();
        // A feature that is new at this level has an empty increase text and its mark switched on;
        // a value that only grows has the increase and no mark, as with "+47".
        Assert.Contains(("$LEVEL_UP_PEP", "", true), told);
        Assert.DoesNotContain(told, stat => stat.InputText == "$LEVEL_UP_GUILD");
        Assert.Contains(("$LEVEL_UP_FORTRESS_POINTS", "+47", false), told);
        // Gifts are told apart by their picture. The comparison keeps the order, so "+200" has to
        // stand before "+10".
        Assert.Equal(["+200", "+10"], from stat in news.statPool.Allocated where stat.statImage.Sprite == Sprites.Find("icons/gift")
                                      select stat.totalText.Text);

        news.continueButton.Clicked.Send();
        PlayUntil(() => !Menu.HasActiveLayout<LevelUpWidget>(), "An end");
        Assert.True(Menu.HasActiveLayout<YourFortressScreen>());
    }

    /// <summary>
    /// An empty gain means that the line promises nothing for the next level. A gain is mostly a
    /// difference, as in "1,900" with "+152", but the guards' level goes from "1" to a plain "2".
    /// </summary>
    [Theory]
    [InlineData("hero-marda-quill", "$STAT_HEALTH", "1,900", "+152")]
    [InlineData("hero-marda-quill", "$STAT_DAMAGE_PER_SECOND", "40/s", "+2.7/s")]
    [InlineData("hero-marda-quill", "$STAT_SPEED", "Quick", "")]
    [InlineData("room-guardroom", "$STAT_GUARDS", "2", "")]
    [InlineData("room-guardroom", "$STAT_GUARD_LEVEL_GUARDS", "1", "2")]
    [InlineData("room-gold-cellar", "$STAT_GOLD_STORED", "800", "+400")]
    [InlineData("powder-keg", "$STAT_PLAYED_BY", "anywhere", "")]
    [InlineData("kiln-breath", "$STAT_PLAYED_BY", "to the left or right", "")]
    [InlineData("map-stone-yard", "$STAT_STONE_STORED", "600", "+300")]
    public void CardsTellTheirValues(string picture, string title, string value, string gain)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var look = Tables.CardLooks.Rows.First(look => look.Image == picture);
        // A card made for the test, so the player needn't own it. Level 1 is the base for the
        // expected values and gains.
        var card = new Card { CardId = look.CardId, Level = 1 };
        // Describes the lines one after the other until the title fits. First throws if the card
        // has no such line, so a missing line fails the test as a wrong value does.
        var line = Enumerable.Range(0, look.Stats.Length)
            .Select(line => CardStatValues.Describe(card, line))
            .First(line => line.Title == title);
        Assert.Equal((value, gain), (line.ValueText, line.UpgradeText));
    }

    /// <summary>
    /// Finds a card by its picture, as the tests don't know card ids. Without a match the result is
    /// null despite the "!", and the caller fails at its first use.
    /// </summary>
    static Card Owned(string picture) => Player.PlayerCards.Find(card => CardLooks.PictureOf(card.CardId) == picture)!;

    /// <summary>
    /// The fortress must be reached before the next state is set, since the tests call this while
    /// the game may still be loading.
    /// </summary>
    CollectionsScreen OpenCollection()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeCollectionsState));
        PlayUntil(() => Menu.HasActiveLayout<CollectionsScreen>(), "The collection");
        return Menu.GetLayout<CollectionsScreen>();
    }

    /// <summary>
    /// Waits until the page is fully shown, not merely open, so that callers can use its buttons at
    /// once.
    /// </summary>
    CardDetailsScreen OpenPage(string picture)
    {
        OpenCollection().ShowCardDetail(Owned(picture));
        var page = Menu.GetLayout<CardDetailsScreen>();
        page.SetData(Owned(picture));
        Menu.Open(page);
        PlayUntil(() => page.IsInShownState, "The card's page");
        return page;
    }
}
