/*
 * Keeps a RoomRenderObject for each room once the models of the fortress are loaded. Rooms created
 * earlier are passed over, and FortressDependenciesSet then makes them from the register;
 * afterwards RoomInstantiationEventHandler adds and removes them singly. The base class keeps the
 * objects, while Make and Move supply what is particular to rooms.
 */
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Shows the rooms of the fortress. The first ones appear together, when everything that they need is loaded.</summary>
public sealed class RoomsRenderer() : BuildItemsRenderer<IRoom, RoomRenderObject>("roomsRenderer")
{
    const float Everywhere = 100_000;

    public static RoomsRenderer? Instance { get; private set; }

    public override void Create()
    {
        base.Create();
        // A flat box, so that casts on the navigation layer hit something even where there is no
        // room.
        RootObject.Add(
            new SceneObject("battlefield") { Layer = ScreenInputTransform.NavigationLayer }
                .With(new BoxCollider { Size = new(Everywhere, Everywhere, 0) }));
        CombatDependenciesAddedEvent.AddListener(this, FortressDependenciesSet);
        EventManager.Instance.AddListener<RoomInstantiationEvent>(this, RoomInstantiationEventHandler);
        Instance = this;
    }

    public override void Destroy()
    {
        Instance = null;
        base.Destroy();
    }

    /// <summary>
    /// The third room of a type gets 2, as two of its kind have objects already.
    /// </summary>
    protected override RoomRenderObject Make(IRoom room) =>
        new(room, RootObject.Transform, before: RenderObjects.Count(other => other.Room.TypeId == room.TypeId));

    protected override void Move(RoomRenderObject renderObject, RoomPositionChangedEvent change) => renderObject.SetGridPosition(change);

    void FortressDependenciesSet(IReadOnlyList<int> ids, CombatDependencyType type, CombatDependencySource source)
    {
        if (type != CombatDependencyType.Room || source != CombatDependencySource.Fortress) return;
        // The test for an existing object keeps a repeated event from showing a room twice.
        foreach (var room in RoomPlacementRegister.Instance)
            if (GetRenderObjectFor(room) is null) Add(room).SetAtGridPosition(false);
    }

    void RoomInstantiationEventHandler(RoomInstantiationEvent change)
    {
        if (change.EventType == InstantiationEvent.Type.Destroy) Remove(change.Room);
        else if (CombatDependencyBuilder.Instance is { HaveFortressDependenciesBeenSet: true }) Add(change.Room);
    }
}
