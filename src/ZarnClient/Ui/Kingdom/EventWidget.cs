using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>
/// The button of a contest on the kingdom map. It shows how long the contest still runs or when it begins, or that the player can collect
/// his prize. At other times the button is hidden, so this component has to be somewhere else.
/// </summary>
public abstract class EventWidget : Component
{
    const float SecondsBetweenLooks = 1;

    /// <summary>The contest is announced a day before it begins.</summary>
    static readonly TimeSpan Announcement = TimeSpan.FromDays(1);

    public required FluidButton button;
    public required EventTimerView timer;
    public required SceneObject prize;

    double nextLook;

    protected static PlayerProfile Player => LocalPlayer.LocalProfile;

    protected abstract EventType Kind { get; }
    protected abstract bool IsUnlocked { get; }

    protected abstract void OnClick();

    protected override void OnWake() => button.Clicked.Add(OnClick);

    protected override void OnEnable() => nextLook = 0;

    protected override void OnUpdate()
    {
        if (GameTime.Now < nextLook || SeasonDataComponent.Instance is not { } seasons) return;
        nextLook = GameTime.Now + SecondsBetweenLooks;
        seasons.Renew();
        var hasPrize = Player.GetBossVault(Kind) is not null;
        var left = TimeSpan.Zero;
        if (IsUnlocked)
        {
            var current = seasons.GetSeasonFromPlacement(SeasonPlacement.Current, Kind, requestIfMissing: true);
            var next = current is null ? seasons.GetSeasonFromPlacement(SeasonPlacement.Next, Kind, requestIfMissing: true) : null;
            left = current is not null ? SeasonDataComponent.TimeToSeasonEnd(current) : SeasonDataComponent.GetTimeToSeasonStart(next);
            if (current is null && left > Announcement) left = TimeSpan.Zero;
        }
        button.SceneObject.SetActive(hasPrize || left > TimeSpan.Zero);
        prize.SetActive(hasPrize);
        timer.SceneObject.SetActive(!hasPrize);
        timer.SetTimer(left);
        Show();
    }

    /// <summary>Shows what else there is to tell, every second.</summary>
    protected virtual void Show() { }
}

/// <summary>The way to the games.</summary>
public sealed class KingdomGamesWidget : EventWidget
{
    protected override EventType Kind => EventType.KingdomGames;
    protected override bool IsUnlocked => Player.WorldGamesUnlocked;

    protected override void OnClick()
    {
        if (Player.GetBossVault(Kind) is { } vault) SeasonsHUDWidget.OpenSeasonVault(vault);
        else GameMenuEventShowKingdomMapLeaderboardScreen.SendMessage(true);
    }
}

/// <summary>The way to a gatekeeper, with the health that the player's guild has left him.</summary>
public sealed class BossWidget : EventWidget
{
    public required EventType bossType;
    public required FluidImage health;
    public required SceneObject healthBar;

    protected override EventType Kind => bossType;
    protected override bool IsUnlocked => bossType == EventType.GateKeeper2 ? Player.Gatekeeper2Unlocked : Player.GatekeeperUnlocked;

    protected override void Show()
    {
        var (info, isAwake) = (
            GateKeeperEventInfo.GetEventInfo(bossType),
            SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, bossType) is not null);
        healthBar.SetActive(isAwake && Player.Guild is not null && Player.GetBossVault(Kind) is null);
        health.FillAmount = 1 - (float)info.DamageOf(Player.Guild) / info.Rules.Health;
    }

    protected override void OnClick()
    {
        if (Player.GetBossVault(Kind) is { } vault)
        {
            SeasonsHUDWidget.OpenSeasonVault(vault);
            return;
        }
        BossQuery.OpenNearest(bossType == EventType.GateKeeper2 ? OutpostEncounter.gateKeeper2 : OutpostEncounter.gateKeeper);
    }
}
