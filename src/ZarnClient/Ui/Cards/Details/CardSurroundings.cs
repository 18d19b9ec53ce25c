using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient.UI;

/// <summary>The description beside a card that isn't a hero, and for room cards a view into the room.</summary>
public sealed class CardSurroundings : Component
{
    /// <summary>
    /// The size of the square view for each cell of the room's width. A room fills its frame from the floor to the ceiling, so that one
    /// sees who and what stands in its middle.
    /// </summary>
    const float CellSize = 680, StairsSize = 560;

    /// <summary>The part of the view's width that the room takes.</summary>
    const float RoomShare = 0.78f;

    public required FluidText description;
    public required Fluid3DObject room;

    /// <summary>The frame around the view.</summary>
    public required SceneObject roomFrame;

    Card? shown;

    public void SetData(Card? card)
    {
        shown = card;
        SceneObject.SetActive(card is not null);
        if (card is null) return;
        description.Text = CardLooks.DescriptionOf(card.CardId);
        var isHatch = CardUtilities.IsHatch(card);
        // a hatch is shown inside its stairwell
        var shownRoom = isHatch ? StairPlacementOperations.StairsRoomTypeHashId : card.TargetId;
        var rules = card.CardType == CardType.Room ? Tables.Rooms[shownRoom] : null;
        room.RenderTemplate = rules is null ? null : Templates.Find(rules.Template);
        if (rules is not null) LookInto(rules, isHatch ? StairsSize : CellSize * rules.Width / rules.Height);
        roomFrame.SetActive(room.RenderTemplate is not null);
        OnInitialised(room);
    }

    /// <summary>In wide rooms, what the room is about stands in the middle of the view.</summary>
    void LookInto(RoomRow rules, float size)
    {
        var (cells, place) = (rules.Width * Nodes.RoomCellToNavNodeScaler.x, rules.Objects.FirstOrDefault());
        var aside = rules.Width > rules.Height && place.Rules is not null ? 0.5f - place.Offset.x / (float)cells : 0;
        room.RectTransform.SizeDelta = new(size);
        room.RectTransform.AnchoredPosition = room.RectTransform.AnchoredPosition with { X = aside * size * RoomShare };
    }

    protected override void OnEnable() => Fluid3DObjectInitialised.AddListener(this, OnInitialised);

    void OnInitialised(Fluid3DObject view)
    {
        if (view == room && view.RenderObject is not null && shown is { CardType: CardType.Room }) RoomInhabitants.MoveIn(shown, view);
    }
}
