/*
 * Registers the tables of the rules and reports which versions of them a battle depends on. Init
 * builds the registry and then waits for RulesDataSetsLoaded, which sets LoadsCompleted.
 * GenerateSimVersions walks the keys, keeps the versions of the tables marked Sim and returns them
 * as JSON with a hash. CompareSimVersions checks a recorded set against those kept versions, so it
 * answers false until a report has been generated. Keys must be registered before anything else
 * reads KeysRegistry.
 */
using System.Globalization;
using System.Text;
using TolmCommon.Core;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>All tables of the rules, in the order in which they are loaded, and the versions of those that matter for battles.</summary>
public sealed class ZarnRulesDataKeysRegistry : Singleton<ZarnRulesDataKeysRegistry>
{
    /// <summary>
    /// Goes into the report beside the table versions, so a change here makes CompareSimVersions
    /// refuse battles recorded under the old value.
    /// </summary>
    const string CombatSimVersion = "1.01";

    KeysRegistry? keysRegister;
    /// <summary>
    /// Null until the first report, then replaced by each new one. It keeps the order of insertion,
    /// on which the text and its hash depend.
    /// </summary>
    OrderedDictionary<string, string>? simVersionsSet;

    /// <summary>
    /// Throws before RegisterKeys has run, and so do GetKey, GenerateSimVersions and DeInit, which
    /// go through it.
    /// </summary>
    public KeysRegistry KeysRegistry => keysRegister ?? throw new InvalidOperationException("The rules data keys are not registered");

    /// <summary>Stays true during soft resets, because the tables keep their rows until they are loaded again.</summary>
    public bool LoadsCompleted { get; private set; }

    /// <summary>The hash of the last version report, or 0.</summary>
    public int VersionsHash { get; private set; }

    public void Init()
    {
        RegisterKeys();
        EventManager.Instance.AddListener<RulesDataSetsLoaded>(OnLoaded);
    }

    /// <summary>
    /// Only valid after the keys are registered. The registry object stays in place after the
    /// flush, and LoadsCompleted and the last report are left as they were.
    /// </summary>
    public void DeInit()
    {
        KeysRegistry.Flush();
        EventManager.Instance.RemoveListener<RulesDataSetsLoaded>(OnLoaded);
    }

    /// <summary>
    /// The place of a key counts beyond loading: GenerateSimVersions follows this order, so moving
    /// a Sim table changes the text and the hash even when no version changed. A second call
    /// replaces the registry with a new one.
    /// </summary>
    public void RegisterKeys() => keysRegister = new(64)
    {
        new Key<ConfigIniDataFacade>("configini"),
        new Key<GameTuningDataFacade>("gameTuning"),
        new Key<ClientGameTuningDataFacade>("clientGameTuning"),
        new Key<CurrencyConversionDataFacade>("currencyConversionData"),
        new Key<RoomRulesDataFacade>("rooms"),
        new Key<StationaryCombatantSimDataFacade>("stationaryCombatantSimData"),
        new Key<StationaryCombatantRenderingDataFacade>("stationaryCombatantRenderingData"),
        new Key<CharacterSimDataFacade>("characterSimData"),
        new Key<CharacterRenderingDataFacade>("characterRenderingData"),
        new Key<ProjectileSimDataFacade>("projectileSimData"),
        new Key<ProjectileRenderingDataFacade>("projectileRenderingData"),
        new Key<AbilitySimDataFacade>("abilitySimData"),
        new Key<AbilityRenderingDataFacade>("abilityRenderingData"),
        new Key<AbilityGroupSimDataFacade>("abilityGroupSimData"),
        new Key<CardSimDataFacade>("cardSimData"),
        new Key<CardRenderingDataFacade>("cardRenderingData"),
        new Key<VFXDataFacade>("vfx"),
        new Key<VaultSimDataFacade>("vaultSimData"),
        new Key<CardProgressionDataFacade>("cardProgressionData"),
        new Key<PlayerLevelProgressionDataFacade>("playerLevelProgressionData"),
        new Key<SpellDataFacade>("spells"),
        new Key<VaultRewardProgressionDataFacade>("vaultRewardsProgressionData"),
        new Key<VaultRewardScriptedProgressionDataFacade>("vaultRewardsScriptedProgressionData"),
        new Key<VaultEarlyUnlockProgressionDataFacade>("vaultEarlyUnlockProgressionData"),
        new Key<MissionReRollProgressionDataFacade>("missionReRollProgressionData"),
        new Key<StatusDataFacade>("status"),
        new Key<HarvesterProgressionDataFacade>("harvesterProgressionData"),
        new Key<StorageProgressionDataFacade>("storageProgressionData"),
        new Key<LeagueLevelDataFacade>("leagueLevelData"),
        new Key<FortressRenderingProgressionDataFacade>("fortressRenderingProgressionData"),
        new Key<ProvingGroundsProgressionDataFacade>("provingGroundsProgressionData"),
        new Key<AvatarDataFacade>("avatarData"),
        new Key<DailyBonusDataFacade>("dailyBonusData"),
        new Key<RegionsDataFacade>("regionsData"),
        new Key<BannerDataFacade>("bannerData"),
        new Key<GuildVaultDonationRewardTableFacade>("guildVaultDonationRewardTable"),
        new Key<MissionsPlusDataFacade>("missionsPlusData"),
        new Key<ChallengeDataFacade>("challengeData"),
        new Key<FTUEDataFacade>("ftueData"),
        new Key<CampaignRewardsSharedDataFacade>("campaignRewardsSharedData"),
        new Key<CampaignStructureClientDataFacade>("campaignStructureClientData"),
        new Key<CampaignStructureSharedDataFacade>("campaignStructureSharedData"),
        new Key<HelpMissionsDataFacade>("helpMissionsData"),
        new Key<ProductDisplayFacade>("productDisplayData"),
        new Key<PlayBoostsDataFacade>("playBoostsData"),
        new Key<AdDataFacade>("adData"),
        new Key<KingdomMapBorderGrowthDataFacade>("kingdomMapBorderGrowth"),
        new Key<KingdomMapFortressHealthDataFacade>("kingdomMapFortressHealth"),
        new Key<KingdomMapTuningDataFacade>("kingdomMapTuning"),
        new Key<KingdomMapBuildingDataFacade>("kingdomBuildingData"),
        new Key<KingdomCardSimDataFacade>("kingdomCardSimData"),
        new Key<KingdomOutpostRewardDataFacade>("kingdomOutpostRewardData"),
        new Key<KingdomSpecialOutpostDataFacade>("kingdomSpecialOutpostData"),
        new Key<KingdomGateKeeperTuningDataFacade>("kingdomGateKeeperTuning"),
        new Key<SeasonImagesDataFacade>("seasonImagesData"),
        new Key<WeeklyTourDataFacade>("weeklyTourData"),
        new Key<UnlocksTuningFacade>("unlocksTuningData"),
        new Key<VaultRaidAwardSequenceDataFacade>("vaultRaidAwardSequenceData"),
        new Key<MultipleLayoutsUnlockFacade>("layoutUnlockData"),
    };

