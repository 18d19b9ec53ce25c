using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.HelpMission;

/// <summary>The names are used in the rules; the numbers are stored.</summary>
public enum HelpMissionType
{
    None, LevelUp, UpgradeGoldStorage, UpgradeGoldMine, UpgradeThrone, EarnVault, AddMoreRooms, AddMoreSpells, CampaignMission,
    GoddessChallenge, ReplayCampaign, UpgradeCrystalStorage, UpgradeCrystalMine, DailyMissionPlus, UpgradeAbility, UpgradeFortressDefense,
    AddKingdomBuildings, RepairFortress, ChangePlayBoost,
}

/// <summary>
/// A suggestion for the player: whether it is possible now, the way to it, and how the game notices that it was done. Kinds of suggestions
/// differ only in these functions.
/// </summary>
public sealed class HelpMission(HelpMissionType type)
{
    HelpMissionManager? missionManager;
    string messageKey = "";

    public HelpMissionType Type => type;

    /// <summary>0 if there is no rule for the mission; then it is never shown.</summary>
    public int Priority { get; private set; }

    /// <summary>The level from which on it is shown.</summary>
    public Func<UnlocksTuning, int> UnlockLevel { get; init; } = static _ => 0;

    public required Func<bool> CheckCanTrigger { get; init; }
    public required Action MoveToLocation { get; init; }

    // the mission is completed when one of these returns true

    /// <summary>Called when a card was upgraded, with the experience that this has brought.</summary>
    public Func<Card, int, bool>? OnCardUpgraded { get; init; }

    public Func<bool>? OnFortressChanged { get; init; }
    public Func<bool>? OnBattleLeft { get; init; }
    public Func<bool>? OnProfileUpdated { get; init; }

    /// <summary>Called with the mission that fits what the player has done on the kingdom map.</summary>
    public Func<HelpMissionType, bool>? OnMapChanged { get; init; }

    /// <summary>Replaces the text of the rules.</summary>
    public Func<string>? OwnMessage { get; init; }

    public string Message => OwnMessage?.Invoke() ?? StringTableComponent.Instance!.Localize(messageKey);
    public bool CanTrigger =>
        missionManager is not null && LocalPlayer.LocalProfile.Level >= UnlockLevel(Tuning.Unlocks) && CheckCanTrigger();

    public void Init(HelpMissionManager manager, string message, int priority) =>
        (missionManager, messageKey, Priority) = (manager, message, priority);

    public void Begin()
    {
        CardUpgraded.AddListener(this, CardHasGrown);
        FortressChanged.AddListener(this, FortressHasChanged);
        CombatExitEventFinishBattle.AddListener(this, BattleIsLeft);
        EventManager.Instance.AddListener<ZarnCore.Backend.PlayerProfileUpdated>(this, ProfileIsUpdated);
        KingdomFortressUpgrade.AddListener(this, (_, _) => MapHasChanged(HelpMissionType.UpgradeFortressDefense));
        KingdomCardsEdited.AddListener(this, (_, _) => MapHasChanged(HelpMissionType.AddKingdomBuildings));
        TelemetryRepairFortress.AddListener(this, (_, _, _, owner) =>
        {
            if (owner == LocalPlayer.LocalProfile.PlayerId) MapHasChanged(HelpMissionType.RepairFortress);
        });
    }

    public void End() => Listening.End(this);

    void CardHasGrown(Card card, int gold, int spirit, int experience) => CompleteIf(OnCardUpgraded?.Invoke(card, experience));
    void FortressHasChanged() => CompleteIf(OnFortressChanged?.Invoke());
    void BattleIsLeft() => CompleteIf(OnBattleLeft?.Invoke());
    void ProfileIsUpdated() => CompleteIf(OnProfileUpdated?.Invoke());

    void MapHasChanged(HelpMissionType deed) => CompleteIf(OnMapChanged?.Invoke(deed));

    void CompleteIf(bool? done)
    {
        if (done != true) return;
        TelemetryHelpMissionCompleted.SendMessage(type.ToString());
        missionManager?.CompleteMission(this);
    }
}

public sealed class TelemetryHelpMissionCompleted : StaticBaseEvent<TelemetryHelpMissionCompleted, string>;
public sealed class TelemetryHelpMissionTapped : StaticBaseEvent<TelemetryHelpMissionTapped, string>;

/// <summary>The current mission was completed, and the next one follows.</summary>
public sealed class HelpMissionCompleted : StaticBaseEvent<HelpMissionCompleted>;
