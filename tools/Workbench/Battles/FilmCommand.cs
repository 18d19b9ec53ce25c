using System.Globalization;
using System.Text;
using Engine;
using Engine.Desktop.Drawing;
using HouseServer;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Modes = ZarnCore.GameModes;

namespace Workbench.Battles;

/// <summary>Plays a battle in the real game, faster than real time, and saves pictures of it.</summary>
static class FilmCommand
{
    [Command(
        "film",
        "HOLD --png DIR [--party starter] [--heroes ID,ID,ID] [--level N] [--portal N] [--cards none|auto] [--health PERCENT] "
        + "[--from 0] [--every 5] [--seconds 90] [--size 1280x720] [--drawing High|Low] [--bare] (pictures of a battle as it is seen; "
        + "--health is that of a gatekeeper when it begins; bare without the interface, as fine as it goes, and a little wider)")]
    public static int Film(Arguments arguments)
    {
        var hold = arguments.Word(0, "the hold's name");
        var folder = arguments["png"] ?? throw new UsageException("--png is missing");
        Arena.Hold(hold);
        var level = arguments.Number("level", StoredHolds.LevelOf(hold));
        var every = float.Parse(arguments["every"] ?? "5", CultureInfo.InvariantCulture);
        var size = (arguments["size"] ?? "1280x720").Split('x').Select(int.Parse).ToArray();
        using var game = new GameRun(
            Enum.Parse<DrawingClass>(arguments["drawing"] ?? "High", ignoreCase: true), size[0], size[1],
            through: house => new OneOpponent(house, hold, level));
        var player = AttackingPlayer.Instance!.Profile!;
        player.TakeParty(Arena.Attacker(level, arguments["party"] ?? "starter"), arguments["heroes"]);
        var (next, turn, time) = ((float)arguments.Number("from", 0), 0, 0f);
        if (Arena.OutpostOf(hold, level) is not { } outpost)
            CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        else
        {
            KingdomsStateContainer.IsInKingdoms = true;
            player.KingdomRaidParty = player.RaidParties;
            player.Guild = WhoHaveFought(float.Parse(arguments["health"] ?? "100", CultureInfo.InvariantCulture));
            GameComponentFactory.Instance.GetComponent<CombatEntryExitComponent>().StartKingdomBattle(outpost);
            GameRun.Pass(() => !GameRun.IsIn<Modes.GameModeYourFortressState>() && !GameRun.IsIn<Modes.GameModeKingdomStartBattleState>());
            while (GameRun.IsIn<Modes.GameModeAttackBossIntroState>()) Step("intro");
        }
        // before a gatekeeper there is only one way
        if (KingdomBattleInfo.Current is not { IsGateKeeper: true })
        {
            GameRun.Pass(GameRun.IsIn<Modes.GameModeAttackPlanningState>);
            for (var i = 0; i < 60; i++) Step("planning");
            PortalPlacementRegister.Instance.SelectedPortalIndex = arguments.Number(
                "portal", PortalPlacementRegister.Instance.SelectedPortalIndex);
            GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeLoadCombatAssetsState));
        }
        GameRun.Pass(GameRun.IsIn<Modes.GameModeMulliganState>);
        for (var i = 0; i < 60; i++) Step("cards");
        CombatEntryExitComponent.EnterAttackModeIntro();
        var cards = arguments["cards"] == "none" ? null : new CardPlayer();
        (next, time) = (arguments.Number("from", 0), 0);
        var end = arguments.Number("seconds", 90);
        while (time < end && !GameRun.IsIn<Modes.GameModeAttackResultsState>())
        {
            if (GameRun.IsIn<Modes.GameModeAttackState>() && ZarnCore.Accessors.CombatSim is { } sim && sim.Turn != turn)
            {
                turn = sim.Turn;
                cards?.Play(sim);
            }
            Step("");
        }
        for (var i = 0; i < 150; i++) Step("after");
        return 0;

        Picture Look()
        {
            if (!arguments.Has("bare")) return game.Read();
            var camera = Engine.Graphics.World.Camera!;
            var seen = camera.FieldOfView;
            camera.FieldOfView = seen * 1.25f;
            using var still = new WorldRenderer(DrawingClass.Still, size[0], size[1]);
            still.Draw(Engine.Graphics.World.Stage, camera, time);
            camera.FieldOfView = seen;
            return still.Read();
        }

        void Step(string scene)
        {
            var shown = time >= next;
            if (shown)
            {
                next += every;
                game.Draw();
                Look().Save(Path.Combine(folder, $"{scene}{time:000.0}.png"));
            }
            else Host.Frame(GameRun.FrameSeconds);
            time += GameRun.FrameSeconds;
        }
    }

    /// <summary>A guild that has left this share of health to both gatekeepers.</summary>
    static Guild WhoHaveFought(float health)
    {
        int DamageOf(GateKeeperTuning keeper) => (int)(keeper.Health / 100f * (100 - health));
        return new()
        {
            Hash = "film",
            GateKeeper1 = new() { Damage = DamageOf(Tuning.GateKeepers.First) },
            GateKeeper2 = new() { Damage = DamageOf(Tuning.GateKeepers.Second) },
        };
    }

    static void TakeParty(this PlayerProfile profile, Fighter fighter, string? heroes)
    {
        bool IsHero(int card) => Tables.Cards[card].Type == CardType.Hero;
        int CardOf(int hero) => Tables.Cards.Rows.First(row => row.Type == CardType.Hero && row.TargetId == hero).Id;
        var deck = fighter.Deck;
        if (heroes is not null) deck = [.. heroes.Split(',').Select(int.Parse).Select(CardOf), .. deck.Where(card => !IsHero(card))];
        var lent = (fighter with
        {
            Deck = deck,
            Cards = [.. fighter.Cards.Concat(deck.Select(card => new FighterCard(card, fighter.Level))).DistinctBy(card => card.CardId)],
        }).Profile();
        (profile.PlayerCards, profile.RaidParties) = (lent.PlayerCards, lent.RaidParties);
    }

    /// <summary>A game service that always returns the same opponent.</summary>
    sealed class OneOpponent(IGameService house, string hold, int level) : IGameService
    {
        readonly Queue<(string Text, Action<ServiceAnswer> Answer)> ready = [];

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer)
        {
            if (request.Name is "FindCampaignOpponentRequest" or "AssaultOutpostRequest")
            {
                var opponent = Arena.Defender(level, Encoding.UTF8.GetString(StoredHolds.Layout(hold))).Profile();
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
