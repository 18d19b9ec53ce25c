using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>Names the room or trap that the player has tapped at home, and leads to its card.</summary>
public sealed class SelectedRoomSign : Component
{
    const float Gap = 14;

    public required FluidButton button;
    public required FluidText level;

    Card? card;

    protected override void OnEnable()
    {
        RoomOverlay.AddIgnoreObject(button.SceneObject);
        button.Clicked.Add(this, ShowCard);
        RoomSelected.AddListener(this, Show);
    }

    protected override void OnDisable() => RoomOverlay.RemoveIgnoreObject(button.SceneObject);

    /// <summary>It hangs below the room, or above it where a piece of the screen is in the way.</summary>
    protected override void OnLateUpdate()
    {
        var sign = button.RectTransform;
        Hang(0);
        if (Canvas.IsCovered(sign, sign.ScreenRect)) Hang(1);

        void Hang(float edge)
        {
            sign.AnchorMin = sign.AnchorMax = new(0.5f, edge);
            sign.AnchoredPosition = new(0, (edge - 0.5f) * 2 * (Gap + sign.SizeDelta.Y / 2));
        }
    }

    void Show(IBuildItem item)
    {
        card = SelectedRoomInfo.GetCard(item);
        button.SceneObject.SetActive(card is not null);
        if (card is null) return;
        button.SetText(card.Look.Name);
        level.Text = $"{card.Level}";
    }

    void ShowCard() => CardDetailsScreen.Open(card!);
}
