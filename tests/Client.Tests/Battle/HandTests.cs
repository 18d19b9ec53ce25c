/*
 * Plays campaign battles in the running game and handles the hand of cards as a player would, with
 * pointer events sent to the host. A test waits for the fortress, starts the first level, goes
 * through planning to the fight and then drags cards or bottles, or lets the battle run to its
 * end. After a drag it lets turns pass, since what was dropped takes effect in the simulation and
 * not at once on the screen.
 */
using System.Numerics;
using Client.Tests.Flow;
using Engine;
using Engine.Input;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Battle;

public class HandTests : GameTest
{
    [Fact]
    public void ACardIsPlayedWhereItIsDroppedAndKeptWhenItIsLetGoOverTheHand()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        // A card can't be dragged with success before there are points enough for it, so the test
        // waits until one can be paid.
        PlayUntil(() => Slots.Count(slot => slot.CanCast) > 0, "A card that can be paid", seconds: 30);

        var slot = Slots.First(slot => slot.CanCast);
        var card = slot.Card!;
        var hand = slot.Transform.Parent!.SceneObject.RectTransform.ScreenRect;
        // Let go over the middle of the hand, which counts as putting the card back.
        Drag(slot, hand.Center);
        PlayTurns(2);
        Assert.Same(card, slot.Card);
        Assert.Equal(CombatDeckPile.Hand, PileOf(card));

        // the player has turned to another window
        Drag(slot, hand.Center with { Y = Screen.Height * 0.6f }, beforeLettingGo: () => Host.Focused.Send(false));
        PlayTurns(2);
        Assert.Equal(CombatDeckPile.Hand, PileOf(card));

        // The same way as the drag before, this time without losing the focus, so the window
        // change alone was what kept the card.
        Drag(slot, hand.Center with { Y = Screen.Height * 0.6f });
        PlayTurns(2);
        Assert.NotSame(card, slot.Card);
        Assert.NotEqual(CombatDeckPile.Hand, PileOf(card));
        // The slots may lie in another order than the hand, so their cards are sorted by their
        // place in it before the two are compared.
        Assert.Equal(Accessors.CombatSim!.CombatDeckManager.PlayerHand, Slots.Select(one => one.Card!).Order(ByPlaceInHand));
    }

    [Fact]
    public void ABottleIsOpenedWhereItIsDroppedAndNeedsARestAfterwards()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        PlayUntil(IsIn<Modes.GameModeAttackPlanningState>, "The planning");
        // The bottle is put into the profile during planning, before the fight that is to offer it
        // has begun.
        LocalPlayer.LocalProfile.PlayBoostInfo.Slots = [new() { BoostId = 1 }];
        LocalPlayer.LocalProfile.PlayBoostInfo.Inventory = new() { ["1"] = 3 };
        GoFromPlanningToTheFight();
        PlayUntil(() => Slots.Count > 0, "The hand", seconds: 30);

        var bottle = GameMenu.Instance!.GetLayout<AttackModeScreen>().SceneObject.GetBelow<CombatPlayBoostSlotView>()!;
        var points = Accessors.CombatSim!.ActionPointManager.ActionPoints;
        Drag(bottle, new(Screen.Width / 2f, Screen.Height * 0.6f));
        PlayTurns(2);
        Assert.Equal(1, Accessors.CombatSim!.CombatState.PlayBoostManager.GetPlayBoost(0)!.UseCount);
        // The bottle must cost no points. They can grow while the turns pass, so more than before
        // is allowed.
        Assert.True(Accessors.CombatSim.ActionPointManager.ActionPoints >= points);
        Assert.False(bottle.CanCast);
    }

    [Fact]
    public void WhatAVictoryBringsIsInTheProfileAfterwards()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // Despite its name, stars holds the number of campaign results and not a sum of stars.
        var (gold, stars) = (LocalPlayer.LocalProfile.Gold, LocalPlayer.LocalProfile.CampaignInfo.Results.Count);
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(IsIn<Modes.GameModeAttackResultsState>, "The end", seconds: 200);
        var results = GameComponentFactory.Instance.GetComponent<GameModeAttackResultsState>();
        // Rewards is read without a check for null below, so the test waits until they have
        // arrived.
        PlayUntil(() => results.HasReceivedRewards, "The reward");
        Assert.True(Accessors.CombatSim!.VictoryConditions.CombatResults.AttackerWon);
        Assert.Equal(
            gold + results.Rewards!.Where(reward => reward.Type == RewardType.Gold).Sum(reward => reward.Count),
            LocalPlayer.LocalProfile.Gold);
        Assert.Equal(stars + 1, LocalPlayer.LocalProfile.CampaignInfo.Results.Count);
    }

    [Fact]
    public void ALessonCanShowABattleInWhichThePlayerHasNothingToDo()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // Has to exist before the battle starts, so that the screen finds it when it opens.
        GameComponentFactory.Instance.CreateComponent<FTUECombatConfigModifiersComponent>().PartiallyDisableAttackModeScreen = true;
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => GameMenu.Instance!.TryGetLayout<AttackModeScreen>(out var shown) && shown.IsRunning, "The screen");
        var screen = GameMenu.Instance!.GetLayout<AttackModeScreen>();
        Assert.False(screen.combatDeck.IsRunning || screen.actionPoints.IsRunning || screen.replayControl.IsRunning);

        // The player still does nothing; the battle must come to its end by itself.
        GameComponentFactory.Instance.DestroyComponent<FTUECombatConfigModifiersComponent>();
        PlayUntil(IsIn<Modes.GameModeAttackResultsState>, "The end", seconds: 200);
    }

    /// <summary>
    /// Empty while the screen isn't there, so that a wait for a card simply goes on instead of
    /// failing.
    /// </summary>
    static List<CombatDeckPlayerHandCard> Slots =>
        GameMenu.Instance!.TryGetLayout<AttackModeScreen>(out var screen) ? screen.SceneObject.GetAllBelow<CombatDeckPlayerHandCard>() : [];

    static Comparer<Card> ByPlaceInHand =>
        Comparer<Card>.Create((a, b) =>
            Accessors.CombatSim!.CombatDeckManager.PlayerHand.IndexOf(a) - Accessors.CombatSim.CombatDeckManager.PlayerHand.IndexOf(b));

    /// <summary>
    /// First throws if the card lies in no pile, so a lost card fails the test.
    /// </summary>
    static CombatDeckPile PileOf(Card card) =>
        Enum.GetValues<CombatDeckPile>().First(pile => Accessors.CombatSim!.CombatState.CombatDeck.GetPile(pile).Contains(card));

    /// <summary>
    /// Presses in the middle of the slot, moves in four equal steps and lets go, a frame of a
    /// thirtieth of a second for each. The action runs between the last move and the release, while
    /// the card is still held.
    /// </summary>
    static void Drag(Component slot, Vector2 to, Action? beforeLettingGo = null)
    {
        var from = slot.RectTransform.ScreenRect.Center;
        Host.Frame(1 / 30f, [InputEvent.Move(from), InputEvent.Press(from)]);
        for (var i = 1; i <= 4; i++) Host.Frame(1 / 30f, [InputEvent.Move(Vector2.Lerp(from, to, i / 4f))]);
        beforeLettingGo?.Invoke();
        Host.Frame(1 / 30f, [InputEvent.Release(to)]);
    }

    void PlayTurns(int count)
    {
        // From turn 12 a count of 2 waits for turn 14; a frame that goes beyond it ends the wait
        // too.
        var end = Accessors.CombatSim!.Turn + count;
        PlayUntil(() => Accessors.CombatSim!.Turn >= end, "The next turn");
    }
}
