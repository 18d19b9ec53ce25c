using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>The player is at home or on the kingdom map, and no more windows will open on their own.</summary>
public sealed class FTUETriggerWhenYourFortressIsIdle : FTUETrigger
{
    public enum IdleTriggerType { FortressIdle, KingdomIdle, Either }

    public IdleTriggerType TriggerType { get; set; }

    public bool MeansHome => TriggerType != IdleTriggerType.KingdomIdle;
    bool MeansKingdom => TriggerType != IdleTriggerType.FortressIdle;

    public override void Init()
    {
        if (MeansHome) YourFortressScreenEnteredIdleState.AddListener(this, Report);
        if (MeansKingdom) KingdomScreenEnteredIdleState.AddListener(this, Report);
        CheckTriggerCompletion();
    }

    public override bool IsTriggered() =>
        MeansHome && YourFortressScreenFlow.Instance is { IsIdle: true } || MeansKingdom && KingdomScreenFlow.Instance is { IsIdle: true };
}

/// <summary>The player sees on the kingdom map that his walls are broken.</summary>
public sealed class FTUETriggerIsFortressDamaged : FTUETrigger
{
    public override void Init() => CheckTriggerCompletion();

    public override bool IsTriggered() => KingdomMapHelper.KingdomMap is not null
        && LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo is { } fortress
        && fortress.FortressHealth != Tables.Walls[fortress.FortressLevel].Health;
}

/// <summary>Something of a kind stands on the kingdom map, as far as it is in view.</summary>
public sealed class FTUETriggerWhenKingdomBuildingInstanceExists : FTUETrigger
{
    public KingdomMapBuildingType BuildingType { get; set; }
    public OutpostEncounter OutpostType { get; set; }
    public int CardId { get; set; }
    public bool OwnedByLocalPlayer { get; set; }
    public bool IsShielded { get; set; }
    public bool Destroyed { get; set; }

    /// <summary>How far its level may be from the player's.</summary>
    public int LevelMinOffset { get; set; }

    public int LevelMaxOffset { get; set; }

    WantedBuilding Wanted => new(
        BuildingType, BuildingType == KingdomMapBuildingType.Outpost ? (int)OutpostType : CardId, LevelMinOffset, LevelMaxOffset)
    {
        IsOwn = OwnedByLocalPlayer, IsDestroyed = Destroyed, IsShielded = IsShielded,
    };

    public override void Init()
    {
        KingdomMapBuildingInstanceCreated.AddListener(this, (hex, building) =>
        {
            if (Wanted.Fits(hex, building)) Report();
        });
        CheckTriggerCompletion();
    }

    public override bool IsTriggered() => Wanted.TryFind(out _, out _);
}

/// <summary>The player sees the kingdom map, where one of his parties waits for his word to attack.</summary>
public sealed class FTUETriggerWhenRaidPartyWaits : FTUEPollingTrigger
{
    public override bool IsTriggered() =>
        GameMenu.Instance is { IsInView: true }
        && Menu.Screen is KingdomMapScreen { IsInShownState: true } or KingdomObjectQuery { IsInShownState: true }
        && LocalPlayer.Instance?.Profile?.MostRecentKingdomRaidPartyInState(RaidPartyStatus.sieging) is not null;
}
