using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>How much of a currency is still to be had in the hold.</summary>
public sealed class CombatResourceDisplay : Component
{
    public required CurrencyType currencyType;
    public required FluidText amountText;

    int cachedAmount;

    public void Init(int amount)
    {
        cachedAmount = amount;
        Show();
    }

    public void Take(int amount)
    {
        cachedAmount = Math.Max(0, cachedAmount - amount);
        Show();
    }

    void Show()
    {
        amountText.Text = cachedAmount.ToString("N0", StringTableComponent.CultureInfo);
        amountText.Color = cachedAmount == 0 ? Ui.Quiet : Ui.Cream;
    }
}
