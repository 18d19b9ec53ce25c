/*
 * Lets tests drive the client against a HouseService that keeps its data in the test's own folder.
 * Open creates the service, SignIn gives both sides a profile, and Ask runs frames until a request
 * is answered. Restart ends the session but leaves the stored data, so a test must sign in again
 * before it uses a profile.
 */
using System.Text.Json.Nodes;
using Core.Tests.Backend;
using HouseServer;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

/// <summary>Connects the real client with the real service.</summary>
public abstract class HouseTest : BackendTest
{
    HouseService service = null!;

    protected HouseServer.House House => service.House;

    /// <summary>
    /// Folder and seed are the same at each opening, so a restarted service finds its earlier data
    /// and the same world.
    /// </summary>
    protected override IGameService Open() => service = new(Path.Combine(DataFolder, "house"), worldSeed: 7);

    protected void SignIn(string device = "test")
    {
        var answer = Ask(Backend.DeviceAuthenticate(new JsonObject { ["deviceId"] = device, ["utcOffset"] = 1 }, []));
        Assert.False(answer.BaseResponse.HasErrors);
        Assert.Equal(LocalPlayer.LocalProfile.PlayerId, answer.UserId);
    }

    /// <summary>Runs frames until the answer has arrived.</summary>
    protected static T Ask<T>(Task<T> asked)
    {
        // Frames run here because the answer arrives through them; merely waiting for the task
        // would block. After 100 frames without an answer the test fails instead of hanging.
        for (var frame = 0; !asked.IsCompleted; frame++)
        {
            Assert.True(frame < 100, "no answer");
            Frames();
        }
        // Rethrows a failed request's own exception, not one wrapped in an AggregateException.
        return asked.GetAwaiter().GetResult();
    }

    /// <summary>The client's profile must equal that of the service.</summary>
    protected void AssertInStep()
    {
        // Both profiles are copied through JSON, so that the adjustments below don't touch the
        // live ones.
        var client = ModelJson.Read<PlayerProfile>(ModelJson.Write(LocalPlayer.LocalProfile));
        var house = ModelJson.Read<PlayerProfile>(ModelJson.Write(House.Profile!));
        client.FixupRaidPartyCards();
        house.FixupRaidPartyCards();
        // The clock differs between the two sides and is no sign of disagreement.
        client.ServerTime = house.ServerTime;
        Assert.Equal(ModelJson.Write(house), ModelJson.Write(client));
    }

    /// <summary>Each recording comes to the end that the log tells of.</summary>
    protected void AssertReplaysAgree(IEnumerable<BattleSummary> battles) => Assert.All(battles, told =>
    {
        var seen = Watch(Ask(Backend.LoadBattle(told.Id)));
        Assert.Equal(
            (told.AttackerStars, told.DefenderStars, told.TurnCount, told.CompleteCondition),
            (seen.AttackerStars, seen.DefenderStars, seen.TurnCount, seen.CompleteCondition));
        Assert.Equal(told.HeroesKilled, seen.HeroesKilled);
    });

    static CombatResults Watch(BackendResponse.LoadBattleResponse stored)
    {
        // The same seed, decks and recorded moves must lead to the same result; fortress battles
        // also need their attack type.
        var battle = HeadlessBattle.Replay(
            Convert.FromBase64String(stored.Replay!.Data!), stored.Defender!, stored.Attacker!, stored.Battle!.Seed,
            stored.Battle.BattleType == BattleType.Fortress ? new() { AttackType = KingdomBattleInfo.KingdomAttackType.Fortress } : null);
        battle.FightToTheEnd();
        return battle.Results;
    }

    protected void Restart()
    {
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        EventManager.Instance.SendEvent(new GameSparksCommunicatorConnectionOpenRequest());
        LocalPlayer.Instance!.Profile = null;
    }

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<RecentActivityComponent>();
        base.End();
    }
}
