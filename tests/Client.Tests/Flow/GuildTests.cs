/*
 * Plays the guild screens against the test's own house service and reads the requests the client
 * sends. Service wraps the house in Listening, which notes a request's text in sent and passes it
 * on, so a test can check both what the player sees and what was asked. The client and the service
 * hold separate copies of the profile; where both sides judge a value, a test sets it in both.
 * Most tests wait for the fortress first, because only then are the service and the local profile
 * in place.
 */
using HouseServer;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class GuildTests : GameTest
{
    readonly List<string> sent = [];
    /// <summary>
    /// Assigned when the game opens its service, so it is null until the start has come that far.
    /// </summary>
    HouseService service = null!;

    protected override string? FirstHold => "level5";

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <summary>
    /// Keeps the house under its own type for the tests that change its profile, and gives the game
    /// the listening wrapper instead.
    /// </summary>
    protected override IGameService Service(IGameService house) => new Listening(service = (HouseService)house, sent);

    [Fact]
    public void AFounderNamesHisGuildAndLaterSendsOnlyWhatHeChanges()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // Set on both sides, so that the client offers the founding and the service accepts it. Of
        // the 1200, 200 are left, so the guild costs 1000.
        service.House.Profile!.Gold = Player.Gold = 1200;
        Player.GuildInvites!.Clear();
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeGuildState));
        PlayUntil(
            () => Menu.Screen is GuildScreen { IsInShownState: true }, "The guild screen");
        GuildScreen.ShowCreateGuildModal();
        var papers = GameMenu.Instance!.GetLayout<GuildModalWindow>().create;
        papers.nameInputField.Text = "Late Lanterns";
        papers.createButton.Clicked.Send();
        // The guild and its permissions are waited for separately, as having a guild doesn't mean
        // that the permissions are known yet. The editing below relies on them.
        PlayUntil(() => Player.Guild is not null && GuildPermissions.Instance!.IsPermissionGranted(GuildAction.updateBanner), "The guild");
        Assert.Equal(("Late Lanterns", 200), (Player.Guild!.Name, Player.Gold));

        PlayUntil(
            () =>
                Menu.Screen is GuildScreen { myGuild.editButton.SceneObject.ActiveSelf: true },
            "The way to the papers");
        GuildScreen.ShowEditGuildModal();
        PlayUntil(() => GameMenu.Instance!.GetLayout<GuildModalWindow>().IsInShownState, "The papers");
        papers.editBannerButton.Clicked.Send();
        var editor = GameMenu.Instance!.GetLayout<GuildBannerEditorScreen>();
        // Takes a part that isn't the selected one, so that the banner really changes and the
        // update has something to send.
        var other = editor.buttonPool.Allocated.First(part => !part.selector.ActiveSelf);
        other.button.Clicked.Send();
        // A choice in the editor is only a proposal: the papers keep the old frame until it is
        // accepted.
        Assert.NotEqual(other.ElementString, papers.bannerItem.Banner.Frame);
        editor.acceptButton.Clicked.Send();
        papers.editButton.Clicked.Send();
        PlayUntil(() => Player.Guild!.Banner.Frame == other.ElementString, "The new banner");

        // Single fails if the banner was sent twice. Fields that weren't touched must be missing
        // from the request, not merely repeated with their old values.
        var update = sent.Single(request => request.Contains("\"UpdateGuild\""));
        Assert.Contains("\"banner\"", update);
        Assert.All(new[] { "name", "description", "joinMethod", "medalRequirement", "regionId" }, field =>
            Assert.DoesNotContain($"\"{field}\"", update));
    }

    /// <summary>
    /// Without a guild the check succeeds and asks nothing. After joining, it returns false while
    /// the answer is outstanding, and repeating it must not send a request each time.
    /// </summary>
    [Fact]
    public void QuestionsAboutPermissionsDontPileUp()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.True(GuildPermissions.Instance!.CheckPermissions());
        Assert.DoesNotContain(sent, IsQuestion);

        ZarnClient.House.Service.JoinGuild(Player.GuildInvites![0].GuildId!);
        PlayUntil(() => Player.Guild is not null, "The guild");
        for (var i = 0; i < 3; i++) Assert.False(GuildPermissions.Instance.CheckPermissions());
        var isKnown = false;
        GuildPermissionsUpdated.AddListener(Note);
        PlayUntil(() => isKnown, "The answer");
        GuildPermissionsUpdated.RemoveListener(Note);
        Assert.True(GuildPermissions.Instance.CheckPermissions());
        // Three checks were made before the answer and one after it, yet only two questions went
        // out in all.
        Assert.Equal(2, sent.Count(IsQuestion));

        void Note() => isKnown = true;
        static bool IsQuestion(string request) => request.Contains("\"CheckForPermission\"");
    }

    /// <summary>The seasons, which lead to guilds too, may open earlier.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void AGuildIsOpenToThoseWhoHaveUnlockedGuilds(int level, bool isOpen)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // Level 3 and level 4 lie on either side of the limit, and the level is set in the
        // service's profile as well as in the client's.
        service.House.Profile!.Level = Player.Level = level;
        GuildInfoModalWindow.Show(Player.GuildInvites![0].GuildId!);
        var window = GameMenu.Instance!.GetLayout<GuildInfoModalWindow>();
        // The container appears once the guild's data is there; before that the button's state
        // would say nothing.
        PlayUntil(() => window.container.ActiveSelf, "The guild");
        Assert.Equal(isOpen, window.multiActionButton.SceneObject.ActiveSelf);
    }

    /// <summary>Other members may have given since the player's copy of the guild was made.</summary>
    [Fact]
    public void AGiftThatTheVaultCantTakeAnyMoreOnlyShowsItAnew()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        ZarnClient.House.Service.JoinGuild(Player.GuildInvites![0].GuildId!);
        PlayUntil(() => Player.Guild is not null, "The guild");
        var card = Player.PlayerCards.First(card => card.Rarity == CardRarity.Common && card.CardType == CardType.Room);
        // Both copies need enough cards, or the gift could fail for want of cards and not because
        // of the vault.
        service.House.Profile!.GetPlayerCard(card.CardId)!.Count = card.Count = 500;
        Player.Level = 12;
        GuildVaultScreen.Open();
        PlayUntil(() => GameMenu.Instance!.GetLayout<GuildVaultScreen>().IsInShownState, "The vault");
        DonateToGuildVault.SendMessage(card, GuildUtilities.PointsRemainingToDonate / 2);
        // The gift is followed by a question about the guild, which gets the current state of the
        // vault, and the screen stays open meanwhile.
        PlayUntil(() => sent.Exists(request => request.Contains("\"GetMyGuildInfo\"")), "The question");
        Assert.Contains(sent, request => request.Contains("\"DonateGuildVault\""));
        Assert.True(GameMenu.Instance!.GetLayout<GuildVaultScreen>().IsInShownState);
    }

    [Fact]
    public void WhatTheGuildMayNotReadCanBeWrittenAnew()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        ZarnClient.House.Service.JoinGuild(Player.GuildInvites![0].GuildId!);
        PlayUntil(() => Player.Guild is not null, "The guild");
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeGuildState));
        PlayUntil(() => Menu.Screen is GuildScreen { IsInShownState: true }, "The guild screen");
        var wall = ((GuildScreen)Menu.Screen!).myGuild;
        wall.messageInputField.Text = "What a bastard of a gong";
        wall.postButton.Clicked.Send();
        // The field is emptied at the click, before any answer can arrive. When the refusal comes,
        // the text is put back so that the player can change it.
        Assert.Equal("", wall.messageInputField.Text);
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The refusal");
        Assert.Equal("What a bastard of a gong", wall.messageInputField.Text);
        Assert.False(wall.messageInputField.IsFocused);
    }

    /// <summary>
    /// Needs no running game, as NextLeader works on its arguments alone. Of b, d and a, a is the
    /// present leader and drops out, and d, an officer, stands above b, a member. The co-leader e
    /// ranks higher but isn't in the list of those present. With a alone nobody is left and the
    /// result is null.
    /// </summary>
    [Fact]
    public void TheHighestInRankWhoIsThereLeadsNext()
    {
        var guild = new Guild
        {
            MemberRanks =
            {
                ["a"] = MemberRank.leader,
                ["b"] = MemberRank.member,
                ["c"] = MemberRank.officer,
                ["d"] = MemberRank.officer,
                ["e"] = MemberRank.coLeader,
            },
        };
        Assert.Equal(
            "d",
            GuildMyGuildContentScreen.NextLeader(
                guild, [new() { PlayerId = "b" }, new() { PlayerId = "d" }, new() { PlayerId = "a" }])?.PlayerId);
        Assert.Null(GuildMyGuildContentScreen.NextLeader(guild, [new() { PlayerId = "a" }]));
    }

    sealed class Listening(IGameService house, List<string> sent) : IGameService
    {
        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer)
        {
            // Noted before it is passed on, so a request is in the list even if the house answers
            // at once or refuses it.
            sent.Add(request.Text);
            house.Send(request, onAnswer);
        }

        public void Update(IServiceListener listener) => house.Update(listener);
        public void Dispose() => house.Dispose();
    }
}
