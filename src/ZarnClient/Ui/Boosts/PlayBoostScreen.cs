using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Sells boosts and lets the player choose those for the next raid.</summary>
public sealed class PlayBoostScreen : FluidLayout
{
    const int BottlesInView = 3;

    public required FluidButton backButton;
    public required CurrencyResourcesDisplay purse;
    public required PlayBoostSlotGroup activeSlots;
    public required FluidViewPool<PlayBoostDetailsView> library;
    public required FluidScrollRect libraryContainer;
    public required SceneObject lockView, clock;
    public required FluidText lockText;

    /// <summary>The width of three bottles.</summary>
    public required float shelfWidth;

    /// <summary>Only one boost is free.</summary>
    public bool HasTakenGift { get; private set; }

    Countdown countdown = null!;
    List<PlayBoostSlot?> slots = [];
    int selected;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    public static int[] GetBoostUnlockLevels() => Tuning.Game.PlayBoostUnlockLevels;
    public static bool CheckIsSlotLocked(int slot) => GetBoostUnlockLevels().ElementAtOrDefault(slot) is var level && Player.Level < level;

    /// <summary>During a lesson the first boost costs nothing.</summary>
    public static bool IsTutorialActive =>
        FTUEComponent.Instance is { HasActiveTutorial: true } && !Player.CompletedTutorials.Contains(PlayBoostInfo.Lesson);

    /// <summary>Whether the player has a boost that isn't in any slot.</summary>
    public static bool HasBoostToPack => Player.PlayBoostInfo.Inventory.Any(owned =>
        owned.Value > 0 && int.TryParse(owned.Key, out var boost) && Player.PlayBoostInfo.GetSlot(boost) is null);

    /// <summary>The first open slot without a boost, or -1.</summary>
    public static int EmptySlot =>
        Enumerable.Range(0, GetBoostUnlockLevels().Length).Cast<int?>().FirstOrDefault(slot => IsSlotEmpty(slot!.Value)) ?? -1;

    /// <summary>A slot whose boost has been used up is empty too.</summary>
    public static bool IsSlotEmpty(int slot) =>
        !CheckIsSlotLocked(slot)
        && (Player.PlayBoostInfo.Slots.ElementAtOrDefault(slot) is not { } boost || Player.PlayBoostInfo.CountOf(boost.BoostId) == 0);

    /// <summary>Opens the screen with this slot selected.</summary>
    /// <param name="until">When the battle begins for which the player chooses, by the game's time.</param>
    public static void LoadScreen(int slot, double until = double.PositiveInfinity)
    {
        var screen = Menu.Open<PlayBoostScreen>();
        screen.countdown.End = until;
        screen.clock.SetActive(!double.IsInfinity(until));
        screen.SelectActiveSlot(CheckIsSlotLocked(slot) ? 0 : slot);
    }

    /// <summary>Puts the boost into the selected slot. If it was in another slot, that one becomes empty.</summary>
    public async void Pack(int boostId)
    {
        var (before, bottle) = (slots.FindIndex(slot => slot?.BoostId == boostId), new PlayBoostSlot { BoostId = boostId });
        bottle.Init(Player);
        TelemetryPlayBoostSwapped.SendMessage(
            DefendingPlayer.Instance is null ? "BattleEdit" : "PreAttack", NameOf(slots[selected]), NameOf(bottle), selected);
        if (before >= 0) slots[before] = null;
        slots[selected] = bottle;
        Refresh();
        var answer = await House.WhileHandsAreTied(service => service.UpdatePlayBoostSlots(slots, DefendingPlayer.Instance?.BattleId));
        if (!answer.BaseResponse.HasErrors) Player.PlayBoostInfo.Slots = [.. slots];
        else
        {
            ReadSlots();
            Refresh();
        }
    }

    public void TakeGift()
    {
        HasTakenGift = true;
        Refresh();
    }

    /// <summary>Whoever buys a boost for an empty slot wants to take it along.</summary>
    public void PackIfEmpty(int boostId)
    {
        if (slots[selected] is null && !slots.Exists(slot => slot?.BoostId == boostId)) Pack(boostId);
    }

    static string NameOf(PlayBoostSlot? slot) => slot is null ? "EmptySlot" : Tables.Boosts.Find(slot.BoostId)?.Name ?? "";

    protected override void InitViews()
    {
        countdown = new(clock.Text);
        backButton.Clicked.Add(Close);
        activeSlots.Pressed = SelectActiveSlot;
    }

    protected override void OnPush()
    {
        ReadSlots();
        selected = 0;
    }

