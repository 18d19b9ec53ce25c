using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>Somebody's fortress that can be raided.</summary>
public sealed class FortressQuery : AttackQuery
{
    /// <summary>What is known of the fortress that was shown last, so that it can be one of those to step through.</summary>
    public SearchForKingdomOpponentResult? ActiveKingdomOpponentResult { get; private set; }

    /// <param name="found">Given if the player has searched for opponents; then nothing needs to be asked.</param>
    public void InitFortress(
        Building fortress, Int2 hex, List<KingdomRaidParty>? inboundRaids, bool attacking, bool isLandOpen,
        SearchForKingdomOpponentResult? found)
    {
        ActiveKingdomOpponentResult = found;
        Begin(hex, fortress.Lvl, inboundRaids, attacking, isLandOpen);
        OwnerLevel = fortress.Lvl;
        if (Player.CompareGuilds(fortress.GldHash)) Forbid(AttackButtonState.SameGuild);
        if (fortress.GetBuildingShielded() > TimeSpan.Zero) Forbid(AttackButtonState.TargetShielded);
        panels.Health.Show((int)(fortress.FortHlth ?? 0), fortress.FortLvl);
        if (found is not null)
        {
            Show(found);
            return;
        }
        Ask(hex, answer => OnAnswer(answer, hex));
        SearchForOthers();
    }

    /// <summary>The player can step on to them from here.</summary>
    static async void SearchForOthers()
    {
        KingdomSearchingForOpponentsStart.SendMessage();
        await KingdomOpponentCache.Instance!.SearchForOpponents();
        KingdomSearchingForOpponentsEnd.SendMessage();
    }

    void Show(SearchForKingdomOpponentResult found) => ShowOwner(new()
    {
        PlayerProfile = found.DefenderProfile,
        TravelTime = found.TravelTime,
        HealthReduction = found.HealthReduction,
        PotentialVictoryPoints = found.VictoryPoints,
        PotentialFortressDamage = found.FortressDamage,
        PotentialMedals = found.Medals,
    });

    /// <summary>Without an owner the fortress is no longer there.</summary>
    void OnAnswer(KingdomLocationQueryResponse answer, Int2 hex)
    {
        if (answer.PlayerProfile is null)
        {
            Menu.Close<KingdomObjectQuery>();
            RequestMapData.SendMessage(hex.x, hex.y, hex.x, hex.y);
            return;
        }
        ActiveKingdomOpponentResult = new(answer) { VictoryPoints = answer.PotentialVictoryPoints };
        ShowOwner(answer);
    }

    void ShowOwner(KingdomLocationQueryResponse forecast)
    {
        var owner = forecast.PlayerProfile!;
        if (Player.CompareGuilds(owner)) Forbid(AttackButtonState.SameGuild);
        panels.Header.ShowGuild(owner.Guild);
        if (owner.KingdomMap?.FortressInfo is { } walls) panels.Health.Show(walls.FortressHealth, walls.FortressLevel);
        panels.Loot.InitFortress(owner);
        panels.Towers.SetDamage(forecast.HealthReduction);
        ShowForecast(forecast);
    }
}
