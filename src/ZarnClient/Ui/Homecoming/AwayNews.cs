using TolmCommon.Client;
using TolmCommon.Core;
using System.Globalization;
using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>An event that happened while the player was away, and the action that he can take.</summary>
public sealed record AwayNews(
    Sprite? Picture, string Title, string Text = "", string Amount = "", string Button = "", Action<AwayNewsItem>? Pressed = null)
{
    const int RiseMark = 26, FallMark = 27, NewMinutes = 5;

    static readonly RewardType[] Loot = [RewardType.Gold, RewardType.Crystals, RewardType.Stone, RewardType.PEP, RewardType.Medals];

    static readonly Dictionary<RewardType, int> Signs = new()
    {
        [RewardType.Gold] = 20, [RewardType.Crystals] = 25, [RewardType.Stone] = 31, [RewardType.PEP] = 32, [RewardType.Medals] = 3,
    };

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static StringTableComponent Texts => StringTableComponent.Instance!;

    /// <summary>The total that these battles took from the player or brought him, by currency.</summary>
    public static string LootOf(IReadOnlyCollection<BattleSummary> battles) => string.Join("  ",
        from type in Loot
        let total = battles.Sum(battle => battle.GetRewardAmount(type))
        where total != 0
        select Texts.LocalizeFormat("$WYWA_LOOT", total, Signs[type]));

    /// <summary>The harvesters that are at least half full.</summary>
    public static IEnumerable<AwayNews> Harvests()
    {
        var (levels, rooms) = (HarvesterProgressionDataFacade.Instance, CardSimDataFacade.Instance);
        foreach (var harvester in Profile.Harvesters)
        {
            if (CoreUtilities.GetHarvesterIndex(Profile, harvester.RoomId) is not (>= 0 and var row)) continue;
            var amount = CoreUtilities.GetCurrencyCountInHarvester(harvester, row, CoreUtilities.HarvesterRunningTime(harvester));
            if (amount <= 0 || amount < levels.GetCapacity(row) / 2) continue;
            var currency = levels.GetCurrency(row);
            var picture = RewardLooks.PictureOf(new() { Type = (int)currency });
            var name = CardRenderingDataFacade.Instance.GetDisplayNameStringToken(rooms.GetIndex(harvester.RoomId, CardType.Room));
            var count = amount.ToString("+#,0", StringTableComponent.CultureInfo);
            yield return new(picture, name, "$WYWA_HARVEST", count, "$DAILY_MISSIONS_COLLECT", Collect);

            void Collect(AwayNewsItem item) => item.Collect(harvester, currency, amount);
        }
    }

    public static IEnumerable<AwayNews> Invitations()
    {
        var now = BackendManager.ToServerTimestamp(BackendManager.UtcNowServerAdjusted);
        if (Profile.MissionsPlus.Exists(mission => !mission.Collected && now - mission.CreatedTs < NewMinutes * 60_000))
        {
            yield return new(Sprites.Find("icons/missions"), "$WYWA_MISSIONS", "", "", "$BTN_GO", _ =>
                DailyMissionPlusLoader.ShowDailyMissionScreen());
        }
        if (Profile.GuildInvites is { Count: > 0 } invites)
        {
            yield return new(Sprites.Find("icons/guild"), "$WYWA_GUILDS", "", $"{invites.Count}", "$BTN_GO", _ =>
                GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState)));
        }
    }

    /// <summary>Null for changes that have no text.</summary>
    public static AwayNews? Change(WYWASummary change)
    {
        var (now, before) = (change.NewValue, change.OldValue);
        return change.Name switch
        {
            WYWAEventType.leagueLevelChange =>
                new(
                    LeaguesHelperComponent.GetLeagueBadge(now ?? 0),
                    now > before ? "$LEAGUE_UPGRADE" : "$LEAGUE_DOWNGRADE",
                    $"$LEAGUE_{now}",
                    Mark(now > before)),
            WYWAEventType.bracketRankChange => new(Sprites.Find("icons/season"), "$WYWA_RANK", "", $"{Mark(now < before)} {now}"),
            WYWAEventType.tourTitleChange => NewTitle(now ?? 0, now > before),
            WYWAEventType.fortressHealthChange =>
                new(
                    Sprites.Find("icons/health"),
                    now > 0 ? Texts.LocalizeFormat("$LOG_DESCRIPTION_FORTRESS_HEALTH", now) : "$LOG_DESCRIPTION_FORTRESS_MOVED"),
            WYWAEventType.gateKeeper1DamageDone =>
                new(Sprites.Find("icons/gatekeeper"), Texts.LocalizeFormat("$GATEKEEPER_WHILEAWAY", now)),
            _ => null,
        };
    }

    static AwayNews? NewTitle(int tier, bool isHigher) =>
        WeeklyTourDataFacade.Instance is var titles && titles.GetIndex(tier) is >= 0 and var row
            ? new(Sprites.Find("icons/" + titles.GetImageName(row)), "$WYWA_TITLE_CHANGE", titles.GetTitleString(row), Mark(isHigher))
            : null;

    static string Mark(bool isBetter) => string.Create(CultureInfo.InvariantCulture, $"<sprite={(isBetter ? RiseMark : FallMark)}>");
}
