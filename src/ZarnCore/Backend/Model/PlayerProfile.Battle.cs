using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

public sealed partial class PlayerProfile
{
    /// <summary>Whether the player has won today's challenge at this portal.</summary>
    public bool HasHeldPortal(int portal) => (CompletedChallengePortals & 1 << portal) != 0;

    /// <summary>The deck of the next battle; on the kingdom map that of the current party.</summary>
    public RaidParty? CurrentRaidParty
    {
        get
        {
            var isForKingdom = CombatMetadataComponent.Instance is { } battle
                ? battle.KingdomBattleInfo is not null
                : KingdomsStateContainer.IsInKingdoms;
            if (!isForKingdom) return CurrentCoreRaidParty;
            if ((uint)ActiveKingdomRaidPartyIndex < (uint)KingdomRaidParty.Count) return KingdomRaidParty[ActiveKingdomRaidPartyIndex];
            Log.Error(
                $"KingdomRaidParty[ActiveKingdomRaidPartyIndex] out of range: {ActiveKingdomRaidPartyIndex} in {KingdomRaidParty.Count}");
            return null;
        }
    }
}
