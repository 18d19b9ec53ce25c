/*
 * Joins two sliders into one range by giving each handle a limit that follows the other. OnEnable
 * takes the first limits from the sliders' current values. After that, a move either goes back to
 * its own limit or, if it is allowed, shifts the limit of the other handle; then the fill and the
 * numbers are updated.
 */
using Engine;
using Engine.Input;

namespace TolmCommon.Client;

/// <summary>Selects a range with two handles, which stay at least 1 apart.</summary>
public sealed class FluidTwoPointSlider : Component
{
    public required FluidSlider minSlider, maxSlider;

    /// <summary>Only visible while the handle is being dragged.</summary>
    public FluidText? minSliderPopupText, maxSliderPopupText;

    /// <summary>Lies between the handles.</summary>
    public required FluidImage fill;

    public float fillGapDistance;

    float minSliderMaxValue, maxSliderMinValue;

    public float SliderRangeMinValue => minSlider.Value;
    public float SliderRangeMaxValue => maxSlider.Value;

    protected override void OnEnable()
    {
        (minSliderMaxValue, maxSliderMinValue) = (maxSlider.Value - 1, minSlider.Value + 1);
        minSlider.Changed.Add(this, OnMinMoved);
        maxSlider.Changed.Add(this, OnMaxMoved);
        minSlider.OnDragBegin.AddListener(this, ShowMinPopup);
        minSlider.OnDragEnd.AddListener(this, HideMinPopup);
        maxSlider.OnDragBegin.AddListener(this, ShowMaxPopup);
        maxSlider.OnDragEnd.AddListener(this, HideMaxPopup);
        Show(minSlider, minSliderPopupText);
        Show(maxSlider, maxSliderPopupText);
    }

    void OnMinMoved(float value)
    {
        // With the upper handle at 5 the limit is 4. A move to 6 is set back to 4, while a move to
        // 3 stands and lets the upper handle go down to 4.
        if (value > minSliderMaxValue) minSlider.Value = minSliderMaxValue;
        else maxSliderMinValue = value + 1;
        Show(minSlider, minSliderPopupText);
    }

    void OnMaxMoved(float value)
    {
        if (value < maxSliderMinValue) maxSlider.Value = maxSliderMinValue;
        else minSliderMaxValue = value - 1;
        Show(maxSlider, maxSliderPopupText);
    }

    void Show(FluidSlider moved, FluidText? popup)
    {
        // The selected share of the span, which is read from the upper slider alone. Handles at 2
        // and 6 on a span from 0 to 10 give 0.4, and fillGapDistance is added to that.
        fill.FillAmount = (maxSlider.Value - minSlider.Value) / (maxSlider.MaxValue - maxSlider.MinValue) + fillGapDistance;
        moved.Text?.Text = moved.WholeValue;
        popup?.Text = moved.WholeValue;
    }

    void ShowMinPopup(PointerEvent pointer) => SetPopup(minSliderPopupText, true);
    void HideMinPopup(PointerEvent pointer) => SetPopup(minSliderPopupText, false);
    void ShowMaxPopup(PointerEvent pointer) => SetPopup(maxSliderPopupText, true);
    void HideMaxPopup(PointerEvent pointer) => SetPopup(maxSliderPopupText, false);

    /// <summary>
    /// Switches the label's parent, so that whatever else lies in it comes and goes with the
    /// number. Without a label or a parent nothing happens.
    /// </summary>
    static void SetPopup(FluidText? popup, bool shown) => popup?.Transform.Parent?.SceneObject.SetActive(shown);
}
