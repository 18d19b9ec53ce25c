using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using Engine.Text;
using TolmCommon.Core;

namespace TolmCommon.Client.UI;

/// <summary>Helpers for screens.</summary>
public static partial class Utility
{
    [Offered]
    public static void SetSprite(FluidImage image, SpriteData data)
    {
        image.Atlas = data.Atlas;
        if (data.Atlas is not null) image.AtlasedSpriteName = data.AtlasedSpriteName;
        else image.Sprite = data.Sprite;
    }

    /// <summary>Whether the game's own fonts have all characters of a text.</summary>
    public static bool FluidCanRenderText(string? text) =>
        string.IsNullOrEmpty(text) || (text.StartsWith('$') ? StringTableComponent.IsLocalizableString(text) : Font.Default.HasAll(text));

    /// <summary>Shows a text in the label that can draw it, and hides the other label.</summary>
    [Offered]
    public static void SetTextDisplay(string text, FluidText? label, FluidDynamicText? dynamicLabel)
    {
        var plain = FluidCanRenderText(text);
        (plain ? label : (Label?)dynamicLabel)?.Text = text;
        label?.SceneObject.SetActive(plain);
        dynamicLabel?.SceneObject.SetActive(!plain);
    }

    public static string FormatTimerText(TimeSpan time, bool animating = false) =>
        FormatTimerText(time.Days, time.Hours, time.Minutes, time.Seconds, animating);

    /// <summary>Shows the one or two largest units. While a clock is visibly running, it always has two.</summary>
    public static string FormatTimerText(int days, int hours, int minutes, int seconds, bool animating = false)
    {
        var texts = StringTableComponent.Instance!;
        return (days, hours, minutes, seconds) switch
        {
            ( >= 1, < 1, _, _) when !animating => texts.LocalizeFormat("$TIME_UTIL_DAYS", days),
            ( >= 1, _, _, _) => texts.LocalizeFormat("$TIME_UTIL_DAYS_HOURS", days, hours),
            (_, >= 1, _, _) =>
                texts.LocalizeFormat(animating ? "$TIME_UTIL_HOURS_MINUTES_ANIMATED" : "$TIME_UTIL_HOURS_MINUTES", hours, minutes),
            (_, _, >= 1, _) when !animating => texts.LocalizeFormat("$TIME_UTIL_MINUTES", minutes),
            (_, _, _, >= 1) when !animating => texts.LocalizeFormat("$TIME_UTIL_SECONDS", seconds),
            (_, _, >= 1, _) or (_, _, _, >= 1) => texts.LocalizeFormat("$TIME_UTIL_MINUTES_SECONDS", minutes, seconds),
            _ => "",
        };
    }

    /// <summary>The position of an element in the canvas's units, from its upper left corner.</summary>
    [Offered]
    public static Rect RectTransformToCanvasRect(RectTransform element, Canvas canvas)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        element.GetWorldCorners(corners);
        var scale = canvas.Transform.LossyScale;
        var (from, to) = (corners[1] / scale, corners[3] / scale);
        return new(from.X, from.Y, to.X - from.X, to.Y - from.Y);
    }

    /// <summary>Enables all controls again, or disables all but one.</summary>
    public static void MakeButtonsAndTogglesClickable(bool clickable, Selectable? exception = null)
    {
        FluidButton.MakeButtonsClickable(clickable, exception as FluidButton);
        FluidToggle.MakeTogglesClickable(clickable, exception as FluidToggle);
    }

    /// <summary>Reads RRGGBB or RRGGBBAA; any other text gives white.</summary>
    public static Color ToColor(string hex)
    {
        if (!uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value)) return Color.White;
        if (hex.Length == 6) value = value << 8 | 0xFF;
        return new((value >> 24) / 255f, (value >> 16 & 0xFF) / 255f, (value >> 8 & 0xFF) / 255f, (value & 0xFF) / 255f);
    }

    public static Color FluidColorToColor(FluidColor color) => new(color.R, color.G, color.B, color.A);
    public static FluidColor ColorToFluidColor(Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>The name of a copy of that template.</summary>
    public static string CloneName(string templateName) => templateName[(templateName.LastIndexOf('.') + 1)..] + "(Clone)";

    public static bool WasLayoutCreatedFromTemplateClone([NotNullWhen(true)] FluidLayout? layout, string cloneName) =>
        layout?.SceneObject.Name == cloneName;
}
