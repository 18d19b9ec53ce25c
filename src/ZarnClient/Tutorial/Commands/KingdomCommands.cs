using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Spares the player the wait for his first party. It waits until one is on its way.</summary>
public sealed class FTUECommandRaidPartySpeedUp : FTUELastingCommand
{
    public override void Run() => StartUpdating();

    protected override void Update()
    {
        if (LocalPlayer.LocalProfile.MostRecentKingdomRaidPartyInState(RaidPartyStatus.attacking) is not { } party) return;
        Listening.End(this);
        SpeedUp(party);
    }

    async void SpeedUp(KingdomRaidParty party)
    {
        var answer = await House.Service.SpeedUpRaidParty(party);
        var home = LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position;
        if (!answer.BaseResponse.HasErrors)
            KingdomSpeedUpRaidParty.SendMessage(
                HexGrid.Distance(home, new(party.Destination!.X, party.Destination.Y)), (int)party.TravelTime, 0);
        Complete();
    }
}

/// <summary>Opens the window of the party that waits for the player's word to attack.</summary>
public sealed class FTUECommandShowWaitingRaidParty : FTUEImmediateCommand
{
    protected override void Do()
    {
        if (LocalPlayer.LocalProfile.MostRecentKingdomRaidPartyInState(RaidPartyStatus.sieging) is { } party)
            Menu.Open<KingdomObjectQuery>().SetPlayerProfileParty(party);
    }
}

/// <summary>Leads the view back to the player's fortress on the kingdom map, however far away he has been looking.</summary>
public sealed class FTUECommandLookAtOwnKingdomFort : FTUEImmediateCommand
{
    protected override void Do() => CenterOnFortressEvent.SendMessage();
}

/// <summary>Waits until the kingdom map shows the player's fortress.</summary>
public sealed class FTUECommandWaitForActiveKingdomFort : FTUELastingCommand
{
    public override void Run() => StartUpdating();

    protected override void Update()
    {
        if (LocalPlayer.LocalProfile.KingdomMap?.FortressInfo is { } fortress
            && KingdomMapHelper.MapDataHandler?.GetHexData(fortress.Position) is not null) Finish();
    }
}
