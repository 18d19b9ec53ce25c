/*
 * Plays particle effects for build mode, using copies of templates that Create makes in advance
 * and the handlers reuse. Placing and trashing share one effect, dropped rooms borrow from a pool
 * of ten, and one debris effect is hung below the dragged item. The event handlers start the dust
 * through Play; OnUpdate switches it off when its particles have died and returns borrowed effects
 * to the pool.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>Dust where something is put down, deleted or lowered, and crumbs below a dragged item.</summary>
public sealed class BuildModeVFXManager : IGameComponent
{
    const float ZPosition = -5;
    const int MaxDropVFX = 10;

    readonly List<SceneObject> droppedVFXPool = [];
    /// <summary>
    /// An effect is either here or in the pool, so both together hold MaxDropVFX effects.
    /// </summary>
    readonly Dictionary<IBuildItem, SceneObject> droppedVFX = [];
    SceneObject container = null!, placeVFX = null!, movementDebris = null!;

    public void Create()
    {
        container = Make("BuildModeEffects", null);
        placeVFX = Make("VFX_SingleWidthRoomPlace", container);
        for (var i = 0; i < MaxDropVFX; i++) droppedVFXPool.Add(Make("VFX_SingleWidthRoomFall", container));
        movementDebris = Make("VFX_Envir_RoomMovementDebris", container);
        BuildModeItemRendererFinishedPlacement.AddListener(this, OnPlaced);
        BuildModeItemRendererFinishedDropping.AddListener(this, OnDropped);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnDragEditing);
        EventManager.Instance.AddListener<BuildModeTrashedRoom>(this, OnTrashed);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
    }

    public void Destroy()
    {
        // During a drag the debris hangs below the item's root, so destroying the container alone
        // wouldn't reach it.
        Scene.DestroyNow(movementDebris);
        Scene.DestroyNow(container);
    }

    static SceneObject Make(string name, SceneObject? parent)
    {
        var made = Templates.Copy(
            Templates.Find(name) ?? throw new InvalidOperationException($"There is no template {name}"), parent?.Transform);
        if (parent is not null) made.SetActive(false);
        return made;
    }

    /// <param name="up">Whether the effect is above the item instead of at its middle.</param>
    static void Play(SceneObject effect, IBuildItem item, Transform root, bool up)
    {
        var (size, cell) = (item.NavNodeGridSize, Nodes.RoomCellToNavNodeScaler);
        // One room cell has scale 1, so an item 3 cells wide and 1 high gets (3, 1, 1).
        effect.Transform.LocalScale = new((float)size.x / cell.x, (float)size.y / cell.y, 1);
        effect.Transform.Position = new(root.Position.X, root.Position.Y + (up ? size.y * AStarInterface.NodeDistance : 0), ZPosition);
        effect.SetActive(true);
        foreach (var system in effect.GetAllBelow<ParticleSystem>())
        {
            // Particles left from an earlier run are removed, as an effect can be restarted before
            // it is over.
            system.Clear();
            system.Play();
        }
    }

    static bool IsOver(SceneObject effect) => !effect.GetAllBelow<ParticleSystem>().Exists(system => system.IsAlive);

    void OnUpdate()
    {
        if (placeVFX.ActiveSelf && IsOver(placeVFX)) placeVFX.SetActive(false);
        if (droppedVFX.Count == 0) return;
        // The loop runs over a copy because it removes finished entries from the dictionary.
        foreach (var (item, effect) in droppedVFX.ToArray())
        {
            if (!IsOver(effect)) continue;
            effect.SetActive(false);
            droppedVFX.Remove(item);
            droppedVFXPool.Add(effect);
        }
    }

    void OnPlaced(IBuildItem item, Transform root) => Play(placeVFX, item, root, up: false);

    /// <summary>When a room is raised, the dust is on its roof.</summary>
    void OnDropped(IRoom room, Transform root, bool movingUp)
    {
        // A room that drops again while its dust still plays restarts the same effect. Another
        // room takes the last one in the pool, and if ten rooms already hold one, it gets none.
        if (!droppedVFX.TryGetValue(room, out var effect))
        {
            if (droppedVFXPool.Count == 0) return;
            effect = droppedVFX[room] = droppedVFXPool[^1];
            droppedVFXPool.RemoveAt(droppedVFXPool.Count - 1);
        }
        Play(effect, room, root, movingUp);
    }

    void OnTrashed(BuildModeTrashedRoom trashed)
    {
        if (trashed.BuildItem is { } item and not ISpell && BuildItemUtilities.GetRootModelTransform(item) is { } root)
            Play(placeVFX, item, root, up: false);
    }

    void OnDragEditing(BuildModeDragEditingEvent drag)
    {
        var root = drag is { Dragging: true, BuildItem: not ISpell } ? BuildItemUtilities.GetRootModelTransform(drag.BuildItem) : null;
        movementDebris.SetActive(root is not null);
        // Without a root the debris returns to the container, so it doesn't stay on the item that
        // was dragged.
        movementDebris.Transform.SetParent(root ?? container.Transform);
        if (root is not null)
        {
            // Half the item's height below its root: an item 4 nodes high has it 2 node distances
            // down.
            movementDebris.Transform.LocalPosition = new Vector3(
                0, -drag.BuildItem!.NavNodeGridSize.y * AStarInterface.NodeDistance / 2f, ZPosition);
        }
    }
}
