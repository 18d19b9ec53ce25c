/*
 * Builds the rows of news for a player who comes back. Waiting lists what he can act on now, read
 * from his profile and the raids on his hold; Change turns one recorded change into a row, or into
 * null. LootOf sums the battles up in one line of text. A row is plain data with an optional
 * action, and that action gets the AwayNewsItem that shows it, so it can hide or change its own
 * row.
 */
using System.Globalization;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>An event that happened while the player was away, and the action that he can take.</summary>
/// <param name="Health">The share that somebody has left, for news that are about it.</param>
public sealed record AwayNews(
    Sprite? Picture, string Title, string Text = "", string Amount = "", string Button = "", Action<AwayNewsItem>? Pressed = null,
    float? Health = null)
{
    /// <summary>
    /// The numbers that Mark writes into the sprite tag, for better and for worse.
    /// </summary>
    const int RiseMark = 26, FallMark = 27;

    /// <summary>
    /// The currencies that LootOf counts, in the order in which it lists them. Each one needs an
    /// entry in Signs, or the lookup there throws.
    /// </summary>
    static readonly RewardType[] Loot = [RewardType.Gold, RewardType.Crystals, RewardType.Stone, RewardType.PEP, RewardType.Medals];

    /// <summary>
    /// The number that goes into the loot text beside the total of that currency.
    /// </summary>
    static readonly Dictionary<RewardType, int> Signs = new()
    {
        [RewardType.Gold] = 20, [RewardType.Crystals] = 25, [RewardType.Stone] = 31, [RewardType.PEP] = 32, [RewardType.Medals] = 3,
    };

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    /// <summary>
    /// Must not be used before the string table exists, as the null check is switched off here.
    /// </summary>
    static StringTableComponent Texts => StringTableComponent.Instance!;

    /// <summary>The total that these battles took from the player or brought him, by currency.</summary>
    public static string LootOf(IReadOnlyCollection<BattleSummary> battles) => string.Join("  ",
        from type in Loot
        let total = battles.Sum(battle => battle.GetRewardAmount(type))
        where total != 0
        select Texts.LocalizeFormat("$WYWA_LOOT", total, Signs[type]));

    /// <summary>What waits for the player since he was last here.</summary>
    /// <param name="raids">Those on his hold.</param>
    public static IEnumerable<AwayNews> Waiting(IEnumerable<BattleSummary> raids) =>
        [.. Advice(raids), .. Vaults(), .. Harvests(), .. Invitations()];

    /// <summary>Whoever has lost to raiders and could build more is led there.</summary>
    static IEnumerable<AwayNews> Advice(IEnumerable<BattleSummary> raids)
    {
        // No advice below the level that opens the build mode, or if he can't pay for a room.
        if (Profile.Level < Tuning.Unlocks.BuildMode || !CTAHelperBuildMode.CanAffordToPlace(CardType.Room)) yield break;
        // A tie is no loss, and neither is a raid that the player won. One lost raid is enough,
        // and ten still give a single row.
        if (raids.Any(raid => raid.Victor != BattleSummary.Tie && raid.Victor != Profile.PlayerId))
            yield return new(Sprites.Find("icons/build"), "$WYWA_BUILD", "", "", "$BTN_GO", _ => GameMenu.TransitionToBuildMode());
    }

    /// <summary>
    /// One row for each vault that is ready. Its row is hidden by the callback that BeginOpenVault
    /// gets, not by the press itself.
    /// </summary>
    static IEnumerable<AwayNews> Vaults() =>
        from vault in Profile.ReadyRaidVaults
        select new AwayNews(VaultLooks.PictureOf(vault.Tier), VaultLooks.NameOf(vault), "$WYWA_VAULT", "", "$VAULT_STATE_UNLOCKED", item =>
            VaultRewardsScreen.BeginOpenVault(vault, () => item.SceneObject.SetActive(false)));

    static IEnumerable<AwayNews> Harvests()
    {
        foreach (var (harvester, currency, amount) in CoreUtilities.FilledHarvesters(Profile))
        {
            // The cast needs CurrencyType and RewardType to have the same numbers for the same
            // currency.
            var picture = RewardLooks.PictureOf(new() { Type = (RewardType)currency });
            var name = Tables.Cards[harvester.RoomId, CardType.Room].Look.Name;
            // The format puts a plus in front and groups the digits: 12500 becomes +12,500 where
            // the culture groups with commas.
            var count = amount.ToString("+#,0", StringTableComponent.CultureInfo);
            yield return new(picture, name, "$WYWA_HARVEST", count, "$DAILY_MISSIONS_COLLECT", Collect);

            // The three values belong to this turn of the loop, so each row collects from its own
            // harvester.
            void Collect(AwayNewsItem item) => item.Collect(harvester, currency, amount);
        }
    }

    static IEnumerable<AwayNews> Invitations()
    {
        if (Profile.HasNewMissions)
        {
            yield return new(Sprites.Find("icons/missions"), "$WYWA_MISSIONS", "", "", "$BTN_GO", _ =>
                Menu.Open<DailyMissionScreen>());
        }
        // No row for a missing or an empty list. Otherwise one row shows how many invitations
        // there are.
        if (Profile.GuildInvites is { Count: > 0 } invites)
        {
            yield return new(Sprites.Find("icons/guild"), "$WYWA_GUILDS", "", $"{invites.Count}", "$BTN_GO", _ =>
                GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState)));
        }
    }

    /// <summary>Null for changes that have no text.</summary>
    public static AwayNews? Change(WYWASummary change)
    {
        // The new value can be null, and a comparison with null is false. So a missing fortress
        // health takes the same text as 0.
        var (now, before) = (change.NewValue, change.OldValue);
        // For ranks the smaller number is the better one: from 12 to 8 gives the mark for a rise
        // and then 8. Without an old rank above 0 the new one stands alone. Leagues and titles
        // rise with the number.
        return change.Name switch
        {
            WYWAEventType.leagueLevelChange =>
                new(
                    LeaguesHelperComponent.GetLeagueBadge(now ?? 0),
                    now > before ? "$LEAGUE_UPGRADE" : "$LEAGUE_DOWNGRADE",
                    $"$LEAGUE_{now}",
                    Mark(now > before)),
            WYWAEventType.bracketRankChange =>
                new(Sprites.Find("icons/season"), "$WYWA_RANK", "", before > 0 ? $"{Mark(now < before)} {now}" : $"{now}"),
            WYWAEventType.tourTitleChange => NewTitle(now ?? 0, now > before),
            WYWAEventType.fortressHealthChange =>
                new(
                    Sprites.Find("icons/health"),
                    now > 0 ? Texts.LocalizeFormat("$LOG_DESCRIPTION_FORTRESS_HEALTH", now) : "$LOG_DESCRIPTION_FORTRESS_MOVED"),
            WYWAEventType.gateKeeper1DamageDone =>
                Siege(now ?? 0),
            _ => null,
        };
    }

    static AwayNews Siege(int damage)
    {
        var gateKeeper = GateKeeperEventInfo.GetEventInfo(EventType.GateKeeper1);
        // Without season data the time left counts as zero, and the row says that the time is
        // over.
        var left = SeasonDataComponent.Instance?.TimeToSeasonEnd(EventType.GateKeeper1) ?? TimeSpan.Zero;
        return new(
            Sprites.Find("icons/gatekeeper"),
            Texts.LocalizeFormat("$GATEKEEPER_WHILEAWAY", damage),
            left > TimeSpan.Zero
                ? Texts.LocalizeFormat("$TEXT_SUBSCRIPTION_EXPIRES", Utility.FormatTimerText(left, animating: false))
                : "$TEXT_TIMER_ENDED",
            Health: gateKeeper.HealthLeftBy(Profile.Guild));
    }

    /// <summary>
    /// A tier that the table doesn't have gives null, which Change passes on to its caller.
    /// </summary>
    static AwayNews? NewTitle(int tier, bool isHigher) =>
        Tables.Titles.Find(tier) is { } title
            ? new(Sprites.Find("icons/" + title.Image), "$WYWA_TITLE_CHANGE", title.Name, Mark(isHigher))
            : null;

    /// <summary>
    /// The caller decides what is better, since a rank improves as it falls. True gives
    /// &lt;sprite=26&gt;.
    /// </summary>
    static string Mark(bool isBetter) => string.Create(CultureInfo.InvariantCulture, $"<sprite={(isBetter ? RiseMark : FallMark)}>");
}
