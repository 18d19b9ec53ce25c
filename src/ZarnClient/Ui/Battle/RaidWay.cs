using Engine;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The way from the battle hub to another hold. It opens at a certain level of the player.</summary>
public sealed class RaidWay : Component
{
    public required FluidButton button;
    public required FluidImage picture;

    /// <summary>What is shown only while the way is open, or only while it isn't.</summary>
    public required SceneObject open, closed;
    public required SceneObject ring;
    public required FluidText opensAt;

    public static bool IsOpen => LocalPlayer.LocalProfile.Level >= Tuning.Unlocks.Raids;

    /// <param name="standsOut">Whether this is the way that most players want to go now.</param>
    public void Show(bool standsOut)
    {
        picture.Material = IsOpen ? null : Ui.Greyed;
        open.SetActive(IsOpen);
        closed.SetActive(!IsOpen);
        opensAt.Text = IsOpen ? "" : StringTableComponent.Instance!.LocalizeFormat("$FORTRESS_UNLOCK", Tuning.Unlocks.Raids);
        button.SetInteractable(IsOpen, opensAt.Text);
        button.SceneObject.Get<ButtonLook>()!.Faces = Ui.Faces(standsOut ? "amber" : "blue");
        ring.SetActive(standsOut);
    }
}
