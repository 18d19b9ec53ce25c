/*
 * Keeps one render object per spell, with its position and the range preview shown on selection.
 * Create makes the root object and subscribes to the events; from then on a Create event adds a
 * SpellBuildModeRenderObject under the root, and any other instantiation event removes and
 * destroys the matching one. Position events are passed on to the object that holds the spell.
 * Each render object listens for selection itself and fills in the one AbilityPreview of the
 * combat renderer, which they all share.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// Keeps an object for each spell and trap of the fortress. They have no models, but the range of the selected one is shown.
/// </summary>
public sealed class SpellsRenderer : IGameComponent
{
    readonly List<SpellBuildModeRenderObject> spellRenderObjects = [];

    public SceneObject RootObject { get; private set; } = null!;

    public void Create()
    {
        RootObject = new("spellsRenderer");
        EventManager.Instance.AddListener<SpellInstantiationEvent>(this, SpellInstantiationEventHandler);
        BuildItemRenderWorldPosition.AddListener(this, SpellWorldPositionChanged);
        BuildItemRenderSetGridPosition.AddListener(this, SpellSetAtGridPosition);
    }

    /// <summary>
    /// The render objects go first, since each has to end its own listening and switch off a
    /// preview it may still show; destroying only the root would skip both.
    /// </summary>
    public void Destroy()
    {
        foreach (var renderObject in spellRenderObjects) renderObject.Destroy();
        spellRenderObjects.Clear();
        Scene.Destroy(RootObject);
    }

    /// <summary>
    /// Null when no object holds this spell. The position handlers rely on it: an item that isn't a
    /// spell becomes null in the cast, matches nothing and is ignored.
    /// </summary>
    public SpellBuildModeRenderObject? GetSpellBuildModeRenderObjectFor(ISpell? spell) =>
        spellRenderObjects.Find(renderObject => renderObject.Spell == spell);

    void SpellInstantiationEventHandler(SpellInstantiationEvent change)
    {
        if (change.EventType == InstantiationEvent.Type.Create) spellRenderObjects.Add(new(change.Spell, RootObject.Transform));
        else if (GetSpellBuildModeRenderObjectFor(change.Spell) is { } gone)
        {
            spellRenderObjects.Remove(gone);
            gone.Destroy();
        }
    }

    /// <summary>Spells move without an animation.</summary>
    void SpellWorldPositionChanged(IBuildItem item, Vector3 position, bool interpolateTo) =>
        GetSpellBuildModeRenderObjectFor(item as ISpell)?.SetWorldPosition(position);

    void SpellSetAtGridPosition(IBuildItem item) => GetSpellBuildModeRenderObjectFor(item as ISpell)?.SetAtGridPosition();
}

/// <summary>The position of a spell, and the point from which its range is drawn in the player's own fortress.</summary>
public sealed class SpellBuildModeRenderObject
{
    const float PreviewScale = 5;

    /// <summary>
    /// Counted in nodes and scaled by NodeDistance: two and a half nodes down in y and two along z
    /// from the spell's root.
    /// </summary>
    public static readonly Vector3 SpellRenderOffset = new Vector3(0, -2.5f, 2) * AStarInterface.NodeDistance;

    readonly SceneObject rootObject = new("spellRoot");
    /// <summary>
    /// Stays null outside the local player's fortress, and the preview then gets no caster
    /// transform.
    /// </summary>
    readonly SceneObject? previewObjectParent;
    /// <summary>
    /// True while this object has switched on the shared preview.
    /// </summary>
    bool previewActive;

    public SpellBuildModeRenderObject(ISpell spell, Transform parent)
    {
        Spell = spell;
        rootObject.Transform.SetParent(parent);
        if (FortressJSONSerialization.IsLocalPlayer)
        {
            previewObjectParent = new("SpellBuildModePreviewObjectParent");
            previewObjectParent.Transform.SetParent(rootObject.Transform);
            previewObjectParent.Transform.LocalPosition = SpellRenderOffset;
            previewObjectParent.Transform.LocalScale = new(PreviewScale);
        }
        RoomSelected.AddListener(this, OnSelected);
        RoomDeSelected.AddListener(this, ClearPreviewObject);
    }

    public ISpell Spell { get; }

    static AbilityPreview? Preview => Accessors.CombatRenderer?.AbilityPreview;

    public void Destroy()
    {
        Listening.End(this);
        ClearPreviewObject();
        Scene.Destroy(rootObject);
    }

    /// <summary>
    /// Puts the root at the centre of the spell's area. A spell at node (4, 6) with a size of 3 by
    /// 3 lands at (5.5, 7.5) times NodeDistance; dividing by 2f keeps the half node.
    /// </summary>
    public void SetAtGridPosition() =>
        rootObject.Transform.LocalPosition = new Vector3(
                Spell.NavNodePos.x + Spell.NavNodeGridSize.x / 2f, Spell.NavNodePos.y + Spell.NavNodeGridSize.y / 2f, 0)
            * AStarInterface.NodeDistance;

    public void SetWorldPosition(Vector3 position) => rootObject.Transform.LocalPosition = position;

    public void ClearPreviewObject()
    {
        // Deselection reaches every render object, so one that didn't show the preview must leave
        // it alone.
        if (!previewActive) return;
        previewActive = false;
        Preview?.Disable();
    }

    void OnSelected(IBuildItem item)
    {
        // Each render object hears of each selection, and only the one whose spell was selected
        // goes on.
        if (item != Spell || Preview is not { } preview) return;
        var ability = Tables.Abilities[Spell.Rules.AbilityId];
        // Preview data of 0 means there is no range to show. Otherwise the value is bound to data
        // and handed over last, after the other properties are set.
        if (ability.Look.PreviewData is not (not 0 and var data))
        {
            preview.Disable();
            return;
        }
        preview.CombatantId = 0;
        preview.PreviewOffset = ability.Look.PreviewOffset;
        preview.AbilityType = CardType.Room;
        preview.Ability = ability;
        preview.CasterTransform = previewObjectParent?.Transform;
        preview.Room = Tables.Rooms[StairPlacementOperations.StairCapRoomTypeHashId];
        preview.AbilityLevel = LocalPlayer.LocalProfile.RoomLevel(Spell.TypeId);
        preview.SetData(data);
        previewActive = true;
    }
}
