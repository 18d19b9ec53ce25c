/*
 * Holds one copy of the player's state as plain properties. The Survives marks tell
 * Survival.CarryOver what to bring over from the previous copy: where a marked member is null or
 * an empty collection, a copy of its old value takes its place, while unmarked members keep
 * whatever the new copy holds. Marked records present in both copies, such as Stats, are walked in
 * turn by the marks on their own members. A new property without a mark therefore falls back to
 * its default when an answer leaves it out.
 */
using System.Text.Json.Serialization;

namespace ZarnCore.Backend.Model;

/// <summary>
/// Player comes first, so it is the value of a profile for which no type was set.
/// </summary>
public enum PlayerType { Player, FillerShadow, NPC, FillerGenerated }

/// <summary>
/// Everything that the game service stores about a player. Each answer that changes something brings a new profile, so balances must never
/// be changed here.
/// </summary>
public sealed partial class PlayerProfile : BaseModel
{
    public PlayBoostInfo PlayBoostInfo
    {
        // Reading isn't a plain field access: Init gets this profile each time before the record
        // is returned. A record assigned later through the setter is thus also tied to its profile
        // on the first read.
        get
        {
            field.Init(this);
            return field;
        }
        set;
    } = new();

    public string? PlayerId { get; set; }
    public string? PlayerName { get; set; }
    public int Xp { get; set; }
    public int Medals { get; set; }
    public int Crowns { get; set; }
    public int Gold { get; set; }
    public int KingdomTokens { get; set; }
    public int Crystals { get; set; }
    public int Stone { get; set; }
    public int PEP { get; set; }
    public int Level { get; set; }
    public int LeagueLevel { get; set; }

    /// <summary>The layout in use; null for the first one.</summary>
    public string? ActiveLayout { get; set; }

    /// <summary>
    /// Has no mark, so a copy that lacks it ends up with this empty array and not with the previous
    /// layouts.
    /// </summary>
    public string[] OwnedLayouts { get; set; } = [];
    public bool Online { get; set; }
    public bool PNEnabled { get; set; }

    /// <summary>
    /// FromSignIn makes CarryOver put the previous dictionary here even if the new copy has entries
    /// of its own. An empty previous dictionary wins too; only a previous null leaves the new one
    /// in place.
    /// </summary>
    [JsonPropertyName("subscriptions"), JsonConverter(typeof(SubscriptionsJson)), Survives(OnlyInFull = true, FromSignIn = true)]
    public Dictionary<SubscriptionType, Subscription> PlayerSubscriptions { get; set; } = [];

    /// <summary>By decision point.</summary>
    [JsonPropertyName("abTests"), JsonConverter(typeof(ABTestsJson)), Survives(OnlyInFull = true, FromSignIn = true)]
    public Dictionary<string, ABTest> ABTests { get; set; } = [];

    [Survives]
    public BonusVault? BonusVault { get; set; }
    public int ProvingGroundsProgress { get; set; }
    public int ActiveChallenge { get; set; }
    public string? Avatar { get; set; }
    [Survives]
    public Fortress? Fortress { get; set; }
    public PlayerType PlayerType { get; set; }
    /// <summary>
    /// Starts as an empty record, not null, so that CarryOver also fills it number by number when
    /// an answer has no statistics at all.
    /// </summary>
    [Survives]
    public PlayerStats? Stats { get; set; } = new();
    [Survives]
    public List<Card> PlayerCards { get; set; } = [];

    /// <summary>The attack decks for raids outside the kingdom map.</summary>
    [Survives(OnlyInFull = true)]
    public List<RaidParty> RaidParties { get; set; } = [];

    /// <summary>
    /// When the old list is carried over, the list is new but holds the same Harvester objects, so
    /// a change to one of them shows in both profiles.
    /// </summary>
    [Survives]
    public List<Harvester> Harvesters { get; set; } = [];
    /// <summary>
    /// CarryOver doesn't look at OnlyInFull; it is read through Survival.IsOnlyInFull.
    /// </summary>
    [Survives(OnlyInFull = true)]
    public List<string> CompletedTutorials { get; set; } = [];

    [JsonPropertyName("playerFeatures"), JsonConverter(typeof(FeaturesJson))]
    public List<Feature> Features { get; set; } = [];

    [Survives(OnlyInFull = true)]
    public Guild? Guild { get; set; }
    [Survives]
    public KingdomMapPlayerData? KingdomMap { get; set; }
    public int ActiveKingdomRaidPartyIndex { get; set; }

    /// <summary>The attack decks for the kingdom map.</summary>
    [Survives(OnlyInFull = true)]
    public List<RaidParty> KingdomRaidParty { get; set; } = [];

    public long InBattleUntilTs { get; set; }
    public long ShieldedUntilTs { get; set; }
    public LoginBonus? LoginBonus { get; set; }
    /// <summary>
    /// A number is never null, so a plain mark would let a missing value stay 0. FromSignIn copies
    /// the earlier time regardless.
    /// </summary>
    [Survives(FromSignIn = true)]
    public long CreatedTs { get; set; }
    public int ActiveRaidPartyIndex { get; set; }
    public SeasonTourBracket SeasonTourBracket { get; set; } = new();
    public List<int> UnlockedAvatars { get; set; } = [];
    [Survives(OnlyInFull = true)]
    public List<Mission> Missions { get; set; } = [];
    [Survives(OnlyInFull = true)]
    public List<AdData> AdData { get; set; } = [];

    /// <summary>
    /// Compares the exact name of the enum member, including case, so renaming one of the AdActions
    /// breaks the match. The first entry found is returned, or null if there is none.
    /// </summary>
    public AdData? PlaysFor(AdActions action) => AdData.Find(known => known.AdAction == action.ToString());
    [Survives(OnlyInFull = true)]
    public List<PlusMission> MissionsPlus { get; set; } = [];
    public long ChallengeRefreshTs { get; set; }

    /// <summary>One bit for each of the four portals.</summary>
    public int CompletedChallengePortals { get; set; }

    /// <summary>
    /// Null brings back a copy of the old record. A record that was sent is kept whole, because its
    /// members have no marks.
    /// </summary>
    [Survives]
    public DailyAccumulators? DailyAccumulators { get; set; }
    public int UtcOffset { get; set; }

    /// <summary>Experience gathered towards the next level.</summary>
    public int NextLevelXp { get; set; }

    public int AttacksPostShield { get; set; }
    [Survives]
    public CampaignInfo CampaignInfo { get; set; } = new();
    public string? Tag { get; set; }
    public RaidVaultSequence? RaidVaultSequence { get; set; }
    public List<GuildInvite>? GuildInvites { get; set; }
    [Survives(OnlyInFull = true)]
    public List<Vault> Vaults { get; set; } = [];

    /// <summary>The service's time when this copy was made.</summary>
    public long ServerTime { get; set; }
}

/// <summary>Lifetime statistics. Those that the service doesn't send keep their last value.</summary>
public sealed class PlayerStats
{
    /// <summary>
    /// Nullable so that a number that wasn't sent differs from a real zero: with 12 before, null
    /// becomes 12 again, but a sent 0 stays 0.
    /// </summary>
    [Survives]
    public int? RaidsWon { get; set; }
    [Survives]
    public int? DefenseWon { get; set; }
    [Survives]
    public int? HighestLeagueLevel { get; set; }
    [Survives]
    public int? HighestMedals { get; set; }
    [Survives]
    public int? HeroesKilled { get; set; }
}
