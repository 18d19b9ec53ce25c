using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>Which hex lies in the middle of the picture, and the way back to the player's own.</summary>
public sealed class KingdomMapWidget : Component
{
    public required FluidButton centerOnYourFortressButton;
    public required FluidText coordText, centerText;

    Int2 lastGridPos = new(-1, -1);

    protected override void OnWake() => centerOnYourFortressButton.Clicked.Add(KingdomObjectQuery.OpenForSelfRepair);

    protected override void OnEnable()
    {
        ShowNeed();
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, ShowNeed);
    }

    protected override void OnLateUpdate()
    {
        if (KingdomMapHelper.KingdomMap is not { Initialized: true } || CameraControllerComponent.Instance is not { } camera) return;
        var hex = KingdomMapHelper.GetHexPosFromWorldPos(camera.ActiveCameraBehavior.FocalPoint);
        if (hex == lastGridPos) return;
        lastGridPos = hex;
        coordText.Text = KingdomMapHelper.NameOf(hex);
    }

    /// <summary>The button says what there is to do at the player's hold.</summary>
    void ShowNeed()
    {
        if (LocalPlayer.LocalProfile.KingdomMap?.FortressInfo is not { } own) return;
        var isBroken = own.FortressHealth < Tables.Walls[own.FortressLevel].Health;
        centerText.Text = isBroken ? "$BTN_REPAIR" : "$BTN_KINGDOM_WALLS";
    }
}
