using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// Shows how many copies a card still needs for its next level: blue if some are missing, amber if only gold is missing, green if it can be
/// upgraded.
/// </summary>
public sealed class CopiesBar : Component
{
    public required FluidImage fill;
    public required FluidText text;
    public required FluidImage arrow;

    public void Show(int owned, int needed, bool canPay, float seconds = 0)
    {
        var words = StringTableComponent.Instance?.LocalizeFormat("$TEXT_RATIO", owned, needed) ?? "";
        Show(owned < needed ? "blue" : canPay ? "green" : "amber", owned / (float)needed, words, seconds);
        ShowArrow(owned >= needed, canPay);
    }

    /// <summary>For cards that need no copies for an upgrade.</summary>
    public void ShowReady(bool canPay)
    {
        Show(canPay ? "green" : "amber", 1, "$BTN_CARD_UPGRADE");
        ShowArrow(true, canPay);
    }

    public void ShowGrown()
    {
        Show("grey", 1, "$TEXT_MAXLEVEL");
        ShowArrow(false, false);
    }

    void Show(string color, float share, string words, float seconds = 0)
    {
        SceneObject.SetActive(true);
        fill.Sprite = Sprites.Find("parts/fill-" + color);
        fill.SetFillAmountTimed(share, seconds, Easings.QuarticOut);
        text.Text = words;
    }

    void ShowArrow(bool on, bool pulsing)
    {
        arrow.SceneObject.SetActive(on);
        // the words begin behind it
        text.RectTransform.OffsetMin = new(on ? arrow.RectTransform.OffsetMax.X : 0, 0);
        fill.Material = arrow.Material = pulsing && on ? Ui.Pulsing : null;
    }
}
