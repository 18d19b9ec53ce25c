using TolmCommon.Core;
using ZarnCore.Backend;

namespace Core.Tests.Backend;

public class WithoutServiceTests : CoreTest
{
    [Fact]
    public async Task EverythingIsAnsweredAtOnceAndNothingIsMadeUp()
    {
        BackendManager.Mode = BackendMode.NONE;
        GameComponentFactory.Instance.CreateComponent<BackendManager>().Connect(null!);
        BackendManager.Mode = BackendMode.GAMESPARKS;
        var service = BackendManager.Instance!.Communicator!;
        Assert.Null(GameSparksCommunicator.Instance);

        var (first, second) = (await service.FindOpponent(), await service.FindOpponent());
        Assert.NotEqual(first.Seed, second.Seed);
        Assert.Equal((null, ""), (first.PlayerProfile, first.BattleId));
        var map = await service.GetKingdomMapData(7, 0, 0, 9, 9);
        Assert.Equal((7, false), (map.MapRequestId, map.BaseResponse.HasErrors));
        var forecast = await service.KingdomLocationQuery(1, 0, 0, 1, 1);
        Assert.Equal((0, 0, 0), (forecast.TravelTime, forecast.HealthReduction, forecast.PotentialMedals));
        Assert.Empty((await service.DeviceAuthenticate([], [])).UserId);
        GameComponentFactory.Instance.DestroyComponent<BackendManager>();
    }
}
