using Engine;
using Engine.Graphics;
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

    /// <param name="from">The level that opens it.</param>
    /// <param name="standsOut">Whether this is the way that most players want to go now.</param>
    public void Show(int from, bool standsOut)
    {
        var isOpen = LocalPlayer.LocalProfile.Level >= from;
        picture.Material = isOpen ? null : Ui.Greyed;
        open.SetActive(isOpen);
        closed.SetActive(!isOpen);
        opensAt.Text = isOpen ? "" : StringTableComponent.Instance!.LocalizeFormat("$FORTRESS_UNLOCK", from);
        button.SetInteractable(isOpen, opensAt.Text);
        button.SceneObject.Get<ButtonLook>()!.Faces = Ui.Faces(standsOut ? "amber" : "blue");
        ring.SetActive(standsOut);
    }
}
