using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>Names the room or trap that the player has tapped at home, and leads to its card.</summary>
public sealed class SelectedRoomSign : Component
{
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
