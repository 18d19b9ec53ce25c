using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>How much waits in one of the player's buildings on the kingdom map, or how long until there is anything.</summary>
public sealed class HarvesterInfo : MapLabel
{
    static readonly Dictionary<ErrorCode, string> Errors = new() { [ErrorCode.InBattle] = "$ERROR_MSG_IN_BATTLE_COLLECT_FROM_HARVESTER" };

    public required SceneObject countContainer, timerContainer, fullEdge;
    public required FluidText countText, timerText;
    public required FluidImage icon;
    public Color fullColor = "#FFB454", textColor = Ui.Cream;

    KingdomHarvester? harvester;
    bool harvestInFlight;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    KingdomHarvesterInfo Now => CoreUtilities.GetKingdomHarvesterInfo(Player, harvester!);

    public void SetHarvesterData(KingdomHarvester record)
    {
        (harvester, harvestInFlight) = (record, false);
        icon.Sprite = DisplayHarvester.IconOf(Now.Currency);
        OnUpdate();
    }

    /// <summary>Brings in what fits into the player's stores.</summary>
    /// <returns>Whether there was anything to bring in.</returns>
    public bool Harvest()
    {
        if (harvestInFlight || harvester is null || BackendManager.Instance?.Communicator is not { } backend) return false;
        var (now, card) = (Now, harvester.CardId);
        if (now.CurrentCount <= 0) return false;
        var room = CoreUtilities.CalculateFortressCapacity(Player, now.Currency) - Player.GetCurrencyAmount(now.Currency);
        if (room <= 0)
        {
            GameMenu.Instance!.QueueToast(DisplayHarvester.FullToastOf(now.Currency), false);
            return false;
        }
        harvestInFlight = true;
        BlockInputCountIncWithMessage.SendMessage("$DLG_WAIT_MSG_SERVER_CALL", InputBlocker.DefaultMessageDelay);
        backend.CollectFromKingdomMapHarvester(card, GridPos.x, GridPos.y, answer =>
        {
            BlockInputCountDecWithMessage.SendMessage();
            var isAwaited = harvestInFlight;
            harvestInFlight = false;
            if (answer.BaseResponse is { HasErrors: true, ErrorContainer.ErrorCode: var code } state)
                state.ErrorsHandled = BackendManager.Instance.ErrorHandler?.TryShowError(code, Errors, null) == true;
            else if (isAwaited && IsRunning && Owner is not null)
            {
                TelemetryKingdomMineCollected.SendMessage(card, now.Currency, Math.Min(room, now.CurrentCount));
                KingdomsHarvestComplete.SendMessage(Owner.Position, now.Currency);
            }
        });
        return true;
    }

    protected override void OnEnable() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);

    protected override void OnUpdate()
    {
        if (harvester is null) return;
        var now = Now;
        var isFull = now.CurrentCount >= now.Capacity;
        countContainer.SetActive(now.CurrentCount > 0);
        timerContainer.SetActive(now.CurrentCount <= 0 && now.Rate > 0);
        fullEdge.SetActive(isFull);
        countText.Text = now.CurrentCount.ToString("N0", StringTableComponent.CultureInfo);
        countText.Color = isFull ? fullColor : textColor;
        timerText.Text = Utility.FormatTimerText(CoreUtilities.GetTimeUntilNextKingdomHarvest(now.Rate, now.RunningTime), true);
    }

    /// <summary>Every answer of the service brings new records.</summary>
    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        var fortress = update.Current.KingdomMap?.FortressInfo;
        if (fortress?.CardAt(GridPos) is { Harvester: { } record }) harvester = record;
    }
}
