using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>Shows the points that the player has left for rooms or for spells, and selects the cards that they pay for.</summary>
public sealed class BuildPointDisplay : Component, IPointerDown, IPointerClick
{
    const float SecondsToReadAll = 5;

    public required FluidToggle palette;
    public required Odometer pointsText;
    public required CardType pointType;
    public required FluidImage iconImage;
    public Color unlockedTextColor = Ui.Cream, lockedTextColor = Ui.Quiet;

    bool wasChosen;

    static int UnlockLevel => Tuning.Unlocks.Spells;

    /// <summary>Spells are unlocked at a higher level than rooms.</summary>
    bool IsUnlocked => pointType == CardType.Room || LocalPlayer.LocalProfile.Level >= UnlockLevel;

    /// <summary>They are fewer than none in a hold that was built when prices were lower.</summary>
    /// <returns>Whether they have changed.</returns>
    public bool RefreshPoints(bool immediate)
    {
        var left = PlayerGamePointsCounter.PointsLeft(pointType);
        pointsText.Text.Color = !IsUnlocked ? lockedTextColor : left < 0 ? BuildModeCard.TooDear : unlockedTextColor;
        return pointsText.SetValue(left, immediate);
    }

    public void UpdateLock()
    {
        palette.Interactable = IsUnlocked;
        iconImage.Material = IsUnlocked ? null : Ui.Greyed;
    }

    public void OnPointerDown(PointerEvent pointer) => wasChosen = palette.IsOn;

    /// <summary>A press that can't select anything new shows a tooltip instead.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        if (palette.Interactable && !wasChosen) return;
        if (palette.Interactable && pointsText.Value < 0)
        {
            TellThatPricesRose(Transform.Position, missing: -pointsText.Value);
            return;
        }
        var texts = StringTableComponent.Instance!;
        var tip = !palette.Interactable ? texts.LocalizeFormat("$TEXT_TOOLTIP_BUILDMODE_SPELLBUTTON", UnlockLevel)
            : texts.Localize(pointType == CardType.Room ? "$TEXT_TOOLTIP_BUILDMODE_FPPOINTS" : "$TEXT_TOOLTIP_BUILDMODE_MPPOINTS");
        GameMenu.Instance!.ToolTip(Transform.Position, tip);
    }

    /// <summary>Why nothing can be added to a hold that was built when prices were lower.</summary>
    public static void TellThatPricesRose(Vector3 at, int missing) => GameMenu.Instance!.ToolTip(
        at, StringTableComponent.Instance!.LocalizeFormat("$TEXT_BUILD_PRICES_ROSE", missing), SecondsToReadAll);
}
