/*
 * Builds one outside piece of a room from a template and owns the scene object it makes. The
 * constructor does the whole job in a fixed order: copy, position, fit to the neighbours, collect
 * the meshes, then add the flag and banners. After that only a guild update changes the banners; a
 * change of room or style needs a new piece. FortressSkinningComponent creates the pieces, chooses
 * their templates, switches their Meshes on and off, and must call Destroy on each.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>A piece of the fortress's outside, such as a wall, a corner tower or a roof.</summary>
public sealed class FortressSkinRenderObject
{
    /// <summary>
    /// The order matters: FortressSkinningComponent uses the values as indexes into PieceNames, and
    /// for cave walls it relies on left being even, right being odd, and everything up to RightMid
    /// being a wall.
    /// </summary>
    public enum Type
    {
        LeftBaseOpen, RightBaseOpen, LeftBaseClosed, RightBaseClosed, LeftMid, RightMid, LeftTop, RightTop, Overhang, Roof, OverhangRoof,
        Staircase, LeftBaseOpenInternal, RightBaseOpenInternal, LeftMidInternal, RightMidInternal,
    }

    const string FreeSide = "Free", WholeRoof = "Whole", Whim = "Whim ", FlagParent = "LeagueFlagParent";

    /// <summary>
    /// Has the order of BannerRenderer.Leagues, because AddFlag picks an entry by
    /// BannerRenderer.LeagueIndex.
    /// </summary>
    static readonly string[] LeagueLevelFlags = [.. BannerRenderer.Leagues.Select(league => $"Template_WP_{league}_Flag")];

    readonly SceneObject renderObject;

    public FortressSkinRenderObject(IRoom room, Transform parent, Type type, int gridOffset, string template)
    {
        (Room, PieceType) = (room, type);
        if (Templates.Find(template) is { } found) renderObject = Templates.Copy(found, parent);
        else
        {
            // A missing template leaves an empty object, so the later steps still have something
            // to place and destroy.
            Log.Error($"Skinning template not in register: {template}");
            renderObject = new(template);
            renderObject.Transform.SetParent(parent);
        }
        SetGridPosition(gridOffset);
        // Must follow SetGridPosition, since half a roof is shifted relative to the position set
        // there.
        Fit(gridOffset);
        // Collected after Fit has switched parts on and off, and before flags and banners are
        // added, so those stay out of the merged mesh and remain visible beside it.
        Meshes = [.. renderObject.GetAllBelow<MeshRenderer>()
            .Where(renderer => renderer is { IsRunning: true, Mesh: not null, SharedMaterial.Shader: "lit" })];
        // A room whose cell can't be verified counts as above ground here.
        if (Grid.Instance.CellVerified(room.GridPos) is not { } cell || !cell.HasProperty(GridCell.PropertiesMasks.Underground)) AddFlag();
        BannerRenderer.CreateGuildAndLeagueBanners(renderObject);
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
    }

    public IRoom Room { get; }
    public Type PieceType { get; }

    /// <summary>The visible meshes of the piece.</summary>
    public IReadOnlyList<MeshRenderer> Meshes { get; }

    /// <summary>Which shape the piece has in the owner's style.</summary>
    public static int ShapeOf(Type type, HoldLookRow style) => type switch
    {
        Type.LeftMid or Type.RightMid or Type.LeftMidInternal or Type.RightMidInternal => style.MiddleWalls,
        Type.LeftTop or Type.RightTop or Type.Staircase => style.TopWalls,
        Type.Overhang or Type.Roof or Type.OverhangRoof => style.Roofs,
        _ => style.BottomWalls,
    };

    public void Destroy()
    {
        Listening.End(this);
        Scene.Destroy(renderObject);
    }

    /// <summary>The offset along the room's side, in halves of it.</summary>
    void SetGridPosition(int gridOffset)
    {
        if (Grid.Instance.CellVerified(Room.GridPos) is null) return;
        var along = gridOffset * 0.5f;
        // Shares of the room's size, from its lower left corner. With offset 1, a roof gets (0.5,
        // 1), the middle of the top edge, and RightMid gets (1, 0.5), halfway up the right side.
        var share = PieceType switch
        {
            Type.Overhang or Type.OverhangRoof => new(along, 0, 1),
            Type.Roof => new(along, 1, 1),
            Type.Staircase => new(along, along, 1),
            Type.RightTop => Vector3.One,
            _ => new Vector3(IsRight ? 1 : 0, along, 1),
        };
        renderObject.Transform.LocalPosition = GridSpaceConvertor.ToWorldSpacePosition(Room)
            + GridSpaceConvertor.ToWorldSpaceScale(Room) * share;
        // towers are made for the right corner and mirrored for the left one
        if (PieceType == Type.LeftTop)
            foreach (var child in renderObject.Transform.Children) child.LocalScale *= new Vector3(-1, 1, 1);
    }

    bool IsRight => PieceType is Type.RightBaseOpen or Type.RightBaseClosed or Type.RightMid or Type.RightTop
        or Type.RightBaseOpenInternal or Type.RightMidInternal;

    /// <summary>A wall is thick where nothing is beside it. Two halves make a roof.</summary>
    void Fit(int gridOffset)
    {
        renderObject.Transform.Child(FreeSide)?.SceneObject.SetActive(SkinRules.IsFree(Room, IsRight, gridOffset));
        // chooses one of the optional decorations by the room's position
        var whims = renderObject.Transform.Children.Where(child =>
            child.SceneObject.Name.StartsWith(Whim, StringComparison.Ordinal)).ToArray();
        // The same position gives the same choice after each reskin. With three decorations, x =
        // 2, y = 1 and offset 0, 7 % 3 shows entry 1. Without decorations the loop doesn't run, so
        // nothing is divided by zero.
        for (var i = 0; i < whims.Length; i++)
            whims[i].SceneObject.SetActive(i == (Room.GridPos.x * 3 + Room.GridPos.y + gridOffset) % whims.Length);
        if (renderObject.Transform.Child(WholeRoof) is not { } whole) return;
        // A half uses the mesh on the object itself, the full roof is the child; just one of them
        // is shown.
        var isHalf = Room.GridSize.x == 2 && SkinRules.IsUnderOneRoof(Room);
        whole.SceneObject.SetActive(!isHalf);
        if (renderObject.Get<MeshRenderer>() is { } half) half.Enabled = isHalf;
        if (!isHalf || gridOffset != 1) return;
        // The second half starts at the middle of the room. It moves on to the right edge and is
        // mirrored, so that it reaches back to the middle and meets the first half.
        renderObject.Transform.LocalPosition += new Vector3(GridSpaceConvertor.ToWorldSpaceScale(Room).X / 2, 0, 0);
        renderObject.Transform.LocalScale = new(-1, 1, 1);
    }

    void AddFlag()
    {
        // The flag's parent has to be the first child of a tower, or no flag is added.
        if (PieceType is not (Type.LeftTop or Type.RightTop)
            || renderObject.Transform.Children is not [{ SceneObject.Name: FlagParent } parent, ..])
        {
            return;
        }
        if (Templates.Find(LeagueLevelFlags[BannerRenderer.LeagueIndex]) is not { } template) return;
        var flag = Templates.Copy(template, parent);
        // Speeds from 0.85 to just under 1.15 keep the flags from waving in step.
        if (flag.GetBelow<Animator>() is { } animator) animator.Speed = 0.85f + 0.3f * Luck.Dice.NextSingle();
    }

    void OnGuildUpdated() => BannerRenderer.ShowLocalGuild(renderObject);
}
