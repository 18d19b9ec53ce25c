using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>
/// A raid party was changed. The event has the party's number, the removed card (null if the place was empty) and the new card.
/// </summary>
public sealed class DeckEdited : StaticBaseEvent<DeckEdited, int, Card?, Card?>;

/// <summary>The player begins to edit his raid parties.</summary>
[Offered]
public sealed class InBattleScreen : StaticBaseEvent<InBattleScreen>;

/// <summary>
/// Edits a raid party of three heroes and three spells. A press on one of them replaces it. On the kingdom map, the party is also healed
/// and sent from here.
/// </summary>
public sealed partial class BattleScreenGlobal : FluidLayout
{
    const int HundredthsPerPoint = 100;

    public required FluidButton back, exit, done;
    public required SceneObject party, selector, clock;

    /// <summary>Shown while all heroes are out.</summary>
    public required SceneObject nobody;

    public required FluidText averageMightCostText;
    public required KingdomsHeroSummary[] selectedHeroes;
    public required SpellPlace[] selectedSpells;
    public required FluidToggle[] raidPartyButtons;

    /// <summary>Beside the numbered parties, when the player only edits them.</summary>
    public required FluidToggle mapPartyButton;

    Countdown countdown = null!;

    /// <summary>The party for the kingdom map is shown, and not one of the numbered ones.</summary>
    bool editingKingdoms;

    bool hasMadeDecks;

    static RaidDeckConfigComponent Decks => GameComponentFactory.Instance.GetComponent<RaidDeckConfigComponent>();
    RaidPartyData Party => Decks.GetSelectedRaidPartyData(editingKingdoms);

    /// <summary>When this time is reached, the raid starts, even if the player is still on this screen.</summary>
    public double PlanningPhaseEndTime { set => countdown.End = value; }

    public void Exit(bool exitPressed)
    {
        Decks.CommitChanges(isAutoFill: false);
        var staysInMode = !exitPressed
            || IsIn<GameModeAttackPlanningState>()
            || IsIn<GameModeYourFortressState>()
            || KingdomsStateContainer.IsInKingdoms;
        if (staysInMode) Close();
        else GameModeStateMachineContainer.SetNextState(typeof(GameModeYourFortressState));

        static bool IsIn<TMode>() where TMode : GameModeBaseState =>
            GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(TMode));
    }

    protected override void InitViews()
    {
        countdown = new(clock.Text);
        InitSending();
        viewedInfo.Clicked.Add(ShowDetails);
        back.Clicked.Add(GoBack);
        done.Clicked.Add(GoBack);
        exit.Clicked.Add(() => Exit(exitPressed: true));
        foreach (var place in selectedHeroes) place.heroButton.Clicked.Add(() => BeginReplacing(place.Hero!));
        foreach (var place in selectedSpells) place.button.Clicked.Add(() => BeginReplacing(place.Spell!));
        for (var i = 0; i < raidPartyButtons.Length; i++)
        {
            var index = i;
            raidPartyButtons[i].Changed.Add(on => SelectParty(on, index));
        }
        mapPartyButton.Changed.Add(on =>
        {
            if (on) ShowParty(ofMap: true);
        });
    }

    protected override void OnPush()
    {
        editingKingdoms = IsForKingdomRaid;
        var components = GameComponentFactory.Instance;
        hasMadeDecks = !components.ContainsComponent<RaidDeckConfigComponent>();
        if (hasMadeDecks) components.CreateComponent<RaidDeckConfigComponent>();
        if (editingKingdoms) Decks.SelectOrCreateDeck();
        InBattleScreen.SendMessage();
    }

    protected override void OnPop()
    {
        countdown.Stop();
        (travelTime, gateKeeperCost, cardViewing) = (null, null, null);
        if (hasMadeDecks) GameComponentFactory.Instance.DestroyComponent<RaidDeckConfigComponent>();
    }

    protected override void OnShowBegin()
    {
        clock.SetActive(!double.IsInfinity(countdown.End));
        UpdateSelectedCard.AddListener(this, OnNewSelected);
        HealSelectedHero.AddListener(this, hero => Heal(hero));
        Decks.RefreshCaches();
        var count = LocalPlayer.LocalProfile.RaidParties.Count;
        var editsAll = IsForKingdomRaid && travelTime is null;
        selector.SetActive(editsAll || count > 1 && !editingKingdoms);
        mapPartyButton.SceneObject.SetActive(editsAll);
        mapPartyButton.SetQuietly(editingKingdoms);
        for (var i = 0; i < raidPartyButtons.Length; i++)
        {
            raidPartyButtons[i].SceneObject.SetActive(i < count);
            raidPartyButtons[i].SetQuietly(!editingKingdoms && i == Decks.SelectedRaidPartyDataIndex);
        }
        // he comes back from a card's page to the others
        ShowPartyOrCandidates(replacing: IsReplacing && cardViewing is not null);
        if (IsReplacing) View(cardViewing!);
        SetRaidPartyCards(showAnimation: false);
    }

    protected override void OnUpdate()
    {
        if (editingKingdoms) UpdatePrices();
        if (!countdown.Step()) return;
        if (IsReplacing) FinishReplacing();
        Exit(exitPressed: false);
    }

    protected override bool OnBackButtonPressed()
    {
        GoBack();
        return true;
    }

    void GoBack()
    {
        if (IsReplacing) FinishReplacing();
        else Exit(exitPressed: false);
    }

    void SelectParty(bool on, int index)
    {
        if (!on) return;
        Decks.SelectedRaidPartyDataIndex = index;
        ShowParty(ofMap: false);
    }

    void ShowParty(bool ofMap)
    {
        editingKingdoms = ofMap;
        healAll.SceneObject.SetActive(false);
        SetRaidPartyCards(showAnimation: true);
    }

    void SetRaidPartyCards(bool showAnimation)
    {
        var data = Party;
        for (var i = 0; i < selectedHeroes.Length; i++)
        {
            var hero = data.HeroSummaries.ElementAtOrDefault(i)?.Hero;
            selectedHeroes[i].SceneObject.SetActive(hero is not null);
            if (hero is not null) selectedHeroes[i].SetData(hero, showAnimation, editingKingdoms);
        }
        nobody.SetActive(!selectedHeroes.Any(place => place.SceneObject.ActiveSelf));
        for (var i = 0; i < selectedSpells.Length; i++) selectedSpells[i].SetData(data.Spells.ElementAtOrDefault(i));
        averageMightCostText.Text = AverageCost(data).ToString("F1", StringTableComponent.CultureInfo);
    }

    /// <summary>The average cost of the cards in a battle, including the heroes' abilities.</summary>
    static double AverageCost(RaidPartyData data)
    {
        var heroes = data.HeroSummaries.Select(summary => summary.Hero).OfType<Card>().ToList();
        var cards = data.Spells.OfType<Card>().ToList();
        foreach (var hero in heroes) CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, hero.TargetId, cards, 0);
        var places = Tuning.Game.SpellsPerParty + heroes.Count * Tuning.Game.AbilitiesPerHero;
        return (double)cards.Sum(CardUtilities.GetCombatCost) / places / HundredthsPerPoint;
    }
}
