using TolmCommon.Client.FirstTimeUserExperience;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>How numbers are compared in scripts.</summary>
static class Comparison
{
    /// <summary>Whether one of the cards has each of these ids.</summary>
    public static bool HaveAll(this IEnumerable<Card?>? cards, int[] ids) => Array.TrueForAll(ids, id => cards?.Any(card => card?.CardId == id) == true);
}

/// <summary>The player has some cards, if wanted only in certain numbers and levels. The lists go side by side.</summary>
public sealed class FTUEConditionalHasCards : IFTUETutorialElementConditional
{
    public enum FTUEHasCardsRequirementType { NotRequired, LessThan, Equal, GreaterThan }

    public int[] CardIds { get; set; } = [];
    public int[] Counts { get; set; } = [];
    public int[] Levels { get; set; } = [];
    public FTUEHasCardsRequirementType[]? CountRequirementTypes { get; set; }
    public FTUEHasCardsRequirementType[]? LevelRequirementTypes { get; set; }

    public bool IsConditionMet()
    {
        for (var i = 0; i < CardIds.Length; i++)
        {
            if (LocalPlayer.Instance?.Profile?.PlayerCards.Find(card => card.CardId == CardIds[i]) is not { } owned) return false;
            if (!Holds(owned.Count, Counts, CountRequirementTypes, i) || !Holds(owned.Level, Levels, LevelRequirementTypes, i)) return false;
        }
        return true;
    }

    static bool Holds(int value, int[] references, FTUEHasCardsRequirementType[]? types, int index)
    {
        if (types is null) return true;
        var reference = references.ElementAtOrDefault(index);
        return types.ElementAtOrDefault(index) switch
        {
            FTUEHasCardsRequirementType.NotRequired => true,
            FTUEHasCardsRequirementType.LessThan => value < reference,
            FTUEHasCardsRequirementType.Equal => value == reference,
            FTUEHasCardsRequirementType.GreaterThan => value > reference,
            _ => false,
        };
    }
}

public sealed class FTUEConditionalHasFortressDeck : IFTUETutorialElementConditional
{
    public enum SelectionMode { Local, Attacker, Defender }

    public int[] CardIds { get; set; } = [];
    public SelectionMode Mode { get; set; }

    public bool IsConditionMet()
    {
        IPlayer? player = Mode switch
        {
            SelectionMode.Attacker => AttackingPlayer.Instance,
            SelectionMode.Defender => DefendingPlayer.Instance,
            _ => LocalPlayer.Instance,
        };
        return player?.Profile is { Fortress: { } fortress } profile && fortress.FortressCards(profile.PlayerCards).HaveAll(CardIds);
    }
}

public sealed class FTUEConditionalHasGlobalState : IFTUETutorialElementConditional
{
    public bool IsInKingdoms { get; set; }

    public bool IsConditionMet() => IsInKingdoms == KingdomsStateContainer.IsInKingdoms;
}

/// <summary>A mission is done and paid.</summary>
public sealed class FTUEConditionalHasMissionCompleted : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => LocalPlayer.Instance?.Profile?.Missions.Exists(mission => mission.Complete && mission.Rewards is null or { Count: 0 }) == true;
}

public sealed class FTUEConditionalHasNumPortalsEnabled : IFTUETutorialElementConditional
{
    public int NumPortals { get; set; }

    public bool IsConditionMet() => (PortalPlacementRegister.Initialized ? PortalPlacementRegister.Instance.Count(portal => portal.Enabled) : 0) >= NumPortals;
}

/// <summary>How far the player is and what he owns. What a script doesn't name doesn't matter.</summary>
public sealed class FTUEConditionalHasProfileState : IFTUETutorialElementConditional
{
    public enum Condition { AnyValue, NotEqual, Equal, LessThan, GreaterThan }

    public sealed class Conditional
    {
        public Condition Condition { get; set; }
        public int Reference { get; set; }

        public bool Holds(int value) => Condition switch
        {
            Condition.AnyValue => true,
            Condition.NotEqual => value != Reference,
            Condition.Equal => value == Reference,
            Condition.LessThan => value < Reference,
            Condition.GreaterThan => value > Reference,
            _ => false,
        };
    }

