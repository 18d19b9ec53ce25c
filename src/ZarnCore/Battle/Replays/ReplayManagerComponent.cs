using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore;

public enum ReplayVersioningState { Valid, MismatchedClientRulesData }

/// <summary>Lists stored battles and starts them again.</summary>
public sealed class ReplayManagerComponent : WorldComponent<ReplayManagerComponent>
{
    Action? wayBack;

    /// <summary>The component; it is made when it is first needed.</summary>
    public static ReplayManagerComponent Existing =>
        Instance ?? GameComponentFactory.Instance.CreateComponent<ReplayManagerComponent>();

    /// <summary>Whether the recording and everything that it needs are loaded.</summary>
    public bool LoadComplete { get; private set; }

    /// <summary>How the stored battle ended. A surrender is repeated; everything else results from the replay.</summary>
    public CombatCompleteCondition CompleteCondition { get; private set; }

    static IBackendCommunicator Backend => BackendManager.Instance!.Communicator!;

    /// <summary>A replay has the same result only with the rules that the battle was fought by.</summary>
    public static ReplayVersioningState VersionChecker(BattleSummary battle)
    {
        var versions = battle.Attacker?.RulesDataVersions?.ToDictionary(entry => entry.Key, entry => (object?)entry.Value);
        return ZarnRulesDataKeysRegistry.Instance.CompareSimVersions(versions)
            ? ReplayVersioningState.Valid
            : ReplayVersioningState.MismatchedClientRulesData;
    }

    /// <summary>Lists the battles that the words fit, or all. After an error nothing is called.</summary>
    public async void LoadReplayList(Action<IReadOnlyList<BattleSummary>> callback, string? search = null)
    {
        var answer = await Backend.ListBattles(search ?? "");
        if (!answer.BaseResponse.HasErrors) callback(answer.Battles);
    }

    /// <param name="wayBack">Opens again what the player came from.</param>
    /// <param name="ended">How the battle ended, if that is known.</param>
    public void Watch(string battleId, Action wayBack, CombatCompleteCondition ended = CombatCompleteCondition.Invalid)
    {
        (this.wayBack, CompleteCondition) = (wayBack, ended);
        EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(
            async () =>
            {
                LoadComplete = false;
                GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(GameModeReplayLoadingState));
                Receive(await Backend.LoadBattle(battleId));
            },
            "$SWITCH_TO_ENTER_REPLAY",
            ScreenTransitionType.CloudsWithText));
    }

    /// <summary>Leads the player back to where he found the battle. False if nobody knows the way.</summary>
    public bool GoBack()
    {
        if (wayBack is not { } go) return false;
        wayBack = null;
        go();
        return true;
    }

    void Receive(LoadBattleResponse answer)
    {
        if (answer.BaseResponse.HasErrors || answer is not { Battle: { } battle, Attacker: { } attacker, Defender: { } defender })
        {
            GiveUp("the game service has no such battle");
            return;
        }
        DefendingPlayer.Instance!.Profile = defender;
        ReplayStateComponent.Instance!.Populate(battle, answer.Replay, attacker);
        var target = TargetOnKingdomMap(battle, defender);
        CombatEntryEventStartReplayBattle.SendMessage(target);
        EventManager.Instance.SendEvent(new SceneLoaderEvent("", "", false, () =>
        {
            if (target is { IsGateKeeper: true } && !KingdomsStateContainer.IsInKingdoms)
                OnDemandAssetLoadOp.Instance.LoadKingdomMapBundle(Unpack);
            else Unpack();
        }));
    }

    void Unpack()
    {
        var stored = ReplayStateComponent.Instance!;
        CombatStateContainer.RandomSeed = stored.Battle!.Seed;
        try
        {
            var recording = Convert.FromBase64String(stored.Replay?.Data ?? throw new RecordException("it wasn't recorded"));
            var layout = CombatReplaySerialization.Unwrap(recording);
            FortressJSONSerialization.Deserialize(recording, false, DefendingPlayer.Instance!.Profile!, layout, Load, GiveUp);
        }
        catch (Exception damage) when (damage is FormatException or RecordException)
        {
            GiveUp(damage.Message);
        }
    }

    void Load(Action fortressLoaded)
    {
        CombatEntryEventReplayDeserialized.SendMessage();
        var (attacker, defender) = (ReplayStateComponent.Instance!.Profile!, DefendingPlayer.Instance!.Profile!);
        Attempt(() => OnDemandAssetLoadOp.Instance.LoadFortressDependencies(() => Attempt(() =>
        {
            fortressLoaded();
            CombatDependencyBuilder.Instance!.AddDependenciesAndSetDeck(attacker, attacker.CurrentRaidParty!);
            OnDemandAssetLoadOp.Instance.LoadRaidDependancies(() => LoadComplete = true);
        }), defender.LeagueLevel, defender.Level));
    }

    /// <summary>A record can be readable and still make no sense, such as one of a raider without a party.</summary>
    static void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception damage)
        {
            Log.Exception(damage, "Loading a stored battle");
            GiveUp(damage.Message);
        }
    }

    /// <summary>Returns to the fortress if a battle can't be shown, so that the player doesn't wait for ever.</summary>
    static void GiveUp(string reason)
    {
        Log.Error($"Can't replay battle {ReplayStateComponent.Instance?.Battle?.Id}: {reason}");
        CombatEntryEventStartReplayBattle.SendMessage(null);
        CombatExitEventFinishBattle.SendMessage();
    }

    static KingdomBattleInfo? TargetOnKingdomMap(Battle battle, PlayerProfile defender)
    {
        switch (battle.BattleType)
        {
            case BattleType.Fortress:
                return new() { AttackType = KingdomBattleInfo.KingdomAttackType.Fortress };
            case BattleType.GateKeeper:
                var keeper = battle.GateKeeper ?? OutpostEncounter.gateKeeper;
                var outpost = Tables.SpecialOutposts[$"{keeper}"];
                (defender.PlayerName, defender.Level, defender.Avatar) = ("", outpost.Level, outpost.Avatar);
                return new() { AttackType = (KingdomBattleInfo.KingdomAttackType)keeper };
            default:
                return null;
        }
    }
}
