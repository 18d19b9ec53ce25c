/*
 * Keeps the sign of one harvester up to date and collects from it. SetData supplies the record,
 * its room and the rules, and OnUpdate then derives the amount from the running time in each
 * frame. A press on the button, or a RoomTapped message for a room of the same type, leads to
 * Harvest, which either queues a toast or asks the service through the static Collect. Once the
 * service agrees, a callback sends the messages for the effect and the telemetry. OnProfileUpdated
 * passes the new record to SetData again.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>Shows in a harvester's room how much can be collected. A press on it or on any room of the same type collects it.</summary>
public sealed class DisplayHarvester : Component
{
    static readonly Dictionary<ErrorCode, string> Errors = new() { [ErrorCode.InBattle] = "$ERROR_MSG_IN_BATTLE_COLLECT_FROM_HARVESTER" };

    static readonly Dictionary<CurrencyType, (string Icon, string FullToast)> Currencies = new()
    {
        [CurrencyType.Gold] = ("gold", "$HARVESTER_FULL_HARVEST_GOLD"),
        [CurrencyType.Crystals] = ("crystals", "$HARVESTER_FULL_HARVEST_CRYSTALS"),
        [CurrencyType.Stone] = ("stone", "$HARVESTER_FULL_HARVEST_STONE"),
        [CurrencyType.PEP] = ("spirit", "$HARVESTER_FULL_HARVEST_PEP"),
    };

    public required FluidButton button;
    public required FluidText text;
    public required FluidImage icon;

    /// <summary>The edge that is shown when the harvester is full and has stopped.</summary>
    public required SceneObject fullEdge;

    /// <summary>Plays "Add".</summary>
    public required Animator animator;

    public Color fullColor = "#FFB454", textColor = Ui.Cream;

    Harvester? harvester;
    IRoom? room;
    HarvesterRow? rules;
    int previousAmount;

    /// <summary>The type of rooms that the player looks for. Their signs hang there although there is nothing to collect yet.</summary>
    public static int? Sought { get; set; }

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    CurrencyType Currency => rules!.Currency;
    /// <summary>
    /// Needs harvester and rules to be set. It is computed at each read and grows with time, so
    /// code that must agree with itself reads it once.
    /// </summary>
    int Amount => CoreUtilities.GetCurrencyCountInHarvester(harvester!, rules!, CoreUtilities.HarvesterRunningTime(harvester!));

    /// <summary>All rooms of the same type share one record.</summary>
    public void SetData(Harvester? record, IRoom? home)
    {
        (harvester, room, rules) = (record, home, record is null ? null : CoreUtilities.HarvesterRules(Profile, record.RoomId));
        // The indexer throws for a currency that isn't in the table, whereas IconOf returns null
        // for one.
        if (rules is not null) icon.Sprite = Sprites.Find("icons/" + Currencies[Currency].Icon);
    }

    public void Harvest()
    {
        if (harvester is null || rules is null) return;
        var (amount, currency) = (Amount, Currency);
        // This test comes before the one on the amount, so a player whose store is full reads
        // about that even when the harvester is empty.
        if (!Profile.CheckIsUnderCapacity(currency)) GameMenu.Instance!.QueueToast(Currencies[currency].FullToast, false);
        else if (amount < 1)
        {
            var next = CoreUtilities.GetTimeUntilNextHarvest(rules, CoreUtilities.HarvesterRunningTime(harvester));
            GameMenu.Instance!.QueueToast(
                StringTableComponent.Instance!.LocalizeFormat("$HARVESTER_EMPTY_TIME_TO_HARVEST", Utility.FormatTimerText(next, true)),
                false);
        }
        else Collect(harvester.RoomId, currency, amount);
    }

    protected override void OnEnable()
    {
        // Keeps "Add" from playing in the first frame: a step from 0 to 120 fails the test
        // previousAmount > 0, and a later step from 120 to 121 passes it.
        previousAmount = 0;
        button.Clicked.Add(this, Harvest);
        RoomTapped.AddListener(this, OnRoomTapped);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
    }

    protected override void OnUpdate()
    {
        if (harvester is null || rules is null) return;
        var amount = Amount;
        var isFull = amount == rules.Capacity;
        // The search ends with the first unit to collect. The button stays visible, because the
        // amount alone is enough from then on.
        if (amount > 0 && Sought == harvester.RoomId) Sought = null;
        button.SceneObject.SetActive(amount > 0 || Sought == harvester.RoomId);
        text.Text = amount.ToString("N0", StringTableComponent.CultureInfo);
        // Two cases share this colour: a full harvester, and a player's store that can't take more
        // of the currency. Only the first also shows the edge.
        text.Color = isFull || !Profile.CheckIsUnderCapacity(Currency) ? fullColor : textColor;
        fullEdge.SetActive(isFull);
        if (amount > previousAmount && previousAmount > 0) animator.SetTrigger("Add");
        previousAmount = amount;
    }

    protected override void OnLateUpdate()
    {
        if (room is not null)
        {
            ScreenRects.Cover(
                RectTransform, GridSpaceConvertor.ToWorldSpacePosition(room) with { Z = 0 }, GridSpaceConvertor.ToWorldSpaceScale(room));
        }
    }

    public static Sprite? IconOf(CurrencyType currency) =>
        Currencies.TryGetValue(currency, out var known) ? Sprites.Find("icons/" + known.Icon) : null;

    public static string FullToastOf(CurrencyType currency) => Currencies[currency].FullToast;

    /// <summary>Collects from all harvesters of this type. Shows the reason if the service refuses.</summary>
    public static async void Collect(int roomId, Action collected)
    {
        // The caller gets control back while the service works, and learns of success only through
        // the callback, which isn't called after a refusal.
        if (House.Agrees(await House.WhileHandsAreTied(service => service.CollectFromHarvester(roomId)), Errors)) collected();
    }

    void Collect(int roomId, CurrencyType currency, int amount) => Collect(roomId, () =>
    {
        // The sign may have stopped or lost its record while the service was answering. The amount
        // and currency are still those of the press.
        if (!IsRunning || harvester is null || room is null) return;
        HarvestComplete.SendMessage(GridSpaceConvertor.CentreOf(room), currency);
        TelemetryMineCollected.SendMessage(harvester, currency, amount);
    });

    void OnRoomTapped(IBuildItem item)
    {
        if (item is IRoom && item.TypeId == room?.TypeId) Harvest();
    }

    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        // A record's RoomId holds the type of the room, not a single room. If the new profile has
        // no such record, the old one stays.
        if (room is not null && update.Current.Harvesters.Find(record => record.RoomId == room.TypeId) is { } record)
            SetData(record, room);
    }
}
