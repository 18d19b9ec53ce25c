using TolmCommon.Client.FirstTimeUserExperience;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>The comparisons of numbers in scripts.</summary>
static class Comparison
{
    /// <summary>Whether the cards include all of these ids.</summary>
    public static bool HaveAll(this IEnumerable<Card?>? cards, int[] ids) =>
        Array.TrueForAll(ids, id => cards?.Any(card => card?.CardId == id) == true);
}

/// <summary>The player has certain cards, optionally with conditions for their number and level. The lists have the same order.</summary>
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
            if (!Holds(owned.Count, Counts, CountRequirementTypes, i) || !Holds(owned.Level, Levels, LevelRequirementTypes, i))
                return false;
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

/// <summary>A mission is completed and its reward is collected.</summary>
public sealed class FTUEConditionalHasMissionCompleted : IFTUETutorialElementConditional
{
    public bool IsConditionMet() =>
        LocalPlayer.Instance?.Profile?.MissionsPlus.Exists(mission => mission is { Completed: true, Collected: true }) == true;
}

public sealed class FTUEConditionalHasNumPortalsEnabled : IFTUETutorialElementConditional
{
    public int NumPortals { get; set; }

    public bool IsConditionMet() =>
        (PortalPlacementRegister.Initialized ? PortalPlacementRegister.Instance.Count(portal => portal.Enabled) : 0) >= NumPortals;
}

/// <summary>The player's progress and possessions. Values that aren't set in the script don't matter.</summary>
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
            (PlayerLevel, player.Level),
            (LeagueLevel, player.LeagueLevel),
            (MedalCount, player.Medals),
            (CrownCount, player.Crowns),
            (GoldCount, player.Gold),
            (CrystalCount, player.Crystals),
            (StoneCount, player.Stone),
            (ProvingGroundsProgress, player.ProvingGroundsProgress),
            (PEPCount, player.PEP),
            (AbTestFtueVariant, VariantOf(player)),
        ];
        return Array.TrueForAll(all, one => one.Wanted?.Holds(one.Value) != false);
    }

    static int VariantOf(PlayerProfile player) =>
        player.ABTests.TryGetValue("deviceAuth", out var test) && test.Data is { } data
            && data.TryGetValue("variantNumber", out var variant) && int.TryParse(variant.ToString(), out var number) ? number : 0;
}

public sealed class FTUEConditionalHasRaidDeck : IFTUETutorialElementConditional
{
    public int[] CardIds { get; set; } = [];

    public bool IsConditionMet()
    {
        if (CombatMetadataComponent.Instance is { IsReplay: true }) return false;
        return CardIds.Length == 0
            || LocalPlayer.Instance?.Profile is { } player && (player.CurrentRaidParty is not { } party || party.Cards.HaveAll(CardIds));
    }
}

/// <summary>Enough healthy heroes and spells are at home for a raid on the kingdom map.</summary>
public sealed class FTUEConditionalHasValidKingdomRaidDeck : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => LocalPlayer.Instance?.Profile is { HaveEnoughCardsForRaid: true };
}

/// <summary>No party of the player's is on the kingdom map.</summary>
public sealed class FTUEConditionalHasNoRaidPartyOut : IFTUETutorialElementConditional
{
    public bool IsConditionMet() => LocalPlayer.Instance?.Profile?.KingdomMap?.RaidParties is null or { Count: 0 };
}

/// <summary>The fortress has certain rooms and doesn't have others.</summary>
public sealed class FTUEConditionalHasRoomPlacements : IFTUETutorialElementConditional
{
    public int[] PlacedCardIds { get; set; } = [];
    public int[] UnplacedCardIds { get; set; } = [];

    public bool IsConditionMet() =>
        RoomPlacementRegister.Initialized && Array.TrueForAll(PlacedCardIds, IsPlaced) && !Array.Exists(UnplacedCardIds, IsPlaced);

    static bool IsPlaced(int cardId) => Tables.Cards.Find(cardId) is { } card && FTUEBattle.FindRoom(card.TargetId) is not null;
}

public sealed class FTUEConditionalIsCampaign : IFTUETutorialElementConditional
{
    public int ChapterId { get; set; }
    public int LevelId { get; set; }

    public bool IsConditionMet() =>
        CombatMetadataComponent.Instance?.CampaignLevel is { } level && level.Chapter.Id == ChapterId && level.Id == LevelId;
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

/// <summary>The home screen suggests one of certain missions, or none of them.</summary>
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
