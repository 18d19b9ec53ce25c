/*
 * Lets the game run without its service. Sign-ins complete at once, Queue gets its answer from
 * AnswerTo, which chooses by the request's name, and SendDirectly drops what it is given. A few
 * requests get an answer with the members they are about, set to zero, an empty list or a random
 * seed. A small helper class makes ids and times for records created on the device.
 */
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>Answers every request at once with an empty success. Nothing is sent, and the profile doesn't change.</summary>
public sealed class NoBackendCommunicator : IGameComponent, IBackendCommunicator
{
    /// <summary>
    /// Written without the ending "Request", because AnswerTo cuts it off before it looks here.
    /// </summary>
    static readonly string[] OpponentSearches =
    [
        "FindOpponent", "FindCampaignOpponent", "RevengeAttack", "AssaultFortress", "AssaultOutpost", "LoadFortress",
    ];

    /// <summary>
    /// One instance serves many requests, as do the two below, so whoever receives it must not
    /// change it.
    /// </summary>
    static readonly ServiceAnswer Nothing = new("""{"scriptData":{}}""");
    static readonly ServiceAnswer NoPermission = new("""{"scriptData":{"hasPermission":[]}}""");
    static readonly ServiceAnswer NoForecast = new(
        """{"scriptData":{"travelTime":0,"healthReduction":0,"victoryPoints":0,"fortressDamage":0,"medals":0}}""");

    /// <summary>
    /// Only stored; nothing in this class measures a difference.
    /// </summary>
    public long ServerTimeDiff { get; set; }
    public bool RequestsPending => false;

    public void Create() { }
    public void Destroy() { }
    public void Connect() { }

    public Task<AuthResponse> DeviceAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication) => SignedIn();
    public Task<AuthResponse> GooglePlayAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication) => SignedIn();
    public Task<AuthResponse> GameCenterAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication) => SignedIn();

    /// <summary>
    /// The task is already complete when it is returned, so the timeout has no use here.
    /// </summary>
    Task<(ServiceAnswer Answer, BaseResponseData State)> IBackendCommunicator.Queue(ServiceRequest request, RequestTimeout timeout) =>
        Task.FromResult((AnswerTo(request), BaseResponseData.FakeBaseResponseData()));

    void IBackendCommunicator.SendDirectly(ServiceRequest request) { }

    static Task<AuthResponse> SignedIn() => Task.FromResult(new AuthResponse());

    /// <summary>
    /// Opponent searches get a new answer each time, since each needs a seed of its own; the others
    /// share the static ones.
    /// </summary>
    static ServiceAnswer AnswerTo(ServiceRequest request)
    {
        // Takes off the last seven characters without checking them, so names must end in
        // "Request": "FindOpponentRequest" becomes "FindOpponent". A shorter name than that ending
        // throws.
        var eventKey = request.Name[..^"Request".Length];
        return eventKey switch
        {
            "KingdomLocationQuery" => NoForecast,
            "CheckForPermission" => NoPermission,
            _ when OpponentSearches.Contains(eventKey) =>
                new($$$"""{"scriptData":{"seed":{{{Luck.Dice.Next(int.MinValue, int.MaxValue)}}}}}"""),
            _ => Nothing,
        };
    }
}

/// <summary>For records that the device makes itself.</summary>
[Offered]
public static class NoBackendCommunicatorUtilities
{
    /// <summary>
    /// A random GUID as text, so an id can be made without asking the service.
    /// </summary>
    public static _id NewID() => new() { Oid = Guid.NewGuid().ToString() };

    /// <summary>The service's time in that many milliseconds.</summary>
    public static long UnlockTimeToFutureTime(int unlockTime) => BackendManager.UtcNowServerAdjustedTs + unlockTime;
}
