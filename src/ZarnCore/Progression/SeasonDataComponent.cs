/*
 * Keeps the current, next and previous seasons of each event type in memory and asks the service
 * for those that are missing or out of date. SetSeasonLightData has to come first, because
 * loading, fetching and renewing all start from that list. LoadSeasonDataFromCache then takes what
 * the files still offer and notes what the start needs, which is requested once the app has
 * started up. Fetch gets no records back itself; they reach the list through InsertSeasonData or
 * SetSeasonsData. SeasonRequestInFlight is shared by all requests, so that one runs at a time.
 */
using System.Globalization;
using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore.Seasons;

/// <summary>More is known about a season.</summary>
public sealed class SeasonsUpdated : StaticBaseEvent<SeasonsUpdated>;

/// <summary>
/// The seasons that concern the player. The sign-in names them, and their full records are stored in files. Their clock is always eight
/// hours behind UTC.
/// </summary>
public sealed class SeasonDataComponent : IGameComponent
{
    public const string PersistentDataStoreSubDirName = "Seasons";

    public static readonly TimeSpan ClockOffset = TimeSpan.FromHours(-8);

    /// <summary>
    /// Renew waits this long after a request, so that frequent calls don't repeat it while the
    /// known seasons still count as outdated.
    /// </summary>
    static readonly TimeSpan RenewalPause = TimeSpan.FromMinutes(1);

    readonly List<SeasonLightData> initialRequiredData = [];
    readonly List<(int SeasonId, int Rank)> playerRankings = [];
    List<Season> seasons = [];
    DateTime nextRenewal;

    public static SeasonDataComponent? Instance { get; private set; }

    /// <summary>
    /// Season days are compared with this clock directly. At 02:00 UTC it shows 18:00 of the day
    /// before, so a season that starts today has not begun yet.
    /// </summary>
    public static DateTime PSTDateTime => BackendManager.UtcNowServerAdjusted + ClockOffset;

    public bool SeasonRequestInFlight { get; set; }
    public List<SeasonLightData>? SeasonLightData { get; private set; }

