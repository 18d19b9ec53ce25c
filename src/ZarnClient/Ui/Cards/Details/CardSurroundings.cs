using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Beside cards that are no heroes: what they do, and rooms to look into.</summary>
public sealed class CardSurroundings : Component
{
    public required FluidText description;
    public required Fluid3DObject room;

    /// <summary>The room's inset.</summary>
    public required SceneObject roomFrame;

    Card? shown;

    public void SetData(Card? card)
    {
        shown = card;
        SceneObject.SetActive(card is not null);
        if (card is null) return;
        description.Text = CardLooks.DescriptionOf(card.CardId);
        var rooms = RoomRulesDataFacade.Instance;
        room.RenderTemplate = card.CardType == CardType.Room ? Templates.Find(rooms.GetTemplateFileName(rooms.GetTableIndex(card.TargetId))) : null;
        roomFrame.SetActive(room.RenderTemplate is not null);
    }

    protected override void OnEnable() => Fluid3DObjectInitialised.AddListener(OnInitialised);
    protected override void OnDisable() => Fluid3DObjectInitialised.RemoveListener(OnInitialised);

    void OnInitialised(Fluid3DObject view)
    {
        if (view == room && shown is { CardType: CardType.Room }) RoomInhabitants.MoveIn(shown, view);
    }
}
