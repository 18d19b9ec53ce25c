/*
 * Keeps a list of outside pieces for the rooms in RoomPlacementRegister and rebuilds all of it
 * whenever rooms, owner or level change. Events lead to Reskin, which clears the old pieces, asks
 * SkinRules which ones each room needs, lets TemplateOf name their templates, and may merge the
 * result through OnCombine. Either the merged mesh or the meshes of the single pieces are drawn,
 * and ShowMerged is the switch between them. Create must run first, as it makes the root object
 * and the merged renderer that the handlers use.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using Type = ZarnClient.FortressSkinRenderObject.Type;

namespace ZarnClient;

/// <summary>
/// Covers the rooms with walls, towers and roofs, depending on their neighbours and in the style of the owner's level. Outside build mode
/// they are combined into one mesh.
/// </summary>
public sealed class FortressSkinningComponent : IGameComponent
{
    /// <summary>
    /// Styles of players' fortresses run from 1 to 8. The other two numbers take the place of the
    /// style in template names for camps and citadels.
    /// </summary>
    const int Levels = 8, Marauders = 9, Citadel = 10;
    const float GlowDepth = 16, GlowMargin = 70;
    const string CaveWall = "Template_WP_KI_CrystalCave_SideWall";

    /// <summary>
    /// Indexed by Type, so both must change together. Internal pieces take the name of the opposite
    /// side: LeftBaseOpenInternal, value 12, uses Base_Door_Right.
    /// </summary>
    static readonly string[] PieceNames =
    [
        "Base_Door", "Base_Door_Right", "Base_Solid", "Base_Solid_Right", "Mid", "Mid_Right", "Top", "Top_Right", "Overhang", "Roof",
        "Roof", "StaircaseCap", "Base_Door_Right", "Base_Door", "Mid_Right", "Mid",
    ];

    /// <summary>
    /// Both lists are merged, hidden and destroyed together, but only renderObjects decides whether
    /// there is a skin to merge or renew.
    /// </summary>
    readonly List<FortressSkinRenderObject> renderObjects = [], flanks = [];
    MeshRenderer merged = null!;
    /// <summary>
    /// Made once, on the first Reskin that finds its template, and then only moved and scaled.
    /// </summary>
    SceneObject? glow;
    bool inCave;
    /// <summary>
    /// Together with DisplayedLeagueLevel it tells whether a profile update changes anything
    /// visible.
    /// </summary>
    int displayedLevel;

    public static FortressSkinningComponent? Instance { get; private set; }

    public SceneObject RootObject { get; private set; } = null!;

    /// <summary>The league whose flags and banners are shown on the player's own fortress.</summary>
    public int DisplayedLeagueLevel { get; set; }

    /// <summary>Null for the fortresses of players.</summary>
    static int? OutpostLook => KingdomBattleInfo.Current?.AttackType switch
    {
        KingdomBattleInfo.KingdomAttackType.Camp => Marauders,
        >= KingdomBattleInfo.KingdomAttackType.CitadelRook and <= KingdomBattleInfo.KingdomAttackType.Citadel => Citadel,
        _ => null,
    };

    static PlayerProfile? Owner =>
        FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;

    public void Create()
    {
        RootObject = new("fortressSkinningRenderer");
        RootObject.With(merged = new MeshRenderer { Enabled = false });
        EventManager.Instance.AddListener<RoomDragEditingSelectedGridPosChangedEvent>(this, OnChanged);
        EventManager.Instance.AddListener<RoomOnEndPlacementEvent>(this, OnChanged);
        EventManager.Instance.AddListener<GameStateDeserialized>(this, OnNewFortress);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        LoadFortressDependenciesComplete.AddListener(this, OnLoaded);
        BuildModeRevertedEvent.AddListener(this, Reskin);
        BuildModeCombineMeshEvent.AddListener(this, OnCombine);
        Instance = this;
    }

    public void Destroy()
    {
        // The pieces are cleared before the root goes, because each has to end its own listening
        // and Clear still writes to the merged renderer.
        Instance = null;
        Clear();
        Scene.Destroy(RootObject);
    }

    /// <summary>Gatekeepers stand in the open.</summary>
    public void Reskin(bool combineMesh)
    {
        if (KingdomBattleInfo.Current is { } battle)
        {
            // Leaves before Clear, so pieces that exist already stay as they are.
            if (battle.IsGateKeeper) return;
            // In a battle the pieces stay separate, whatever the caller asked for.
            combineMesh = false;
        }
        Clear();
        foreach (var room in RoomPlacementRegister.Instance)
        {
            foreach (var (type, offset) in SkinRules.PiecesOf(room)) Add(renderObjects, room, type, offset);
            foreach (var type in SkinRules.FlanksOf(room)) Add(flanks, room, type, 0);
        }
        if (combineMesh && renderObjects.Count > 0) OnCombine(true);
        Shine();
    }

    /// <summary>Shows the light of all rooms around the house.</summary>
    void Shine()
    {
        if (glow is null && Templates.Find("fortress-glow") is { } template) glow = Templates.Copy(template, RootObject.Transform);
        if (glow is null || RoomPlacementRegister.Instance.Count == 0) return;
        var corners = RoomPlacementRegister.Instance.Select(room =>
            (From: GridSpaceConvertor.ToWorldSpacePosition(room), Size: GridSpaceConvertor.ToWorldSpaceScale(room))).ToList();
        var min = corners.Select(room => room.From).Aggregate(Vector3.Min);
        var max = corners.Select(room => room.From + room.Size).Aggregate(Vector3.Max);
        // For rooms that span (0, 0) to (20, 10), the centre is (10, 5) and the scale 90 by 80.
        // The margin is added once to the whole width and height, not to each side. Rooms have no
        // depth, so the Z scale is 1.
        glow.Transform.LocalPosition = ((min + max) / 2) with { Z = GlowDepth };
        glow.Transform.LocalScale = max - min + new Vector3(GlowMargin, GlowMargin, 1);
    }

    void Add(List<FortressSkinRenderObject> pieces, IRoom room, Type type, int offset)
    {
        if (TemplateOf(room, type) is { } template) pieces.Add(new(room, RootObject.Transform, type, offset, template));
    }

    /// <summary>Null for pieces that a cave doesn't have.</summary>
    string? TemplateOf(IRoom room, Type type)
    {
        // Comes before the other looks, so a cave overrides them. LeftMid is 4 and gets the plain
        // wall, RightMid is 5 and gets the right one; towers, roofs and internal walls are left
        // out.
        if (inCave) return type > Type.RightMid ? null : (int)type % 2 == 0 ? CaveWall : CaveWall + "_Right";
        if (OutpostLook is { } look) return $"Template_Skin_Level{look}_{PieceNames[(int)type]}_01_Atlas";
        // Without a loaded owner the look of level 1 is used.
        var shape = FortressSkinRenderObject.ShapeOf(type, Tables.HoldLooks[Math.Max(1, Owner?.Level ?? 1)]);
        // Staircase caps have no underground variant in this scheme, so they keep the normal name.
        var sunken = type != Type.Staircase
            && Grid.Instance.CellVerified(room.GridPos)?.HasProperty(GridCell.PropertiesMasks.Underground) == true;
        // Shapes count from 0 and template names from 1: shape 0 gives Level1, and shape 7 or more
        // gives Level8.
        return $"Template_Skin_Level{Math.Clamp(shape + 1, 1, Levels)}_{(sunken ? "Under_" : "")}{PieceNames[(int)type]}_01_Atlas";
    }

    void Clear()
    {
        foreach (var piece in renderObjects.Concat(flanks)) piece.Destroy();
        renderObjects.Clear();
        flanks.Clear();
        (merged.Mesh, merged.FarMesh, merged.Enabled) = (null, null, false);
    }

    /// <summary>One mesh is drawn faster than many.</summary>
    void OnCombine(bool combine)
    {
        // With false, nothing is rebuilt: the mesh merged earlier is shown again, if there is one.
        if (combine)
        {
            // Goes back to the single pieces first, so that they and not an outdated mesh are seen
            // if there is nothing to merge.
            ShowMerged(false);
            var shown = renderObjects.Concat(flanks).SelectMany(piece => piece.Meshes).ToList();
            if (shown.Count == 0) return;
            // One material draws the whole mesh, so the pieces have to share it.
            merged.SharedMaterial = shown[0].SharedMaterial;
            // Places are baked in with the world matrices; a piece moved later stays put in the
            // merged mesh until the next merge.
            merged.Mesh = Mesh.Merge([.. shown.Select(renderer => (renderer.Mesh!, renderer.Transform.ToWorld))]);
            // A piece without a far mesh lends its normal one, so it doesn't vanish at a distance.
            merged.FarMesh = Mesh.Merge([.. shown.Select(renderer => (renderer.FarMesh ?? renderer.Mesh!, renderer.Transform.ToWorld))]);
        }
        ShowMerged(true);
    }

    void ShowMerged(bool show)
    {
        // Does nothing if the state is right already, or if no mesh was merged; otherwise the
        // pieces would be hidden with nothing in their place.
        if (merged.Enabled == show || show && merged.Mesh is null) return;
        merged.Enabled = show;
        foreach (var piece in renderObjects.Concat(flanks))
            foreach (var renderer in piece.Meshes) renderer.Enabled = !show;
    }

    /// <summary>
    /// Rooms are still being moved about, so the pieces stay separate.
    /// </summary>
    void OnChanged() => Reskin(false);

    void OnNewFortress()
    {
        (DisplayedLeagueLevel, displayedLevel) = (Owner?.LeagueLevel ?? 0, Owner?.Level ?? 1);
        Reskin(true);
    }

    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        var (league, level) = (update.Current.LeagueLevel, update.Current.Level);
        // Ignores updates while someone else's fortress is shown, and those that change neither
        // league nor level.
        if (!FortressJSONSerialization.IsLocalPlayer || (league, level) == (DisplayedLeagueLevel, displayedLevel)) return;
        (DisplayedLeagueLevel, displayedLevel) = (league, level);
        foreach (var room in RoomPlacementRegister.Instance) RoomsRenderer.Instance?.GetRenderObjectFor(room)?.ShowLeague();
        // Passes on the current state, so a merged fortress is merged again and one with separate
        // pieces stays separate.
        if (renderObjects.Count > 0) Reskin(merged.Enabled);
    }

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        if (entered.StateType == typeof(GameModeBuildState)) ShowMerged(false);
    }

    /// <summary>
    /// Only notes the kind of place; walls change at the next Reskin, so this has to come before
    /// it.
    /// </summary>
    void OnLoaded(int leagueLevel) => inCave = KingdomBattleInfo.Current?.AttackType == KingdomBattleInfo.KingdomAttackType.CrystalCave;
}