    public void Create()
    {
        PersistentDataStore.Instance!.CreateDir(PersistentDataStoreSubDirName);
        EventManager.Instance.AddListener<AppStartUpComplete>(this, FetchMissing);
        // Deletes the files but not the records in memory. The next LoadSeasonDataFromCache then
        // finds nothing stored and lists the needed seasons for a request.
        EventManager.Instance.AddListener<SelectedLanguageChanged>(this, ForgetFiles);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    public void SetSeasonLightData(List<SeasonLightData> named) => SeasonLightData = named;
    /// <summary>
    /// Keeps the given list itself, so InsertSeasonData later changes that same list. Whatever was
    /// loaded before is dropped, and neither files nor listeners are touched.
    /// </summary>
    public void SetSeasonsData(List<Season> known) => seasons = known;

    /// <summary>Loads the stored records that are still valid, and lists those to request.</summary>
    public void LoadSeasonDataFromCache()
    {
        foreach (var named in SeasonLightData ?? [])
        {
            // The previous season was stored while it was the current one.
            var placement = named.Placement == SeasonPlacement.Previous ? SeasonPlacement.Current : named.Placement;
            // A differing hash means that the stored record is stale. It is then left out, and
            // requested at startup only if IsNeededAtStart says so.
            if (Stored(named.EventType, placement) is { } season && season.Hash == named.Hash) seasons.Add(season);
            else if (IsNeededAtStart(named.EventType, placement)) initialRequiredData.Add(named);
        }
    }

    /// <summary>Uses a record from the service and stores its text.</summary>
    public void InsertSeasonData(Season season, string json)
    {
        if (seasons.FindIndex(known => known.SeasonId == season.SeasonId && known.EventType == season.EventType) is >= 0 and var known)
        {
            Log.Message($"seasonId: {season.SeasonId}, type: {season.EventType}");
            seasons.RemoveAt(known);
        }
        // A type has one season per placement, so a new current tour pushes out the old one even
        // though their ids differ. The file is named by the same pair and is overwritten likewise.
        seasons.RemoveAll(other => (other.EventType, other.SeasonPlacement) == (season.EventType, season.SeasonPlacement));
        seasons.Add(season);
        PersistentDataStore.Instance!.Write(PathOf(season.EventType, season.SeasonPlacement), json);
        SeasonsUpdated.SendMessage();
    }

    /// <summary>The callback is used only if the season has to be requested.</summary>
    public Season? GetSeasonFromPlacement(
        SeasonPlacement placement, EventType eventType, bool requestIfMissing = false, Action<Season?>? onFetched = null)
    {
        if (Known() is { } season) return season;
        // While any request is running, the caller gets null and its callback is dropped, so it
        // has to ask again later.
        if (!requestIfMissing || SeasonRequestInFlight) return null;
        if (SeasonLightData?.Find(named => named.Placement == placement && named.EventType == eventType) is { } wanted)
            Fetch([wanted], () => onFetched?.Invoke(Known()));
        return null;

        Season? Known() => seasons.Find(season => season.SeasonPlacement == placement && season.EventType == eventType);
    }

    /// <summary>Requests all that are named and not known yet, or only from the time before they moved to their present place.</summary>
    public void FetchNamed()
    {
        // The placement is compared too, because a previous season read from the file of the
        // current one still carries its old placement.
        var missing = SeasonLightData?.FindAll(named => !seasons.Exists(known =>
            (known.SeasonId, known.EventType, known.SeasonPlacement) == (named.SeasonId, named.EventType, named.Placement)));
        if (missing is { Count: > 0 } && !SeasonRequestInFlight) Fetch(missing, () => { });
    }

    /// <summary>Requests what is known anew, as soon as a season has begun or ended since.</summary>
    public void Renew()
    {
        // The pause starts only when something is requested; until then nextRenewal is the
        // earliest possible date and holds nothing back.
        if (SeasonRequestInFlight || PSTDateTime < nextRenewal) return;
        var outdated = SeasonLightData?.FindAll(named =>
            named.Placement is SeasonPlacement.Current or SeasonPlacement.Next && IsOutdated(named.EventType));
        if (outdated is not { Count: > 0 }) return;
        nextRenewal = PSTDateTime + RenewalPause;
        Fetch(outdated, () => { });
    }

    public Season? GetSeasonFromId(int seasonId) => seasons.Find(season => season.SeasonId == seasonId);

    /// <summary>The time is that of the season clock.</summary>
    public Season? GetSeasonForDateTime(DateTime moment, EventType eventType) =>
        seasons.Find(season =>
            season.EventType == eventType && moment > Day(season.SeasonStart) && moment < DayAfter(Day(season.SeasonEnd)));

    /// <summary>
    /// The last day counts in full: a season that ends on the 10th runs until the 11th begins. The
    /// result is negative after that, and zero without a season.
    /// </summary>
    public static TimeSpan TimeToSeasonEnd(Season? season) =>
        season is null ? TimeSpan.Zero : DayAfter(ExactDay(season.SeasonEnd)) - PSTDateTime;
    public TimeSpan TimeToSeasonEnd(EventType eventType) => TimeToSeasonEnd(GetSeasonFromPlacement(SeasonPlacement.Current, eventType));
    public static TimeSpan GetTimeToSeasonStart(Season? season) => season is null ? TimeSpan.Zero : Day(season.SeasonStart) - PSTDateTime;
    public TimeSpan TimeToNextSeason(EventType eventType) => GetTimeToSeasonStart(GetSeasonFromPlacement(SeasonPlacement.Next, eventType));
    public static TimeSpan GetTimeSinceSeasonEnd(Season? season) =>
        season is null ? TimeSpan.Zero : PSTDateTime - DayAfter(Day(season.SeasonEnd));
    public TimeSpan TimeSinceLastSeason(EventType eventType) =>
        GetTimeSinceSeasonEnd(GetSeasonFromPlacement(SeasonPlacement.Previous, eventType));

    public static string CreatePrefix(EventType eventType) =>
        $"Live_{ConfigIniDataFacade.Instance.GetStringValue("GameSparksApiKey")}_{eventType}_";

    public void AddPlayerRanking(int seasonId, int rank) => playerRankings.Add((seasonId, rank));
    /// <summary>
    /// An unknown season gives 0, the default of the tuple. If a season was added twice, the first
    /// rank counts.
    /// </summary>
    public int GetPlayerRanking(int seasonId) => playerRankings.Find(known => known.SeasonId == seasonId).Rank;

    static string PathOf(EventType eventType, SeasonPlacement placement) =>
        $"{PersistentDataStoreSubDirName}/{CreatePrefix(eventType)}{placement}";

    static Season? Stored(EventType eventType, SeasonPlacement placement) =>
        PersistentDataStore.Instance!.Read(PathOf(eventType, placement), ModelJson.Read<Season>);

    /// <summary>
    /// A previous season arrives here as Current and is judged like one. The next tour is needed
    /// only if no current tour is named.
    /// </summary>
    bool IsNeededAtStart(EventType eventType, SeasonPlacement placement) => placement switch
    {
        SeasonPlacement.Current => eventType is EventType.GateKeeper1 or EventType.GateKeeper2 or EventType.Tour,
        SeasonPlacement.Next => eventType == EventType.Tour
            && !SeasonLightData!.Exists(named => named.Placement == SeasonPlacement.Current && named.EventType == EventType.Tour),
        _ => false,
    };

    /// <summary>There is always a tour; between the other seasons lie days without any.</summary>
    bool IsOutdated(EventType eventType)
    {
        // A known current season decides alone by its end. The lookups here leave requestIfMissing
        // off, so checking doesn't start a request.
        if (GetSeasonFromPlacement(SeasonPlacement.Current, eventType) is { } current) return TimeToSeasonEnd(current) <= TimeSpan.Zero;
        return eventType == EventType.Tour
            || GetSeasonFromPlacement(SeasonPlacement.Next, eventType) is { } next && GetTimeToSeasonStart(next) <= TimeSpan.Zero;
    }

    void FetchMissing()
    {
        if (initialRequiredData.Count > 0 && !SeasonRequestInFlight) Fetch(initialRequiredData, () => { });
    }

    /// <summary>
    /// Callers check SeasonRequestInFlight first, since nothing here stops a second request.
    /// </summary>
    async void Fetch(List<SeasonLightData> wanted, Action onFetched)
    {
        SeasonRequestInFlight = true;
        await BackendManager.Instance!.Communicator!.GetSeasonInfo(wanted);
        // Runs while the flag is still set, so a callback that asks for another missing season
        // gets null and starts no request.
        onFetched();
        SeasonRequestInFlight = false;
    }

    void ForgetFiles() => PersistentDataStore.Instance!.DeleteAll(PersistentDataStoreSubDirName);

    /// <summary>
    /// Text with a time zone is converted to UTC; without one it is taken as it stands. Unreadable
    /// or missing text gives the earliest date.
    /// </summary>
    static DateTime Day(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var day) ? day : DateTime.MinValue;

    /// <summary>
    /// Takes nothing but the plain form of year, month and day. Other text gives the earliest date,
    /// so TimeToSeasonEnd falls far below zero and IsOutdated treats the season as over.
    /// </summary>
    static DateTime ExactDay(string? text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day
            : DateTime.MinValue;

    /// <summary>The last day can be the latest possible date, for seasons without an end.</summary>
    static DateTime DayAfter(DateTime day) => day < DateTime.MaxValue.Date ? day.AddDays(1) : DateTime.MaxValue;
}
