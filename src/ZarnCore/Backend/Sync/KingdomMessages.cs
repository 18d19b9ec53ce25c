using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>The player's fortress on the map, or the health of his heroes, has changed.</summary>
public sealed class KingdomMapSync(FortressInfo before, FortressInfo after) : GameEvent
{
    public bool FortressPositionChanged => before.Position != after.Position;
    public int OldX { get; } = before.X;
    public int OldY { get; } = before.Y;
    public int NewX { get; } = after.X;
    public int NewY { get; } = after.Y;
}

/// <summary>A party on the map has changed, either the player's or another one.</summary>
public sealed class KingdomMapRaidSync(KingdomRaidParty raidParty) : GameEvent
{
    public KingdomRaidParty RaidParty => raidParty;
}

/// <summary>The player has lost his place on the map.</summary>
public sealed class KingdomMapKick : GameEvent;

/// <summary>Something happened on the map.</summary>
public sealed class KingdomLogUpdated(KingdomEventTicker kingdomEvent) : GameEvent
{
    public KingdomEventTicker KingdomEvent => kingdomEvent;
}

/// <summary>Handles messages of the service about the kingdom map.</summary>
static class KingdomMessages
{
    static PlayerProfile? Profile => LocalPlayer.Instance?.Profile;

    public static void HandleKingdomMapSync(JsonElement data)
    {
        if (Profile?.KingdomMap is not { } kingdom || data.Member("fortressInfo") is not { } sent) return;
        var fortress = ModelJson.Read<FortressInfo>(sent);
        var before = kingdom.FortressInfo ?? fortress;
        kingdom.FortressInfo = fortress;
        kingdom.CardHealth = [.. (data.Member("cardHealth")?.EnumerateArray() ?? default).Select(ModelJson.Read<CardHealth>)];
        EventManager.Instance.SendEvent<KingdomMapSync>(new(before, fortress));
    }

    public static void HandleKingdomMapRaidPartySync(JsonElement data)
    {
        if (data.Member("raidParty") is not { } sent) return;
        var party = ModelJson.Read<KingdomRaidParty>(sent);
        if (Profile is { PlayerId: { } id } profile && id == party.Origin?.AttackerId) profile.UpdateKingdomRaidParty(party);
        EventManager.Instance.SendEvent<KingdomMapRaidSync>(new(party));
    }

    /// <summary>During the event, the profile still contains the old place.</summary>
    public static void HandleKingdomMapLeave()
    {
        EventManager.Instance.SendEvent<KingdomMapKick>(new());
        if (Profile?.KingdomMap is { } kingdom) (kingdom.FortressInfo, kingdom.RaidParties, kingdom.CardHealth) = (null, null, null);
    }

    public static void HandleKingdomMapTicker(JsonElement data)
    {
        if (!Enum.TryParse<KingdomEventType>(data.Member("eventType")?.GetString(), out var kind) || data.Member("data") is not { } sent)
            return;
        var ticker = ModelJson.Read<KingdomEventTicker>(sent);
        ticker.EventType = kind;
        ticker.CreatedTs = data.Member("createdTs")?.GetInt64();
        EventManager.Instance.SendEvent<KingdomLogUpdated>(new(ticker));
    }
}