    /// <summary>
    /// Compares the exact type of the keys, not their names, and gives null for a facade that isn't
    /// registered.
    /// </summary>
    public KeyBase? GetKey<TFacade>() where TFacade : Singleton<TFacade>, new() => KeysRegistry.FirstOrDefault(key => key is Key<TFacade>);

    /// <summary>The report of this client's rules: the version of each table by its title, and a hash of the text before it.</summary>
    public string GenerateSimVersions()
    {
        // Starts afresh so that nothing of an earlier report remains. The combat version comes
        // first in the text.
        simVersionsSet = new() { [nameof(CombatSimVersion)] = CombatSimVersion };
        foreach (var key in KeysRegistry)
        {
            // Tuning facades aren't tables themselves but hold one in BasicTuningData. Any other
            // facade has to be an IRulesData, or the cast throws.
            var set = key.Facade is IBasicTuningData tuning ? tuning.BasicTuningData : (IRulesData)key.Facade;
            // Tables without a title are left out, while a missing version is reported as empty
            // text. Two tables with the same title share one entry, with the version of the later
            // one.
            if (set is { Sim: true, Title: { } title }) simVersionsSet[title] = set.Version ?? "";
        }
        var versions = string.Join(',', simVersionsSet.Select(entry => $"{Quoted(entry.Key)}:{Quoted(entry.Value)}"));
        // Of the three braces around versions the outer one is text. The report begins
        // {"rulesDataVersions":{"CombatSimVersion":"1.01" and stops right after the colon where
        // the hash will stand.
        var report = $$"""{"rulesDataVersions":{{{versions}}},"rulesDataVersionsHash":""";
        VersionsHash = HashOf(report);
        // The hash can't cover itself, so it and the closing brace are added only now. The
        // invariant culture keeps the minus sign of a negative hash the same everywhere.
        return string.Create(CultureInfo.InvariantCulture, $"{report}{VersionsHash}}}");
    }

    /// <summary>Whether a battle was recorded with the versions of the last report.</summary>
    public bool CompareSimVersions(IReadOnlyDictionary<string, object?>? set) =>
        set is not null && simVersionsSet is not null && set.Count == simVersionsSet.Count
        && simVersionsSet.All(entry => set.TryGetValue(entry.Key, out var version) && version?.ToString() == entry.Value);

    void OnLoaded() => LoadsCompleted = true;

    /// <summary>The hash depends on the exact characters, so only quotes and backslashes are escaped.</summary>
    static string Quoted(string text)
    {
        var quoted = new StringBuilder("\"");
        foreach (var letter in text)
        {
            quoted.Append(letter switch
            {
                '"' or '\\' => $"\\{letter}",
                '\b' => "\\b",
                '\f' => "\\f",
                '\n' => "\\n",
                '\r' => "\\r",
                '\t' => "\\t",
                < ' ' or > '~' => $"\\u{(int)letter:X4}",
                _ => letter.ToString(),
            });
        }
        return quoted.Append('"').ToString();
    }

    /// <summary>
    /// Characters at even and odd places feed two separate sums that are joined at the end. For
    /// "ab" even becomes 5381 * 33 ^ 97 = 177604 and odd 5381 * 33 ^ 98 = 177607. The arithmetic is
    /// meant to wrap at 32 bits, and the result may be negative.
    /// </summary>
    static int HashOf(string text)
    {
        uint even = 5381, odd = 5381;
        for (var i = 0; i < text.Length && text[i] != 0; i++)
        {
            if (i % 2 == 0) even = even * 33 ^ text[i];
            else odd = odd * 33 ^ text[i];
        }
        return (int)(even + odd * 1566083941);
    }
}
