using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>How much of a currency can still be won in the fortress.</summary>
public sealed class CombatResourceDisplay : Component
{
    public required CurrencyType currencyType;
    public required FluidText amountText;

    /// <summary>The effect for a room that was robbed.</summary>
    public required SceneObject particleTemplate;

    int cachedAmount;

    public void Init(int amount)
    {
        cachedAmount = amount;
        Show();
    }

    /// <param name="from">A position on the screen.</param>
    /// <param name="to">The element at which the amount is counted.</param>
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
