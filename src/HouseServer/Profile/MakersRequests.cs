using System.Text.Json;
using System.Text.Json.Nodes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What only makers may ask for, to try something out.</summary>
static class MakersRequests
{
    /// <summary>Whoever signs in on this device next begins as a new player.</summary>
    [Answers("ResetPlayer")]
    public static void ResetPlayer(Visit visit, Fields request)
    {
        RequireMakers();
        visit.Players.Leave();
    }

    /// <summary>What the request contains replaces the same parts of the profile.</summary>
    [Answers("AdminUpdatePlayer", ProfileShape.Full)]
    public static void AdminUpdatePlayer(Visit visit, Fields request)
    {
        RequireMakers();
        var (old, changed) = (visit.Profile, JsonNode.Parse(ModelJson.Write(visit.Profile))!.AsObject());
        foreach (var part in request.Members) changed[part.Name] = JsonNode.Parse(part.Value.GetRawText());
        try
        {
            visit.Players.Replace(ModelJson.Read<PlayerProfile>(changed.ToJsonString()));
        }
        catch (JsonException mistake)
        {
            throw Refusal.BadData(mistake.Message);
        }
        foreach (var currency in (CurrencyType[])[CurrencyType.Crowns, .. CoreUtilities.RaidableCurrencies])
        {
            if (visit.Profile.GetCurrencyAmount(currency) - old.GetCurrencyAmount(currency) is not 0 and var gained)
                Audit.Enter(visit.Database, visit.Player.Id, visit.Now, "makers", currency, gained);
        }
    }

    /// <summary>Begins a raid on a certain player.</summary>
    [Answers("LoadFortress")]
    public static void LoadFortress(Visit visit, Fields request)
    {
        RequireMakers();
        var id = request.Text("id");
        var rival = visit.Rivals.Named(id, visit.Now) ?? throw new Refusal("PLAYER_NOT_FOUND", $"there is no player {id}");
        FindOpponent.Begin(visit, FindOpponent.Raid, visit.Rivals.Profile(rival, visit.Now));
    }

    static void RequireMakers()
    {
        if (!BuildConfigurator.OverridesEnabled) throw new Refusal("PERMISSION_DENIED", "this build is for players");
    }
}
