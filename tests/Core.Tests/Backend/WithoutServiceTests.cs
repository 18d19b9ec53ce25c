/*
 * Checks a BackendManager that is connected in the mode NONE, so without any service. Start
 * creates the player and the manager, the tests call the manager's communicator through Nobody,
 * and End takes the components down again. One test calls the operations by reflection and expects
 * immediate success; the other checks that the answers are empty apart from battle seeds and
 * echoed request data.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace Core.Tests.Backend;

public class WithoutServiceTests : CoreTest
{
    static IBackendCommunicator Nobody => BackendManager.Instance!.Communicator!;

    /// <summary>
    /// Mode is static and has to be NONE while the manager is created and connected, which is also
    /// why null will do as the service. It is set back right away so that later tests find
    /// GAMESPARKS.
    /// </summary>
    protected override void Start()
    {
        base.Start();
        PackedAssets.Load();
        GameComponentFactory.Instance.CreateComponent<LocalPlayer>().Profile = new() { PlayerId = "p" };
        BackendManager.Mode = BackendMode.NONE;
        GameComponentFactory.Instance.CreateComponent<BackendManager>().Connect(null!);
        BackendManager.Mode = BackendMode.GAMESPARKS;
    }

    [Fact]
    public void EveryOperationSucceedsAtOnce()
    {
        var asked = 0;
        foreach (var operation in typeof(IBackendCommunicator).GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            // Only methods returning Task<T> pass, since their base type is Task itself.
            if (operation.ReturnType.BaseType != typeof(Task)) continue;
            var arguments = operation.GetParameters().Select(parameter => Something(parameter.ParameterType)).ToArray();
            // The result is checked without awaiting, so an operation that finishes later fails
            // the test even if it would succeed.
            var answer = (Task)operation.Invoke(Nobody, arguments)!;
            Assert.True(answer.IsCompletedSuccessfully, $"{operation.Name}: {answer.Exception?.InnerException}");
            if (((dynamic)answer).Result is BackendResponse response) Assert.False(response.BaseResponse.HasErrors, operation.Name);
            asked++;
        }
        Assert.InRange(asked, 100, 200);
    }

    [Fact]
    public async Task NothingIsMadeUpButTheSeedsOfBattles()
    {
        // In this mode the communicator for the real service must not have been created.
        Assert.Null(GameSparksCommunicator.Instance);
        var (first, second) = (await Nobody.FindOpponent(), await Nobody.FindOpponent());
        Assert.NotEqual(first.Seed, second.Seed);
        Assert.Equal((null, ""), (first.PlayerProfile, first.BattleId));
        // The request id 7 comes back in the answer, so a caller can still match the two.
        var map = await Nobody.GetKingdomMapData(7, 0, 0, 9, 9);
        Assert.Equal((7, false), (map.MapRequestId, map.BaseResponse.HasErrors));
        var forecast = await Nobody.KingdomLocationQuery(1, 0, 0, 1, 1);
        Assert.Equal((0, 0, 0), (forecast.TravelTime, forecast.HealthReduction, forecast.PotentialMedals));
        Assert.Empty((await Nobody.DeviceAuthenticate([], [])).UserId);
    }

    /// <summary>
    /// The manager goes before the player, the reverse of Start, and base.End comes last.
    /// </summary>
    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BackendManager>();
        GameComponentFactory.Instance.DestroyComponent<LocalPlayer>();
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    /// <summary>
    /// Specific types come first: a string has no parameterless constructor, and the interface
    /// branch needs a generic argument, which IBackendCombatResults lacks.
    /// </summary>
    static object? Something(Type type) =>
        type == typeof(string) ? "{}"
        : type == typeof(JsonObject) ? new JsonObject()
        : type == typeof(IBackendCombatResults) ? Activator.CreateInstance<House.FoughtBattle>()
        : type.IsValueType ? Activator.CreateInstance(type)
        : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0)
        : type.IsInterface ? Array.CreateInstance(type.GetGenericArguments()[0], 0)
        : Activator.CreateInstance(type);
}