    protected override void OnShowBegin()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Refresh);
        purse.TurnOffAllCurrencyDisplay();
        foreach (var boost in Tables.Boosts.Rows) purse.SetCurrencyVisibility((RewardType)boost.Currency, true);
        purse.SetCurrencyVisibility(RewardType.Crowns, true);
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (countdown.Step()) Close();
    }

    public void SelectActiveSlot(int slot)
    {
        selected = slot;
        Refresh();
    }

    void ReadSlots() =>
        slots = [.. Enumerable.Range(0, GetBoostUnlockLevels().Length).Select(i => Player.PlayBoostInfo.Slots.ElementAtOrDefault(i))];

    void Refresh()
    {
        activeSlots.Show(slots);
        for (var i = 0; i < activeSlots.slotViews.Length; i++)
        {
            activeSlots.slotViews[i].SetIsSelected(i == selected);
            // nothing waits for a slot that has just been filled
            if (slots.ElementAtOrDefault(i) is { } boost && Player.PlayBoostInfo.CountOf(boost.BoostId) > 0)
                CTAComponent.Instance?.Clear(new(CTACategory.PlayBoostSlotGroup), 1 << i);
        }
        var isLocked = CheckIsSlotLocked(selected);
        lockView.SetActive(isLocked);
        libraryContainer.SceneObject.SetActive(!isLocked);
        if (isLocked)
            lockText.Text = StringTableComponent.Instance!.LocalizeFormat("$PLAYBOOST_LOCKED_SLOT", GetBoostUnlockLevels()[selected]);
        var boosts = Tables.Boosts.Rows;
        while (library.NumAllocated > boosts.Length) library.Release(library.Allocated[^1]);
        while (library.NumAllocated < boosts.Length) library.Acquire(libraryContainer.Content!);
        // half a bottle at the edge shows that there are more
        libraryContainer.RectTransform.SetSize(0, shelfWidth * (boosts.Length > BottlesInView ? 1 + 0.5f / BottlesInView : 1));
        foreach (var (bottle, boost) in library.Allocated.Zip(boosts))
            bottle.ShowBoostDetails(this, boost, isPacked: slots.ElementAtOrDefault(selected)?.BoostId == boost.Id);
    }
}

/// <summary>A boost that can be chosen: its effect, how many the player has, and the price of another one.</summary>
public sealed class PlayBoostDetailsView : Component
{
    /// <summary>The number of the crystal icon in texts.</summary>
    const int CrystalsIcon = 25;

    public required FluidImage icon;
    public required FluidText nameText, descriptionText, heldText;
    public required UpgradeButton buyButton;
    public required FluidButton equipButton, freeButton;

    /// <summary>Shown if the boost is already in the selected slot.</summary>
    public required SceneObject packedMark;

    /// <summary>Turns the page: the picture and the effect, or the values.</summary>
    public required FluidButton infoButton;
    public required SceneObject front, values;

    public required StatList stats;
    public required FluidText limitText;

    PlayBoostScreen? screen;
    BoostRow boost = null!;

    public void ShowBoostDetails(PlayBoostScreen owner, BoostRow shown, bool isPacked)
    {
        (screen, boost) = (owner, shown);
        // lessons find the buttons of a bottle by its place
        foreach (var (button, name) in (ReadOnlySpan<(FluidButton, string)>)
            [(buyButton, "buy"), (freeButton, "free"), (equipButton, "pack"), (infoButton, "values")])
        {
            button.SceneObject.Name = $"{name}-{boost.Index + 1}";
        }
        var player = LocalPlayer.LocalProfile;
        var currency = (RewardType)boost.Currency;
        var held = player.PlayBoostInfo.CountOf(boost.Id);
        icon.Sprite = Sprites.Find("icons/" + boost.Icon);
        nameText.Text = boost.Name;
        descriptionText.Text = CardLooks.DescriptionOf(boost.CardId);
        var slot = new PlayBoostSlot { BoostId = boost.Id };
        slot.Init(player);
        stats.SetStats(slot.Card!, showUpgrade: false);
        limitText.Text = StringTableComponent.Instance!.LocalizeFormat("$PLAYBOOST_LIMIT", Tuning.Game.PlayBoostsPerBattle);
        heldText.Text = StringTableComponent.Instance!.LocalizeFormat("x{0:n0}", held);
        buyButton.Title = "$PLAYBOOST_BUY";
        buyButton.SpriteNumber = currency == RewardType.Crystals ? CrystalsIcon : SpriteAtlasHelper.GetInlineIconSpriteId(currency);
        buyButton.SetData(boost.Price, player.GetCurrencyAmount(boost.Currency) >= boost.Price, currency);
        freeButton.SceneObject.SetActive(PlayBoostScreen.IsTutorialActive && !owner.HasTakenGift);
        buyButton.SceneObject.SetActive(!freeButton.SceneObject.ActiveSelf);
        packedMark.SetActive(isPacked);
        equipButton.SceneObject.SetActive(!isPacked);
        equipButton.SetInteractable(held > 0, "$PLAYBOOST_EQUIP_TIP");
    }

    protected override void OnWake()
    {
        equipButton.Clicked.Add(() => screen!.Pack(boost.Id));
        buyButton.Clicked.Add(() => Buy(boost.Price));
        freeButton.Clicked.Add(TakeGift);
        infoButton.TakesDoubleClickAsOne = true;
        infoButton.Clicked.Add(TurnPage);
    }

    void TurnPage()
    {
        front.SetActive(!front.ActiveSelf);
        values.SetActive(!front.ActiveSelf);
    }

    void TakeGift()
    {
        // whoever left the game before the lesson had ended still has his gift
        if (LocalPlayer.LocalProfile.PlayBoostInfo.CountOf(boost.Id) == 0) Buy(0);
        else
        {
            screen!.TakeGift();
            screen.PackIfEmpty(boost.Id);
        }
    }

    async void Buy(int price)
    {
        var (id, currency) = (boost.Id, (RewardType)boost.Currency);
        var costs = price == 0 ? [] : LocalPlayer.LocalProfile.CalculateExpectedCosts(currency, price);
        var answer = await House.WhileHandsAreTied(service => service.BuyPlayBoost(id, costs, DefendingPlayer.Instance?.BattleId));
        if (answer.BaseResponse.HasErrors) return;
        TelemetryPlayBoostPurchased.SendMessage(new() { BoostId = id }, currency, price);
        if (price == 0) screen!.TakeGift();
        screen!.PackIfEmpty(id);
    }
}
