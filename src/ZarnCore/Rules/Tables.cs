/*
 * Gives the facades of the rules short names, so that other code needn't go through each facade's
 * Instance. The properties store nothing and ask for the instance at each access. Loading doesn't
 * pass through here: Loader goes by the registered keys, so a property added here doesn't get its
 * table loaded. Some facades have no name here, such as those of the season images, the proving
 * grounds and the tuning values.
 */
namespace ZarnCore;

/// <summary>
/// The tables of the rules. <c>Tables.Cards.Find(id)</c> gives a row or null, <c>Tables.Cards[id]</c> one that must be there.
/// </summary>
public static class Tables
{
    /// <summary>
    /// Cards and CardLooks are two tables with rows of their own, as are the other pairs that end
    /// in Looks. A row found in one says nothing about whether the other has its counterpart.
    /// </summary>
    public static CardSimDataFacade Cards => CardSimDataFacade.Instance;
    public static CardRenderingDataFacade CardLooks => CardRenderingDataFacade.Instance;
    public static CardProgressionDataFacade CardLevels => CardProgressionDataFacade.Instance;

    public static CharacterSimDataFacade Characters => CharacterSimDataFacade.Instance;
    public static CharacterRenderingDataFacade CharacterLooks => CharacterRenderingDataFacade.Instance;
    public static StationaryCombatantSimDataFacade Objects => StationaryCombatantSimDataFacade.Instance;
    public static StationaryCombatantRenderingDataFacade ObjectLooks => StationaryCombatantRenderingDataFacade.Instance;
    public static ProjectileSimDataFacade Projectiles => ProjectileSimDataFacade.Instance;
    public static ProjectileRenderingDataFacade ProjectileLooks => ProjectileRenderingDataFacade.Instance;
    public static AbilitySimDataFacade Abilities => AbilitySimDataFacade.Instance;
    public static AbilityRenderingDataFacade AbilityLooks => AbilityRenderingDataFacade.Instance;
    public static AbilityGroupSimDataFacade AbilityGroups => AbilityGroupSimDataFacade.Instance;
    public static StatusDataFacade Statuses => StatusDataFacade.Instance;
    public static VFXDataFacade Effects => VFXDataFacade.Instance;
    public static SpellDataFacade Spells => SpellDataFacade.Instance;
    /// <summary>
    /// ABTestOverrideEvent can override this table after loading, so values kept from earlier reads
    /// may be outdated.
    /// </summary>
    public static PlayBoostsDataFacade Boosts => PlayBoostsDataFacade.Instance;

    public static RoomRulesDataFacade Rooms => RoomRulesDataFacade.Instance;
    public static StorageProgressionDataFacade Storages => StorageProgressionDataFacade.Instance;
    public static HarvesterProgressionDataFacade Harvesters => HarvesterProgressionDataFacade.Instance;
    /// <summary>
    /// Several names here differ from those of their facades, as with HoldLooks, Land or Plays;
    /// search for the facade's type to find the table behind a name.
    /// </summary>
    public static FortressRenderingProgressionDataFacade HoldLooks => FortressRenderingProgressionDataFacade.Instance;
    public static MultipleLayoutsUnlockFacade Layouts => MultipleLayoutsUnlockFacade.Instance;

    public static CampaignStructureSharedDataFacade Chapters => CampaignStructureSharedDataFacade.Instance;
    public static CampaignStructureClientDataFacade ChapterLooks => CampaignStructureClientDataFacade.Instance;
    public static CampaignRewardsSharedDataFacade CampaignRewards => CampaignRewardsSharedDataFacade.Instance;
    public static ChallengeDataFacade Challenges => ChallengeDataFacade.Instance;
    public static MissionsPlusDataFacade Missions => MissionsPlusDataFacade.Instance;
    /// <summary>
    /// GetCrownCosts picks the price: with rows for 0 and 3600 seconds, 4000 seconds use the second
    /// row and 3599 the first. If no row fits, the price is 1.
    /// </summary>
    public static MissionReRollProgressionDataFacade MissionPrices => MissionReRollProgressionDataFacade.Instance;
    public static HelpMissionsDataFacade Hints => HelpMissionsDataFacade.Instance;
    /// <summary>
    /// Found by the text BundleId, while most of the progress tables around it use numbers or, like
    /// Hints, a type name.
    /// </summary>
    public static FTUEDataFacade Tutorials => FTUEDataFacade.Instance;

    public static VaultSimDataFacade Vaults => VaultSimDataFacade.Instance;
    public static VaultRewardProgressionDataFacade VaultContents => VaultRewardProgressionDataFacade.Instance;
    public static VaultRewardScriptedProgressionDataFacade ScriptedVaults => VaultRewardScriptedProgressionDataFacade.Instance;
    public static VaultRaidAwardSequenceDataFacade RaidVaults => VaultRaidAwardSequenceDataFacade.Instance;
    public static VaultEarlyUnlockProgressionDataFacade UnlockPrices => VaultEarlyUnlockProgressionDataFacade.Instance;

    public static KingdomCardSimDataFacade MapBuildings => KingdomCardSimDataFacade.Instance;
    public static KingdomMapBuildingDataFacade MapPlaces => KingdomMapBuildingDataFacade.Instance;
    public static KingdomSpecialOutpostDataFacade SpecialOutposts => KingdomSpecialOutpostDataFacade.Instance;
    public static KingdomOutpostRewardDataFacade OutpostLoot => KingdomOutpostRewardDataFacade.Instance;
    public static KingdomMapFortressHealthDataFacade Walls => KingdomMapFortressHealthDataFacade.Instance;
    public static KingdomMapBorderGrowthDataFacade Land => KingdomMapBorderGrowthDataFacade.Instance;

    /// <summary>
    /// The order of the rows matters, since the experience is summed from the first one on. If the
    /// first three levels need 10, 20 and 30, level 3 is reached at 30: XpToReachLevel(3) gives 30
    /// and GetLevelForXp(30) gives 3, but 29 gives only 2.
    /// </summary>
    public static PlayerLevelProgressionDataFacade PlayerLevels => PlayerLevelProgressionDataFacade.Instance;
    public static LeagueLevelDataFacade Leagues => LeagueLevelDataFacade.Instance;
    /// <summary>
    /// The order of the rows is the ranking, because a title finds its neighbours by its Index in
    /// this table and not by its Tier.
    /// </summary>
    public static WeeklyTourDataFacade Titles => WeeklyTourDataFacade.Instance;
    public static AvatarDataFacade Avatars => AvatarDataFacade.Instance;
    /// <summary>
    /// Like Avatars, this can also be searched by a text, here the name of the image.
    /// </summary>
    public static BannerDataFacade BannerParts => BannerDataFacade.Instance;
    public static RegionsDataFacade Regions => RegionsDataFacade.Instance;
    public static GuildVaultDonationRewardTableFacade Donations => GuildVaultDonationRewardTableFacade.Instance;

    public static CurrencyConversionDataFacade Prices => CurrencyConversionDataFacade.Instance;
    public static ProductDisplayFacade ProductLooks => ProductDisplayFacade.Instance;
    public static DailyBonusDataFacade DailyGifts => DailyBonusDataFacade.Instance;
    public static AdDataFacade Plays => AdDataFacade.Instance;
}
