using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows how much the player has of each currency, and how much his fortress can store.</summary>
public sealed class CurrencyResourcesDisplay : Component
{
    /// <summary>On screens whose width divided by height is below this, there is no room for the storage limits.</summary>
    const float NarrowShape = 1.6f, NarrowWidth = 128;

    public required CurrencyResource[] currencyResources;
    public required Color fullColor, defaultColor;

    /// <summary>Updates the currencies that differ from the previous profile, or all of them if there is none.</summary>
    public void RefreshCurrencies(PlayerProfile? previous, PlayerProfile current)
    {
        foreach (var entry in currencyResources)
        {
            var amount = current.GetCurrencyAmount(entry.CurrencyType);
            if (previous is null || previous.GetCurrencyAmount(entry.CurrencyType) != amount) Show(entry, amount, current);
        }
    }

    public CurrencyResource? GetCurrencyResource(RewardType type) => Array.Find(currencyResources, entry => entry.RewardType == type);
    public void SetCurrencyVisibility(RewardType type, bool visible) => GetCurrencyResource(type)?.SceneObject.SetActive(visible);
    public void SetCurrencyVisibility(CurrencyType type, bool visible) => SetCurrencyVisibility((RewardType)type, visible);

    [Offered]
    public bool CheckCurrencyVisibility(RewardType type) => GetCurrencyResource(type) is { SceneObject.ActiveSelf: true };

    public void TurnOffAllCurrencyDisplay()
    {
        foreach (var entry in currencyResources) entry.SceneObject.SetActive(false);
    }

    void Show(CurrencyResource entry, int amount, PlayerProfile profile)
    {
        amount = Math.Max(0, amount - LevelUpWidget.GiftsUntold(profile, entry.RewardType));
        var culture = StringTableComponent.CultureInfo;
        var isNarrow = Screen.Width < Screen.Height * NarrowShape;
        entry.SceneObject.Get<LayoutElement>()?.MinimumWidth = isNarrow ? Math.Min(entry.width, NarrowWidth) : entry.width;
        var isCrowns = entry.RewardType == RewardType.Crowns;
        var capacity = isCrowns ? int.MaxValue : CoreUtilities.CalculateFortressCapacity(profile, entry.CurrencyType);
        var isFull = amount >= capacity;
        entry.Text.Color = isFull ? fullColor : defaultColor;
        entry.Text.Text = isCrowns || isNarrow ? amount.ToString("N0", culture)
            : isFull
            ? string.Format(culture, "{0:N0}<size=22>/{1:N0}</size>", amount, capacity)
            : StringTableComponent.Instance?.LocalizeFormat("$CURRENCY_NOTFULL", amount, capacity) ?? "";
    }
}
