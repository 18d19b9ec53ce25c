using System.Numerics;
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

    /// <summary>What bursts out of a room that is robbed.</summary>
    public required SceneObject particleTemplate;

    int cachedAmount;

    public void Init(int amount)
    {
        cachedAmount = amount;
        Show();
    }

    /// <param name="from">On the screen.</param>
    /// <param name="to">Whose it is now.</param>
    public void DisplayEarned(int amount, Vector3 from, RectTransform to)
    {
        if (!SceneObject.ActiveInHierarchy) return;
        cachedAmount = Math.Max(0, cachedAmount - amount);
        Show();
        if (amount > 0) WorldCurrencyVFX.Fly(particleTemplate, from, to);
    }

    void Show()
    {
        amountText.Text = cachedAmount.ToString("N0", StringTableComponent.CultureInfo);
        amountText.Color = cachedAmount == 0 ? Ui.Quiet : Ui.Cream;
    }
}
