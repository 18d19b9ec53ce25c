using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

public sealed partial class PlayerProfile
{
    /// <summary>How long a mission is new, in milliseconds.</summary>
    const long NewMission = 5 * 60_000;

    int vaultSlotCount;

    public int VaultSlotCount
    {
        get => vaultSlotCount > 0 ? vaultSlotCount : Tuning.Game.VaultSlots;
        set => vaultSlotCount = value;
    }

    /// <summary>How long the errands of today stay, by the clock of the game service.</summary>
    public TimeSpan LeftOfToday =>
        TimeSpan.FromMilliseconds(Math.Max(0, (DailyAccumulators?.ExpirationTs ?? 0) - BackendManager.UtcNowServerAdjustedTs));

    /// <summary>When the day of that moment ends for the player. What comes or pays once a day does so again from then on.</summary>
    public long MidnightAfter(long timestamp) => BackendManager.ToServerTimestamp(
        BackendManager.ServerTimestampToDateTime(timestamp).AddHours(UtcOffset).Date.AddDays(1).AddHours(-UtcOffset));

    public bool IsAtMaxLevel => Level >= Tables.PlayerLevels.Highest.Level;

    /// <summary>By the level at which they can be bought; -1 for the first layout, which can't.</summary>
    public int ActiveLayoutIndex => Tables.Layouts.ByLevel.ToList().FindIndex(layout => layout.Key == ActiveLayout);

    public int HighestLeagueLevel => Stats?.HighestLeagueLevel ?? LeagueLevel;
    public int HighestMedals => Stats?.HighestMedals ?? Medals;

    public bool PEPUnlocked => Level >= Tuning.Unlocks.PEP;
    public bool CrystalsUnlocked => Level >= Tuning.Unlocks.Crystals;
    public bool StoneUnlocked => Level >= Tuning.Unlocks.Stone;
    public bool GlobalChatUnlocked => Level >= Tuning.Unlocks.MapChat;
    public bool WorldGamesUnlocked => Level >= Tuning.Unlocks.WorldGames;
    public bool WeeklyTourUnlocked => Level >= Tuning.Unlocks.WeeklyTour;
    public bool GatekeeperUnlocked => Level >= Tuning.Unlocks.GateKeeper;
    public bool Gatekeeper2Unlocked => Level >= Tuning.Unlocks.GateKeeper2;

    /// <summary>Whether it is switched on for this player.</summary>
    public bool HasFeature(string name) => Features.Exists(feature => feature.Name == name && feature.State);

    /// <summary>Whether the player takes part in weekly tours: he has said so, or was in one already.</summary>
    public bool JoinsTours => SeasonTourBracket.SeasonId != 0 || HasFeature("seasons");

    public bool GuildsUnlocked => Guild is not null || Level >= Tuning.Unlocks.Guilds;

    public int OccupiedVaultSlotCount => Vaults.Count(vault => vault.Type == VaultType.Raid);

    /// <summary>Otherwise a won raid brings none.</summary>
    public bool HasRoomForVault => OccupiedVaultSlotCount < VaultSlotCount;

    /// <summary>Those whose time has run out, even if no screen has noticed it yet.</summary>
    public IEnumerable<Vault> ReadyRaidVaults => Vaults.Where(vault =>
        vault.Type == VaultType.Raid
        && (vault.State is VaultState.Unlocked or VaultState.Opened
            || vault.State == VaultState.Unlocking && vault.ExpirationTimestamp <= BackendManager.UtcNowServerAdjustedTs));

    public bool HasNewMissions =>
        MissionsPlus.Exists(mission => !mission.Collected && BackendManager.UtcNowServerAdjustedTs - mission.CreatedTs < NewMission);

    /// <summary>The vault that is opened automatically after a battle or when a reward was collected.</summary>
    public Vault? CheckForVaultToOpen =>
        Vaults.Find(vault => vault.Type is VaultType.DailyMission or VaultType.Campaign or VaultType.DailyBonus);

    /// <summary>
    /// A vault that should have been opened where the player got it, but wasn't, because the game was closed or he went away. No screen has
    /// a place for such vaults.
    /// </summary>
    public Vault? ForgottenVault => Vaults.Find(vault => vault.Type switch
    {
        VaultType.Store or VaultType.DailyBonusSingleCard => true,
        VaultType.Guild => vault.State is VaultState.Unlocked or VaultState.Opened,
        VaultType.GateKeeperDamageMilestone or VaultType.GateKeeper2DamageMilestone => true,
        VaultType.League => vault.AdditionalData?.EventType != EventType.Tour,
        _ => false,
    });

    /// <summary>Those that can be opened now.</summary>
    public List<Vault> UnlockedOrOpenFreeVaults
    {
        get
        {
            var now = BackendManager.UtcNowServerAdjustedTs;
            return Vaults.FindAll(vault =>
                vault.Type == VaultType.Free
                && (vault.State is VaultState.Unlocked or VaultState.Opened
                    || vault.State == VaultState.Unlocking && vault.ExpirationTimestamp < now));
        }
    }

    public string GetLayoutKey() => ActiveLayout ?? "default_fort";

    public Vault? GetBossVault(EventType eventType) =>
        Vaults.Find(vault => vault.AdditionalData is { } season && season.EventType == eventType && season.SeasonId != 0);

    public bool CompareGuilds(string? guildHash) => !string.IsNullOrEmpty(guildHash) && Guild?.Hash == guildHash;
    public bool CompareGuilds(PlayerProfile other) => CompareGuilds(other.Guild?.Hash);

    public int GetCurrencyAmount(CurrencyType currency) => currency switch
    {
        CurrencyType.Crowns => Crowns,
        CurrencyType.Gold => Gold,
        CurrencyType.Crystals => Crystals,
        CurrencyType.Stone => Stone,
        CurrencyType.PEP => PEP,
        _ => Invalid(currency),
    };

    public void SetCurrencyAmount(CurrencyType currency, int amount) => _ = currency switch
    {
        CurrencyType.Crowns => Crowns = amount,
        CurrencyType.Gold => Gold = amount,
        CurrencyType.Crystals => Crystals = amount,
        CurrencyType.Stone => Stone = amount,
        CurrencyType.PEP => PEP = amount,
        _ => Invalid(currency),
    };

    public void OffsetCurrencyAmount(CurrencyType currency, int offset) =>
        SetCurrencyAmount(currency, GetCurrencyAmount(currency) + offset);

    public bool CheckIsUnderCapacity(CurrencyType currency) =>
        GetCurrencyAmount(currency) < CoreUtilities.CalculateFortressCapacity(this, currency);

    /// <summary>The price in the given currency, with crowns for what the player lacks.</summary>
    public List<Reward> CalculateExpectedCosts(RewardType currency, int amount)
    {
        var have = GetCurrencyAmount((CurrencyType)currency);
        if (have >= amount) return [new() { Type = currency, Count = amount }];
        var crowns = Tables.Prices.GetCrownsValue(currency, amount - have);
        return [new() { Type = currency, Count = have }, new() { Type = RewardType.Crowns, Count = crowns }];
    }

    static int Invalid(CurrencyType currency)
    {
        Log.Error($"Invalid currency type: {currency}");
        return 0;
    }
}
