using System.Text.Json.Nodes;
using Core.Tests.Backend;
using HouseServer;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

/// <summary>The real client before the real service.</summary>
public abstract class HouseTest : BackendTest
{
    HouseService service = null!;

    protected HouseServer.House House => service.House;

    protected override IGameService Open() => service = new(Path.Combine(DataFolder, "house"), worldSeed: 7);

    protected void SignIn(string device = "test")
    {
        BackendResponse.AuthResponse? answer = null;
        Backend.DeviceAuthenticate(new JsonObject { ["deviceId"] = device, ["utcOffset"] = 1 }, [], response => answer = response);
        Wait();
        Assert.False(answer!.BaseResponse.HasErrors);
        Assert.Equal(LocalPlayer.LocalProfile.PlayerId, answer.UserId);
    }

    /// <summary>Until every request is answered.</summary>
    protected void Wait()
    {
        do Frames();
        while (Backend.RequestsPending);
    }

    /// <summary>The client knows exactly what the house knows.</summary>
    protected void AssertInStep()
    {
        var client = ModelJson.Read<PlayerProfile>(ModelJson.Write(LocalPlayer.LocalProfile));
        var house = ModelJson.Read<PlayerProfile>(ModelJson.Write(House.Profile!));
        client.FixupRaidPartyCards();
        house.FixupRaidPartyCards();
        client.ServerTime = house.ServerTime;
        Assert.Equal(ModelJson.Write(house), ModelJson.Write(client));
    }

    protected void Restart()
    {
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        EventManager.Instance.SendEvent(new GameSparksCommunicatorConnectionOpenRequest());
        LocalPlayer.Instance!.Profile = null;
    }
}
