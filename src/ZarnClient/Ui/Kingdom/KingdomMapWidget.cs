using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>Which hex lies in the middle of the picture, and the way back to the player's own.</summary>
public sealed class KingdomMapWidget : Component
{
    public required FluidButton centerOnYourFortressButton;
    public required FluidText coordText;

    Int2 lastGridPos = new(-1, -1);

    protected override void OnWake() => centerOnYourFortressButton.Clicked.Add(KingdomObjectQuery.OpenForSelfRepair);

    protected override void OnLateUpdate()
    {
        if (KingdomMapHelper.KingdomMap is not { Initialized: true } || CameraControllerComponent.Instance is not { } camera) return;
        var hex = KingdomMapHelper.GetHexPosFromWorldPos(camera.ActiveCameraBehavior.FocalPoint);
        if (hex == lastGridPos) return;
        lastGridPos = hex;
        coordText.Text = $"{hex.x} : {hex.y}";
    }
}
