using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>
/// The button of a contest on the kingdom map. It shows from which level on the player takes part, how long the contest still runs or when
/// it begins, that it is over, or that he can collect his prize. At other times the button is hidden, so this component has to be somewhere
/// else.
/// </summary>
public abstract class EventWidget : Component
{
    const float SecondsBetweenLooks = 1;

    /// <summary>The contest is announced a day before it begins.</summary>
    static readonly TimeSpan Announcement = TimeSpan.FromDays(1);

    /// <summary>How long one can still look how it went.</summary>
    public static readonly TimeSpan Afterwards = TimeSpan.FromHours(72);

    public required FluidButton button;
    public required EventTimerView timer;

    /// <summary>A prize waits, there is something new, or all is over.</summary>
    public required SceneObject prize, news, over;

    double nextLook;

    protected static PlayerProfile Player => LocalPlayer.LocalProfile;

    protected abstract EventType Kind { get; }
    protected abstract int UnlockLevel { get; }

    /// <summary>Says from which level on the player takes part.</summary>
    protected virtual string LockedText => "$FORTRESS_UNLOCK";

    protected virtual bool HasNews => false;

    protected bool IsLocked => Player.Level < UnlockLevel;

    protected abstract void OnClick();

    protected override void OnWake()
    {
        button.Clicked.Add(OnClick);
        SeasonsUpdated.AddListener(this, () => nextLook = 0);
    }

    protected override void OnEnable() => nextLook = 0;

    protected override void OnUpdate()
    {
        if (GameTime.Now < nextLook || SeasonDataComponent.Instance is not { } seasons) return;
        nextLook = GameTime.Now + SecondsBetweenLooks;
        seasons.Renew();
        var current = Season(SeasonPlacement.Current);
        var left = current is not null
            ? SeasonDataComponent.TimeToSeasonEnd(current)
            : SeasonDataComponent.GetTimeToSeasonStart(Season(SeasonPlacement.Next));
        var runs = current is not null && left > TimeSpan.Zero;
        var isNear = !runs && left > TimeSpan.Zero && left <= Announcement;
        var since = SeasonDataComponent.GetTimeSinceSeasonEnd(Season(SeasonPlacement.Previous));
        var isOver = !runs && !isNear && since > TimeSpan.Zero && since < Afterwards;
        var hasPrize = Player.GetBossVault(Kind) is not null;

        button.SceneObject.SetActive(IsLocked || hasPrize || runs || isNear || isOver);
        button.SetInteractable(!IsLocked || hasPrize, StringTableComponent.Instance!.LocalizeFormat(LockedText, UnlockLevel));
        prize.SetActive(hasPrize);
        news.SetActive(runs && !IsLocked && !hasPrize && HasNews);
        over.SetActive(isOver && !IsLocked && !hasPrize);
        timer.SceneObject.SetActive(!hasPrize && !news.ActiveSelf);
        if (IsLocked) timer.SetUnlockLevel(UnlockLevel);
        else timer.SetTimer(isOver ? TimeSpan.Zero : left, isRunning: runs);
        Show(isOn: !IsLocked && !hasPrize && (runs || isOver));

        Season? Season(SeasonPlacement placement) => seasons.GetSeasonFromPlacement(placement, Kind, requestIfMissing: !IsLocked);
    }

    /// <summary>Shows what else there is to tell, every second.</summary>
    /// <param name="isOn">The contest takes place, or has just done.</param>
    protected virtual void Show(bool isOn) { }
}

/// <summary>The way to the games.</summary>
public sealed class KingdomGamesWidget : EventWidget
{
    protected override EventType Kind => EventType.KingdomGames;
    protected override int UnlockLevel => Tuning.Unlocks.WorldGames;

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

    GateKeeperEventInfo Info => GateKeeperEventInfo.GetEventInfo(bossType);

    protected override EventType Kind => bossType;
    protected override int UnlockLevel => bossType == EventType.GateKeeper2 ? Tuning.Unlocks.GateKeeper2 : Tuning.Unlocks.GateKeeper;
    protected override string LockedText => $"$TEXT_GATEKEEPER{Info.Suffix}_LOCKED_TOOLTIP";

    /// <summary>He has woken since the player last looked, or a vault for the player's damage waits.</summary>
    protected override bool HasNews => Player.Guild is not null
        && (CTAHelperKingdoms.CheckHasUnseenGateKeeperSeason(Kind) || Player.Vaults.Exists(vault => vault.Type == Info.MilestoneVaultType));

    /// <summary>Whoever is too young for him can see him at least.</summary>
    protected override void OnWake()
    {
        base.OnWake();
        FluidButtonToolTipEvent.AddListener(this, (_, _, _, reason) =>
        {
            if (reason == button.ToolTipMsg) BossQuery.LookAtNearest(Kind);
        });
    }

    protected override void Show(bool isOn)
    {
        healthBar.SetActive(isOn && Player.Guild is not null);
        health.FillAmount = Info.HealthLeftBy(Player.Guild);
    }

    protected override void OnClick()
    {
        if (Player.GetBossVault(Kind) is { } vault) SeasonsHUDWidget.OpenSeasonVault(vault);
        else BossQuery.OpenNearest(Kind);
    }
}
