using Engine;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A purse went from the screen, and with it the place where rewards fly to.</summary>
public sealed class TopLevelCurrencyWidgetHidden : StaticBaseEvent<TopLevelCurrencyWidgetHidden>;

/// <summary>The purse at the top of the main screens.</summary>
public sealed class TopLevelCurrencyWidget : Component
{
    public required CurrencyResourcesDisplay currencyResources;

    public CurrencyResourcesDisplay CurrencyResources => currencyResources;

    protected override void OnEnable()
    {
        ToggleKingdomsMode.AddListener(OnToggleKingdomsMode);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(OnProfileUpdated);
        if (LocalPlayer.Instance?.Profile is { } profile) currencyResources.RefreshCurrencies(null, profile);
    }

    protected override void OnDisable()
    {
        EventManager.Instance.RemoveListener<PlayerProfileUpdated>(OnProfileUpdated);
        ToggleKingdomsMode.RemoveListener(OnToggleKingdomsMode);
        TopLevelCurrencyWidgetHidden.SendMessage();
    }

    void OnProfileUpdated(object? sender, EventArgs arguments)
    {
        var update = (PlayerProfileUpdated)sender!;
        currencyResources.RefreshCurrencies(update.Previous, update.Current);
    }

    void OnToggleKingdomsMode(bool isInKingdoms) => currencyResources.SetCurrencyVisibility(RewardType.Stone, isInKingdoms);
}
