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
    public required FluidToggle palette;
    public required Odometer pointsText;
    public required CardType pointType;
    public required FluidImage iconImage;
    public Color unlockedTextColor = Ui.Cream, lockedTextColor = Ui.Quiet;

    bool wasChosen;

    static int UnlockLevel => Tuning.Unlocks.Spells;

    public void RefreshPoints(bool immediate) => pointsText.SetValue(PlayerGamePointsCounter.PointsLeft(pointType), immediate);

    /// <summary>Spells are unlocked at a higher level than rooms.</summary>
    public void UpdateLock()
    {
        var unlocked = pointType == CardType.Room || LocalPlayer.LocalProfile.Level >= UnlockLevel;
        palette.Interactable = unlocked;
        pointsText.Text.Color = unlocked ? unlockedTextColor : lockedTextColor;
        iconImage.Material = unlocked ? null : Ui.Greyed;
    }

    public void OnPointerDown(PointerEvent pointer) => wasChosen = palette.IsOn;

    /// <summary>A press that can't select anything new shows a tooltip instead.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        if (palette.Interactable && !wasChosen) return;
        var texts = StringTableComponent.Instance!;
        var tip = !palette.Interactable ? texts.LocalizeFormat("$TEXT_TOOLTIP_BUILDMODE_SPELLBUTTON", UnlockLevel)
            : texts.Localize(pointType == CardType.Room ? "$TEXT_TOOLTIP_BUILDMODE_FPPOINTS" : "$TEXT_TOOLTIP_BUILDMODE_MPPOINTS");
        GameMenu.Instance!.ToolTip(Transform.Position, tip);
    }
}
