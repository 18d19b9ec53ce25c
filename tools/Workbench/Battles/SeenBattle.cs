using System.Text;
using Engine;
using Engine.Desktop.Drawing;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Modes = ZarnCore.GameModes;

namespace Workbench.Battles;

/// <summary>A battle in the real game, with a party and against a hold that the workbench chooses.</summary>
/// <param name="party">The name of a stored party.</param>
/// <param name="layout">How the hold is built, for one that isn't stored.</param>
/// <param name="heroes">Numbers of the heroes who fight in place of the party's own.</param>
sealed class SeenBattle(
    DrawingClass drawing, int width, int height, string hold, int level, string party, string? heroes = null, string? layout = null)
    : IDisposable
{
    int turn;

    public GameRun Game { get; } = new(drawing, width, height, through: house =>
        new OneOpponent(house, hold, level, layout ?? Encoding.UTF8.GetString(StoredHolds.Layout(hold))));

    public static bool IsOver => GameRun.IsIn<Modes.GameModeAttackResultsState>();

    /// <summary>Leads from the player's hold to the first moment of the fight.</summary>
    /// <param name="frame">Called in place of each frame that may be looked at, with the name of the scene.</param>
    /// <param name="portal">The way in, or null for the one that the game proposes.</param>
    /// <param name="health">What a gatekeeper has left, in percent.</param>
    public void Begin(Action<string>? frame = null, int? portal = null, float health = 100)
    {
        frame ??= static _ => Host.Frame(GameRun.FrameSeconds);
        var player = AttackingPlayer.Instance!.Profile!;
        TakeParty(player);
        if (Arena.OutpostOf(hold, level) is not { } outpost)
            CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        else
        {
            KingdomsStateContainer.IsInKingdoms = true;
            player.KingdomRaidParty = player.RaidParties;
            player.Guild = WhoHaveFought(health);
            GameComponentFactory.Instance.GetComponent<CombatEntryExitComponent>().StartKingdomBattle(outpost);
            GameRun.Pass(() => !GameRun.IsIn<Modes.GameModeYourFortressState>() && !GameRun.IsIn<Modes.GameModeKingdomStartBattleState>());
            while (GameRun.IsIn<Modes.GameModeAttackBossIntroState>()) frame("intro");
        }
        // before a gatekeeper there is only one way
        if (KingdomBattleInfo.Current is not { IsGateKeeper: true })
        {
            GameRun.Pass(GameRun.IsIn<Modes.GameModeAttackPlanningState>);
            for (var i = 0; i < 60; i++) frame("planning");
            PortalPlacementRegister.Instance.SelectedPortalIndex = portal ?? PortalPlacementRegister.Instance.SelectedPortalIndex;
            GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeLoadCombatAssetsState));
        }
        GameRun.Pass(GameRun.IsIn<Modes.GameModeMulliganState>);
        for (var i = 0; i < 60; i++) frame("cards");
        CombatEntryExitComponent.EnterAttackModeIntro();
    }

    /// <summary>Lets somebody play the player's cards. Call it before each frame.</summary>
    public void Play(ICardPlayer cards)
    {
        if (!GameRun.IsIn<Modes.GameModeAttackState>() || ZarnCore.Accessors.CombatSim is not { } sim || sim.Turn == turn) return;
        turn = sim.Turn;
        cards.Play(sim);
    }

    public void Dispose() => Game.Dispose();

    void TakeParty(PlayerProfile profile)
    {
        bool IsHero(int card) => Tables.Cards[card].Type == CardType.Hero;
        int CardOf(string hero) =>
            Tables.Cards.Rows.FirstOrDefault(row => row.Type == CardType.Hero && $"{row.TargetId}" == hero)?.Id
            ?? throw new UsageException($"there is no hero {hero}");
        var fighter = Arena.Attacker(level, party);
        var deck = fighter.Deck;
        if (heroes is not null) deck = [.. heroes.Split(',').Select(CardOf), .. deck.Where(card => !IsHero(card))];
        var lent = (fighter with
        {
            Deck = deck,
            Cards = [.. fighter.Cards.Concat(deck.Select(card => new FighterCard(card, fighter.Level))).DistinctBy(card => card.CardId)],
        }).Profile();
        (profile.PlayerCards, profile.RaidParties) = (lent.PlayerCards, lent.RaidParties);
    }

    /// <summary>A guild that has left this share of health to both gatekeepers.</summary>
    static Guild WhoHaveFought(float health)
    {
        int DamageOf(GateKeeperTuning keeper) => (int)(keeper.Health / 100f * (100 - health));
        return new()
        {
            Hash = "workbench",
            GateKeeper1 = new() { Damage = DamageOf(Tuning.GateKeepers.First) },
            GateKeeper2 = new() { Damage = DamageOf(Tuning.GateKeepers.Second) },
        };
    }

    /// <summary>A game service that always returns the same opponent.</summary>
    sealed class OneOpponent(IGameService house, string hold, int level, string layout) : IGameService
    {
        readonly Queue<(string Text, Action<ServiceAnswer> Answer)> ready = [];

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer)
        {
            if (request.Name is "FindCampaignOpponentRequest" or "AssaultOutpostRequest")
            {
                var opponent = Arena.Defender(level, layout).Profile();
                var owner = StoredHolds.Owners.GetValueOrDefault(hold);
                (opponent.PlayerId, opponent.PlayerName, opponent.Avatar) = ("opponent", owner?.Name ?? hold, owner?.Avatar);
                ready.Enqueue((
                    $$$"""{"scriptData":{"opponentProfile":{{{ModelJson.Write(opponent)}}},"seed":7,"battleId":"b1"}}""", onAnswer));
            }
            else house.Send(request, onAnswer);
        }

        public void Update(IServiceListener listener)
        {
            house.Update(listener);
            if (ready.TryDequeue(out var next)) next.Answer(new(next.Text));
        }

        public void Dispose() => house.Dispose();
    }
}