    public Conditional? PlayerLevel { get; set; }
    public Conditional? LeagueLevel { get; set; }
    public Conditional? MedalCount { get; set; }
    public Conditional? CrownCount { get; set; }
    public Conditional? GoldCount { get; set; }
    public Conditional? CrystalCount { get; set; }
    public Conditional? StoneCount { get; set; }
    public Conditional? ProvingGroundsProgress { get; set; }
    public Conditional? PEPCount { get; set; }
    public Conditional? AbTestFtueVariant { get; set; }

    public bool IsConditionMet()
    {
        if (LocalPlayer.Instance?.Profile is not { } player) return false;
        (Conditional? Wanted, int Value)[] all =
        [
            (PlayerLevel, player.Level), (LeagueLevel, player.LeagueLevel), (MedalCount, player.Medals), (CrownCount, player.Crowns), (GoldCount, player.Gold),
            (CrystalCount, player.Crystals), (StoneCount, player.Stone), (ProvingGroundsProgress, player.ProvingGroundsProgress), (PEPCount, player.PEP),
            (AbTestFtueVariant, VariantOf(player)),
        ];
        return Array.TrueForAll(all, one => one.Wanted?.Holds(one.Value) != false);
    }

    static int VariantOf(PlayerProfile player) =>
        player.ABTests.TryGetValue("deviceAuth", out var test) && test.Data is { } data
            && data.TryGetValue("variantNumber", out var variant) && variant.TryGetInt32(out var number) ? number : 0;
}

public sealed class FTUEConditionalHasRaidDeck : IFTUETutorialElementConditional
{
    public int[] CardIds { get; set; } = [];

    public bool IsConditionMet()
    {
        if (CombatMetadataComponent.Instance is { IsReplay: true }) return false;
        return CardIds.Length == 0 || LocalPlayer.Instance?.Profile is { } player && (player.CurrentRaidParty is not { } party || party.Cards.HaveAll(CardIds));
    }
}

/// <summary>Some rooms stand in the fortress, and others don't.</summary>
public sealed class FTUEConditionalHasRoomPlacements : IFTUETutorialElementConditional
{
    public int[] PlacedCardIds { get; set; } = [];
    public int[] UnplacedCardIds { get; set; } = [];

    public bool IsConditionMet() => RoomPlacementRegister.Initialized && Array.TrueForAll(PlacedCardIds, IsPlaced) && !Array.Exists(UnplacedCardIds, IsPlaced);

    static bool IsPlaced(int cardId) =>
        CardSimDataFacade.Instance.GetIndex(cardId) is >= 0 and var row && FTUEBattle.FindRoom(CardSimDataFacade.Instance.GetTargetID(row)) is not null;
}

public sealed class FTUEConditionalIsCampaign : IFTUETutorialElementConditional
{
    public int ChapterId { get; set; }
    public int LevelId { get; set; }

    public bool IsConditionMet()
    {
        var levels = CampaignStructureSharedDataFacade.Instance;
        return CombatMetadataComponent.Instance is { IsCampaign: true } battle && levels.GetChapterID(battle.CampaignChapterIndex) == ChapterId
            && levels.GetLevelID(battle.CampaignChapterIndex, battle.CampaignLevelIndex) == LevelId;
    }
}

public sealed class FTUEConditionalIsDefensiveBattle : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => CombatMetadataComponent.Instance is { IsDefenseMode: true };
}

public sealed class FTUEConditionalIsOffensiveBattle : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => CombatMetadataComponent.Instance is { IsAttackMode: true };
}

public sealed class FTUEConditionalIsReplayBattle : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => CombatMetadataComponent.Instance is { IsReplay: true };
}

public sealed class FTUEConditionalIsRevengeBattle : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => CombatMetadataComponent.Instance is { RevengeBattleId.Length: > 0 };
}

/// <summary>What the home screen suggests is one of some things, or isn't.</summary>
public sealed class FTUEConditionalHasHelpMissions : IFTUETutorialElementConditional
{
    public HelpMission.HelpMissionType[] ActiveMissions { get; set; } = [];
    public HelpMission.HelpMissionType[] InactiveMissions { get; set; } = [];

    public bool IsConditionMet()
    {
        var current = HelpMission.HelpMissionManager.Instance?.CurrentMissionType ?? default;
        return ActiveMissions.Length > 0 ? ActiveMissions.Contains(current) : !InactiveMissions.Contains(current);
    }
}
