/*
 * Collects the figures for one currency and shows them in a window placed under its entry. SetData
 * comes first: it picks the texts, stores today's raid total and its limit in fields, and adds
 * storage and harvest income; ShowWindow or ToggleWindow then makes the window visible. While it
 * shows, each update calls ShowTimer, which compares the two stored figures and refreshes the
 * countdown. The harvest rate methods are static and read the local player's profile, so they work
 * without a window.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Shows details below a currency: what the player has won of it in raids today and the daily limit, the storage limit, and the income from
/// harvesters.
/// </summary>
public sealed class DailyLimitQueryWidget : SpotlightWindow
{
    const float Gap = 22, Margin = 44;

    /// <summary>
    /// SetData indexes this without a check, so a reward type missing here makes it throw.
    /// </summary>
    static readonly Dictionary<RewardType, (string Name, string Tip)> Words = new()
    {
        [RewardType.Crowns] = ("$VAULT_REWARD_CROWNS", "$DAILYLIMIT_CROWNS"),
        [RewardType.Gold] = ("$VAULT_REWARD_GOLD", "$DAILYLIMIT_GOLD"),
        [RewardType.Crystals] = ("$TEXT_RESOURCE_CRYSTALS", "$DAILYLIMIT_CRYSTAL"),
        [RewardType.Stone] = ("$VAULT_REWARD_STONE", "$DAILYLIMIT_STONES"),
        [RewardType.PEP] = ("$VAULT_REWARD_PEP", "$DAILYLIMIT_PEP"),
    };

    public required FluidButton goToStoreButton;
    public required FluidText currencyTypeText, limitText, timerText, tooltipText, productionText, storageCapacityText;

    /// <summary>The parts that crowns don't have: daily limit, storage and harvesters.</summary>
    public required SceneObject[] limitPanels;

    public required SceneObject timerPanel;
    public required FluidImage fillBarImage;
    public required Color defaultColor, fullColor;

    DailyAccumulators dailyAccumulators = new();
    /// <summary>
    /// Snapshots taken by SetData; they stay as they are until it runs again, even if the profile
    /// changes.
    /// </summary>
    int maxCurrencyPerDay, dAccumulator;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    public void SetData(RewardType type)
    {
        // The cast relies on both enums using the same number for a currency.
        var currency = (CurrencyType)type;
        dailyAccumulators = Profile.DailyAccumulators ?? new();
        (currencyTypeText.Text, tooltipText.Text) = Words[type];
        var isCrowns = type == RewardType.Crowns;
        foreach (var panel in limitPanels) panel.SetActive(!isCrowns);
        goToStoreButton.SceneObject.SetActive(isCrowns && HasStoreCrowns());
        // Crowns leave below with a limit of 1 and a total of 0, so ShowTimer, which runs on later
        // updates, finds 0 >= 1 false and keeps the timer hidden.
        timerPanel.SetActive(false);
        (maxCurrencyPerDay, dAccumulator) = (1, 0);
        if (isCrowns) return;

        var row = Tables.PlayerLevels[Profile.Level];
        (maxCurrencyPerDay, dAccumulator) = currency switch
        {
            CurrencyType.Gold => (row.MaxBattleGoldPerDay, dailyAccumulators.RaidGold),
            CurrencyType.Crystals => (row.MaxBattleCrystalsPerDay, dailyAccumulators.RaidCrystals),
            CurrencyType.Stone => (row.MaxBattleStonePerDay, dailyAccumulators.RaidStone),
            _ => (row.MaxBattlePEPPerDay, dailyAccumulators.RaidPEP),
        };
        limitText.Text = $"{Number(dAccumulator)}/{Number(maxCurrencyPerDay)}";
        // A total of 250 with a limit of 1,000 fills 0.25 of the bar; the cast avoids integer
        // division, which would give 0. A limit of zero fills the bar without dividing.
        fillBarImage.FillAmount = maxCurrencyPerDay > 0 ? (float)dAccumulator / maxCurrencyPerDay : 1;
        storageCapacityText.Text = Number(CoreUtilities.CalculateFortressCapacity(Profile, currency));
        productionText.Text = Number(TotalHarvestRate(currency));
        ShowTimer();
    }

    public void ToggleWindow(RectTransform entry)
    {
        if (IsWindowShowing) HideWindow();
        else ShowWindow(entry);
    }

    public static int TotalHarvestRate(CurrencyType currency) => GetFortressHarvestRate(currency) + GetKingdomHarvestRate(currency);

    /// <summary>
    /// The hourly income from the fortress's harvester for this currency. All rooms of the same type share one harvester.
    /// </summary>
    public static int GetFortressHarvestRate(CurrencyType currency)
    {
        // The first room card whose harvester yields this currency decides, and further ones
        // aren't added. The rate is multiplied by 3600 and the fraction cut off, so a rate of
        // 0.03125 gives 112, not 112.5.
        foreach (var card in Profile.FortressDeck ?? [])
            if (card.CardType == CardType.Room
                && Tables.Harvesters.Find(card.TargetId, card.Level) is { } harvester
                && harvester.Currency == currency)
                return (int)(harvester.Rate * 3600);
        return 0;
    }

    public static int GetKingdomHarvestRate(CurrencyType currency)
    {
        var perHour = 0;
        foreach (var placed in CoreUtilities.GetKingdomCardsPlaced(Profile) ?? [])
        {
            if (Profile.GetPlayerCard(placed.CardId) is not { } card
                || Tables.MapBuildings.Find(placed.CardId) is not { IsHarvester: true } building
                || building.HarvestCurrency != currency)
                continue;
            // The yield of one harvest grows with the card's level before it is turned into an
            // hourly figure. Each building is rounded up on its own: 10 every 7 seconds is about
            // 5142.9 an hour and adds 5143.
            var amount = CombatUtilities.GetPercentageGrowth((float)building.HarvestAmount, building.PercentPerLevel, card.Level);
            perHour += (int)MathF.Ceiling(amount * 3600 / building.HarvestSeconds);
        }
        return perHour;
    }

    protected override void InitViews()
    {
        base.InitViews();
        goToStoreButton.Clicked.Add(OnStoreButtonClicked);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsWindowShowing) ShowTimer();
    }

    /// <summary>The darkness lies over the other currencies, too; whoever presses one of them wants to know about that.</summary>
    protected override void OnPressedBeside()
    {
        // Both are read before the base call, so the search below doesn't depend on what that does
        // to the target.
        var (display, at) = (Target?.SceneObject.GetAbove<CurrencyResourcesDisplay>(), Pointers.Of(0).Position);
        base.OnPressedBeside();
        if (display?.SceneObject.GetAllBelow<CurrencyResource>().FirstOrDefault(other => other.RectTransform.Contains(at)) is { } pressed)
            ResourceSelected.SendMessage(pressed);
    }

    /// <summary>Shows the time until midnight if the player has reached the daily limit.</summary>
    void ShowTimer()
    {
        // Reaching the limit exactly counts as full, and so does a limit of zero.
        var isFull = dAccumulator >= maxCurrencyPerDay;
        timerPanel.SetActive(isFull);
        limitText.Color = isFull ? fullColor : defaultColor;
        if (!isFull) return;
        timerText.Text = Utility.FormatTimerText(
            BackendManager.ServerTimestampToDateTime(dailyAccumulators.ExpirationTs) - BackendManager.UtcNowServerAdjusted, true);
        timerText.Color = fullColor;
    }

    /// <summary>Places the window below the currency, but completely inside the screen.</summary>
    protected override void Place(RectTransform target)
    {
        var (entry, scale) = (target.ScreenRect, window.LossyScale.X);
        // Half the scaled width plus a margin is the nearest that the window's position may come
        // to a side: 600 wide at scale 1 gives 344, so an entry centred at 100 puts the window at
        // 344. Math.Clamp throws if the minimum exceeds the maximum, so the window with both
        // margins has to fit the screen width.
        var half = window.Size.X * scale / 2 + Margin * scale;
        window.Position = new Vector3(Math.Clamp(entry.Center.X, half, Screen.Width - half), entry.Y - Gap * scale, 0);
        GameMenu.Instance!.GetLayout<RectTransformHighlighterWidget>().HighlightRectTransform(target, 10);
    }

    /// <summary>And whether the player can go there now. Newcomers learn to play before they are led to shop.</summary>
    static bool HasStoreCrowns() =>
        GameMenu.Instance!.HasWayToStore && !Menu.IsOpen<RevengeBattleDialog>()
        && FTUEComponent.Instance is not { CompletedIntroTutorial: false }
        && StoreManagerComponent.Instance?.TryGetProducts(SpecialOfferDialog.Crowns, out _) == true;

    void OnStoreButtonClicked()
    {
        HideWindow();
        GameMenu.Instance!.GoToStore(SpecialOfferDialog.Crowns);
    }

    static string Number(int amount) => amount.ToString("N0", StringTableComponent.CultureInfo);
}
