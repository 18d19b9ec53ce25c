using System.Text.Json;
using TolmCommon.Core;

namespace ZarnCore.Backend;

/// <summary>The errors that a request can have.</summary>
public enum ErrorCode
{
    Invalid = -1,
    ServerTimeout = 0,
    ServerOffline = 1,
    BadClientVersion = 2,
    BadClientBranchline = 3,
    SystemError = 4,
    MutexTimeout = 5,
    SyncError = 6,
    BadData = 7,
    ActionHasNoEffect = 8,
    Banned = 9,
    PermissionDenied = 10,
    CannotAffordCost = 11,
    HandledCostMismatch = 12,
    InBattle = 13,
    BadLength = 14,
    Profane = 15,
    NoOpponentFound = 16,
    KingdommapHexAssaultedByAnotherPlayer = 17,
    KingdommapOutpostDestroyed = 18,
    KingdommapShieldsUp = 19,
    KingdommapCannotPlaceCardSomethingHere = 20,
    KingdommapRaidpartyNotFound = 21,
    KingdommapCannotSendRaidparty = 22,
    KingdommapNotValidSpotForFortress = 23,
    GuildNotFound = 24,
    GuildAlreadyInGuild = 25,
    GuildValidationFailed = 26,
    GuildWallMessageValidationFailed = 27,
    GuildMaxMembersReached = 28,
    GuildVaultOverDonationLimit = 29,
    GuildPlayerAlreadyInvited = 30,
    GuildReplayAlreadyShared = 31,
    InvalidSearchQuery = 32,
    NoChallengeAvailable = 37,
    Redirect = 38,
    RevengeAttackAlreadyDone = 39,
    CoreMatchmakerShieldsUp = 40,
    PlayerAbandoned = 41,
    PlayerNotFound = 42,
    KingdommapHexNotAttackable = 43,
    KingdommapNoCardOnHex = 44,
    FeatureDisabled = 45,
    AuthFailed = 46,
}

/// <summary>An error of the game service. <see cref="BackendResponse.BaseResponseData.HasErrors"/> tells whether there is one.</summary>
public sealed class ErrorContainer
{
    static readonly Dictionary<string, ErrorCode> ByName =
        Enum.GetValues<ErrorCode>().ToDictionary(code => code.ToString(), StringComparer.OrdinalIgnoreCase);

    /// <summary>"error", or "fatal" when the game can't go on.</summary>
    public string? Level { get; set; }

    /// <summary>For the log, never for the player.</summary>
    public string? Message { get; set; }

    /// <summary>The service writes IN_BATTLE for <see cref="ErrorCode.InBattle"/>.</summary>
    public string? Code
    {
        get;
        set
        {
            field = value;
            ErrorCode = ByName.GetValueOrDefault((value ?? "").Replace("_", ""), ErrorCode.Invalid);
        }
    }

    public ErrorCode ErrorCode { get; set; }
    public string? AccessToken { get; set; }

    /// <summary>False for refusals that are a normal part of the game.</summary>
    public bool Reportable { get; set; }

    public JsonElement? Data { get; set; }

    /// <summary>The milliseconds that the service needed for the request.</summary>
    public int EventDuration { get; set; }

    [Offered] public DateTime ResponseReceivedTime { get; set; }
}
