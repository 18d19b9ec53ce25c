/*
 * Draws the label over one of the player's buildings that gathers a currency, and empties it on
 * request. SetHarvesterData has to come first, since the amounts are worked out from its record;
 * OnUpdate then renews count, timer and edge. Harvest weighs what waits against the room in the
 * stores and leaves the request to BringIn, which announces a success. A profile update swaps in
 * the newer record of the same hex.
 */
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
    /// <summary>
    /// Set from the request to its answer, so that Harvest refuses a second one in between. If
    /// SetHarvesterData clears it meanwhile, BringIn finds it unset and announces nothing.
    /// </summary>
    bool harvestInFlight;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <summary>
    /// Worked out anew at each access, so methods that compare several values take one copy first.
    /// It must not be read before harvester is set.
    /// </summary>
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
        if (harvestInFlight || harvester is null) return false;
        var now = Now;
        if (now.CurrentCount <= 0) return false;
        // With a capacity of 1000, 900 in store and 250 waiting, the room is 100, and 100 is what
        // BringIn is told. At or above capacity only the toast appears.
        var room = CoreUtilities.CalculateFortressCapacity(Player, now.Currency) - Player.GetCurrencyAmount(now.Currency);
        if (room <= 0)
        {
            GameMenu.Instance!.QueueToast(DisplayHarvester.FullToastOf(now.Currency), false);
            return false;
        }
        BringIn(harvester.CardId, now.Currency, Math.Min(room, now.CurrentCount));
        return true;
    }

    async void BringIn(int card, CurrencyType currency, int amount)
    {
        harvestInFlight = true;
        // The request names card and hex but no amount; the amount given to this method goes only
        // into the telemetry.
        var answer = await House.WhileHandsAreTied(service => service.CollectFromKingdomMapHarvester(card, GridPos.x, GridPos.y));
        var isAwaited = harvestInFlight;
        harvestInFlight = false;
        // House.Agrees stands first so that it gets to see the answer even if the label is gone by
        // now.
        if (!House.Agrees(answer, Errors) || !isAwaited || !IsRunning || Owner is null) return;
        TelemetryKingdomMineCollected.SendMessage(card, currency, amount);
        KingdomsHarvestComplete.SendMessage(Owner.Position, currency);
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
        // it is shown until the first one is there
        var secondsForOne = (int)MathF.Ceiling(now.Rate / now.Amount);
        // A Rate of 3600 with an Amount of 60 makes 60 seconds for one.
        timerText.Text = Utility.FormatTimerText(CoreUtilities.GetTimeUntilNextKingdomHarvest(secondsForOne, now.RunningTime), true);
    }

    /// <summary>Every answer of the service brings new records.</summary>
    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        var fortress = update.Current.KingdomMap?.FortressInfo;
        // If the hex has no harvester in the new profile, the old record stays.
        if (fortress?.CardAt(GridPos) is { Harvester: { } record }) harvester = record;
    }
}
