/*
 * Applies the server's small changes to a profile in memory. Apply walks through the "add",
 * "update" and "remove" arrays of the sync data, looks up the handler for an element's type in the
 * table of that name, and runs it on the profile. The handlers share Append, Replace and
 * Subscribe. A bad element is logged and skipped, so the ones after it still take effect, and the
 * caller learns from the returned set which lists were touched.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>The lists of a profile that can be changed element by element.</summary>
public enum SyncElementType
{
    /// <summary>
    /// Apply casts the number in an element's "type" straight to this enum, so the order of the
    /// members is part of the protocol: 5 means playerCards. A member inserted in the middle would
    /// shift the meaning of those after it.
    /// </summary>
    baseProfile,
    stats,
    harvesters,
    raidParties,
    fortress,
    playerCards,
    vaults,
    missions,
    dailyAccumulators,
    missionsPlus,
    challenge,
    campaignResults,
    guildVault,
    campaignAwardedRewards,
    bonusVault,
    fortressBG,
    subscription,
    adData,
}

/// <summary>Single changes that are sent with a copy of the profile. Additions are applied first, then updates, then removals.</summary>
static class SyncElements
{
    /// <summary>
    /// If the element has no "data", the handler gets a default JsonElement of kind Undefined.
    /// Reading from it throws, and Apply logs that.
    /// </summary>
    delegate void Change(PlayerProfile profile, JsonElement data);

    /// <summary>
    /// Types without an entry here are reported as unsupported for "add". The vault handler also
    /// announces the new vault, using the very object that was put into the list.
    /// </summary>
    static readonly Dictionary<SyncElementType, Change> Add = new()
    {
        [SyncElementType.playerCards] = (profile, data) => Append(profile.PlayerCards, data),
        [SyncElementType.vaults] = (profile, data) => EventManager.Instance.SendEvent<VaultCollected>(new(Append(profile.Vaults, data))),
        [SyncElementType.missionsPlus] = (profile, data) => Append(profile.MissionsPlus, data),
        [SyncElementType.campaignResults] = (profile, data) => Append(profile.CampaignInfo.Results, data),
        [SyncElementType.campaignAwardedRewards] = (profile, data) => Append(profile.CampaignInfo.AwardedRewards, data),
        [SyncElementType.subscription] = Subscribe,
    };

    /// <summary>
    /// Two kinds of handlers stand here: some replace a whole list or object with the data, others
    /// change one element or a few fields and keep the rest.
    /// </summary>
    static readonly Dictionary<SyncElementType, Change> Update = new()
    {
        [SyncElementType.stats] = (profile, data) => profile.Stats = ModelJson.Read<PlayerStats>(data),
        [SyncElementType.harvesters] = (profile, data) => profile.Harvesters = ModelJson.Read<List<Harvester>>(data),
        [SyncElementType.playerCards] = (profile, data) => Replace(profile.PlayerCards, data, "Card", card => card.CardId),
        [SyncElementType.vaults] = (profile, data) => Replace(profile.Vaults, data, null, vault => vault.Id),
        [SyncElementType.missions] = (profile, data) => profile.Missions = ModelJson.Read<List<Mission>>(data),
        [SyncElementType.dailyAccumulators] = (profile, data) => profile.DailyAccumulators = ModelJson.Read<DailyAccumulators>(data),
        [SyncElementType.missionsPlus] = (profile, data) => Replace(profile.MissionsPlus, data, null, mission => mission.InternalId),
        [SyncElementType.challenge] = (profile, data) =>
        {
            // These three fields are optional in the data; one that is missing keeps its present
            // value.
            profile.ActiveChallenge = data.Member("activeChallenge")?.GetInt32() ?? profile.ActiveChallenge;
            profile.ChallengeRefreshTs = data.Member("challengeRefreshTs")?.GetInt64() ?? profile.ChallengeRefreshTs;
            profile.CompletedChallengePortals = data.Member("completedChallengePortals")?.GetInt32() ?? profile.CompletedChallengePortals;
        },
        [SyncElementType.campaignResults] = (profile, data) =>
            Replace(profile.CampaignInfo.Results, data, "Campaign Results", result => $"{result.ChapterId}.{result.LevelId}"),
        [SyncElementType.guildVault] = (profile, data) =>
        {
            // A player without a guild has nowhere to keep the vault, so the change is dropped
            // without a log entry.
            if (profile.Guild is null) return;
            var vault = ModelJson.Read<GuildVault>(data.GetProperty("guildVault"));
            // An end time of 0 means that there is no vault, which the profile expresses as null.
            profile.Guild.GuildVault = vault.EndTs == 0 ? null : vault;
        },
        [SyncElementType.campaignAwardedRewards] = (profile, data) =>
            Replace(profile.CampaignInfo.AwardedRewards, data, "Campaign Awarded Rewards", reward => reward.RewardId),
        [SyncElementType.bonusVault] = (profile, data) =>
        {
            if (profile.BonusVault is not { } vault) return;
            // The amount is added to the points and doesn't replace them: 30 points and an amount
            // of 5 give 35. A missing amount adds nothing.
            var amount = data.Member("amount")?.GetInt32() ?? 0;
            switch (data.Member("category")?.GetString())
            {
                // The counter is created on its first points. A category other than these two
                // changes nothing.
                case "mission": (vault.Mission ??= new()).Points += amount; break;
                case "goddessChallenge": (vault.GoddessChallenge ??= new()).Points += amount; break;
            }
        },
        [SyncElementType.fortressBG] = (profile, data) =>
        {
            if (profile.Fortress?.RawData is not { } layout) return;
            // The layout is kept as JSON text, so it is parsed, given the two background values
            // and written back; its other members survive. A value missing from the data is
            // written as null.
            var changed = JsonNode.Parse(layout)!;
            changed["bgPath"] = data.Member("bgPath")?.GetString();
            changed["bgBundle"] = data.Member("bgBundle")?.GetString();
            profile.Fortress.RawData = changed.ToJsonString();
        },
        [SyncElementType.subscription] = Subscribe,
        [SyncElementType.adData] = (profile, data) => profile.AdData = ModelJson.Read<List<AdData>>(data),
    };

    static readonly Dictionary<SyncElementType, Change> Remove = new()
    {
        [SyncElementType.vaults] = (profile, data) =>
        {
            // FindIndex returns -1 if nothing matches, so the pattern both checks for a hit and
            // names the index.
            if (profile.Vaults.FindIndex(vault => vault.Id == data.GetString()) is >= 0 and var index) profile.Vaults.RemoveAt(index);
            else Log.Error($"383891b8fd2346689c9fef27c2886a40: Vault Remove Sync Error - element not found: {data}");
        },
        [SyncElementType.missionsPlus] = (profile, data) =>
        {
            // The data is the bare id. Anything but a number becomes -1, so that it normally ends
            // in the log entry below instead of an exception.
            var id = data.ValueKind == JsonValueKind.Number ? data.GetInt32() : -1;
            if (profile.MissionsPlus.FindIndex(mission => mission.InternalId == id) is >= 0 and var index)
                profile.MissionsPlus.RemoveAt(index);
            else Log.Error($"2c8ef8ec181243eba894f39a79391e1d: Mission+ Remove Sync Error - element not found: {data}");
        },
    };

    /// <summary>Returns which lists were changed.</summary>
    public static HashSet<SyncElementType> Apply(PlayerProfile profile, JsonElement? syncData)
    {
        var synced = new HashSet<SyncElementType>();
        ApplyEach("add", Add);
        ApplyEach("update", Update);
        ApplyEach("remove", Remove);
        return synced;

        void ApplyEach(string name, Dictionary<SyncElementType, Change> changes)
        {
            foreach (var element in syncData?.Member(name)?.EnumerateArray() ?? default)
            {
                // A missing or non-numeric type becomes -1, which is in none of the tables and is
                // therefore logged as unsupported.
                var type = element.Member("type") is { ValueKind: JsonValueKind.Number } number
                    ? (SyncElementType)number.GetInt32()
                    : (SyncElementType)(-1);

                // The copy itself contains the layout.
                if (type == SyncElementType.fortress && name == "update") continue;
                if (!changes.TryGetValue(type, out var change))
                {
                    Log.Error($"Unsupported {name} sync element {element.Member("type")}");
                    continue;
                }
                // The type is noted before the handler runs, so the result also contains lists
                // whose change failed.
                synced.Add(type);
                try
                {
                    // The exceptions caught below are those of unreadable or incomplete data, for
                    // instance KeyNotFoundException from GetProperty when "guildVault" is missing.
                    // Others leave Apply and end the whole sync.
                    change(profile, element.Member("data") ?? default);
                }
                catch (Exception failure) when (failure is JsonException or InvalidOperationException or ArgumentException
                    or KeyNotFoundException)
                {
                    Log.Error($"8c0be6c558f44595b62fafc3bc834851: {name} sync element: {failure.Message}, hint:{type}");
                }
            }
        }
    }

    static T Append<T>(List<T> list, JsonElement data) where T : class
    {
        var added = ModelJson.Read<T>(data);
        list.Add(added);
        return added;
    }

    /// <summary>If there is no hint, a missing element isn't logged.</summary>
    static void Replace<T>(List<T> list, JsonElement data, string? hint, Func<T, object> identity) where T : class
    {
        var changed = ModelJson.Read<T>(data);
        // The identities are compared with Equals because they are typed as object: == would
        // compare references, and two boxed ids with the same number would differ. The new element
        // takes the old one's place, so the order of the list stays.
        if (list.FindIndex(known => identity(known).Equals(identity(changed))) is >= 0 and var index) list[index] = changed;
        else if (hint is not null)
            Log.Error($"246fbb4158964c7bbc145535ce247583: {hint} Sync Update Error - target not found: {identity(changed)}");
    }

    static void Subscribe(PlayerProfile profile, JsonElement data)
    {
        // Serves both "add" and "update": the indexer overwrites an entry of the same type, so
        // sending a subscription twice doesn't duplicate it.
        var subscription = new Subscription(data, data.Member("subscriptionType")?.GetString() ?? "");
        profile.PlayerSubscriptions[subscription.Type] = subscription;
    }
}
