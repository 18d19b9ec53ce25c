/*
 * Turns a packed description of an ability's reach into outlines, a pulse, a leash line and
 * routes. The ability's properties have to be set first; then SetData decodes the packed value and
 * builds the shapes, and OnLateUpdate moves them until Disable resets the state. In battle the
 * base class's UpdateTargets drives the position and the highlights through the overrides of
 * SetCastPosition and GetAbilityTargets; without a simulation the position comes from
 * CasterTransform. SetOutlines leaves the centre's offset in positionTransform, where SetLeash
 * reads it, so outlines must be set before the leash.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnClient.UI.PreviewData;
using Cells = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient.UI;

/// <summary>
/// Shows where an ability will act: an outline with a pulse, a line from the caster, and the paths of characters that it moves.
/// </summary>
public sealed class AbilityPreview : AbilityPreviewBase
{
    /// <summary>The width of lines and the length of their pattern, both by the camera's distance.</summary>
    public sealed record ZoomData(Curve LineWidth, Curve LineTiling)
    {
        public void SetZoomLevel(float distance, LineRenderer line) =>
            (line.Width, line.Tiling) = (LineWidth.Evaluate(distance), LineTiling.Evaluate(distance));
    }

    /// <summary>
    /// These are added to or used as half sizes: a height of 4 gives a rectangle 8 units tall, and
    /// the margin widens it by 2 on each side.
    /// </summary>
    const float RectangularMargin = 2, DirectionalHeight = 4, DirectionalFlyingHeight = 8;

    static readonly Vector3 Nowhere = new(-1);

    /// <summary>The first is mirrored when the ability points left. The second is moved to the middle of the outline.</summary>
    public required Transform scaleTransform, positionTransform;

    public required LineRenderer maxAOE, minAOE, leash;
    public required Pulse pulse;
    public required AbilityPreviewRoutes routes;
    public required ZoomData zoomData;
    public float rectangularCornerSize = 0.25f, globalRange = 300;
    public int maxSegments = 45;
    /// <summary>
    /// Shares of the rectangle's width and height, measured from the caster's side and the bottom:
    /// (0, 0.5) starts the line at the caster, halfway up.
    /// </summary>
    public Vector2 directionalLeashStartLocation = new(0, 0.5f);

    Vector2 cachedRange;
    Vector3 lastUpdatedCastPosition = Nowhere;
    PreviewData previewData;

    /// <summary>The item of the fortress whose range is shown.</summary>
    public IBuildItem? CurrentBuildItem { get; set; }

    /// <summary>
    /// Hides the component's own property and tells whether a preview is loaded. Disable makes it
    /// false by resetting the data, which stops OnLateUpdate.
    /// </summary>
    public new bool Enabled => previewData.AsInt != 0;

    protected override AbilityRow ShownAbility => previewData.HasFlags(Flags.UseRootIndex) ? Ability! : base.ShownAbility;

    public void Init() => maxAOE.Loop = minAOE.Loop = true;
    public void Deinit() => routes.Clear();

    public void SetData(int packed)
    {
        previewData = Deserialize(packed);
        SetCastPosition();
        // Needs the cast position from the line before, because a room outline depends on the cell
        // there.
        cachedRange = SetOutlines();
        pulse.StartPulse(previewData.HasFlags(Flags.ReversePulse));
        SetLeash();
        routes.SetPreview(previewData, CombatantId == 0 ? null : CombatUtilities.GetCombatantFromId(CombatantId),
            Sim?.AbilityManager.GetAbility(Ability!, AbilityLevel)?.TuningData);
    }

    public override void Disable()
    {
        base.Disable();
        (lastUpdatedCastPosition, previewData, CurrentBuildItem) = (Nowhere, default, null);
        ClearOutlines();
        Outlines.Clear(leash);
        routes.Disable();
    }

    protected override int GetSpawnLevel(AbilityTuningData tuning) =>
        previewData.HasFlags(Flags.UseRootIndex) ? AbilityLevel : base.GetSpawnLevel(tuning);

    protected override bool GetAbilityTargets(int casterId, Int3 position)
    {
        if (!previewData.HasFlags(Flags.TargetsFromPath)) return base.GetAbilityTargets(casterId, position);
        // A path can arrive while turn and pointer stay the same, so this goes round the base's
        // early exit and collects the targets at each call.
        routes.GetTargets(casterId, Ability!, AbilityLevel, FillList);
        return true;
    }

    protected override void OnLateUpdate()
    {
        if (!Enabled) return;
        // UpdateTargets also sets DirectionModifier and CastPosition, so it must run before both
        // are used below.
        if (Sim is not null) UpdateTargets();
        else if (CasterTransform is { } item) CastPosition = AtHome(item);
        Transform.Position = CastPosition;

        var distance = World.Camera is { } camera ? Vector3.Distance(camera.Transform.Position, Transform.Position) : 100;
        zoomData.SetZoomLevel(distance, maxAOE);
        zoomData.SetZoomLevel(distance, minAOE);
        scaleTransform.LocalScale = new(previewData.IsDirectional ? DirectionModifier : 1, 1, 1);
        if (CastPosition != lastUpdatedCastPosition)
        {
            lastUpdatedCastPosition = CastPosition;
            // This outline depends on the cell under the cast position; the others move along with
            // Transform and keep their size.
            if (previewData.Range == RangeType.RoomAoE) SetOutlines();
        }
        pulse.Update(GameTime.RealDelta, DirectionModifier, previewData);
        SetLeash();
        routes.Update(CastPosition);
    }

    /// <summary>An item that is being placed changes its size and hops. The preview stays at the place where the item will act.</summary>
    Vector3 AtHome(Transform item)
    {
        // The position includes the parent's scale, so the surplus is taken off. With a parent at
        // height 10, a scale of 1.2 and a local height of 5, the item is at 16; minus 0.2 * 5 this
        // gives 15, as without scaling. For an anchored room the whole sideways offset is taken
        // off, which leaves the parent's X.
        var (at, scale, local) = (item.Position, item.Parent?.LocalScale ?? Vector3.One, item.LocalPosition);
        var anchored = previewData.HasFlags(Flags.AnchorToCaster) && AbilityType == CardType.Room;
        return new(at.X - (anchored ? scale.X * local.X : 0), at.Y - (scale.Y - 1) * local.Y + PreviewOffset, SpellPreviewShift);
    }

    protected override void SetCastPosition()
    {
        var touched = ScreenInputTransform.GetTouchWorldPosition(ScreenPos);
        if (AbilityType == CardType.Spell)
        {
            CastPosition = (CombatUtilities.SpellCastingNodeFromWorldPosition((Int3)touched) is { } node ? (Vector3)node.Position : touched)
                + new Vector3(0, PreviewOffset, 0);
        }
        else if (previewData.HasFlags(Flags.AnchorToCaster) && CasterTransform is { } caster)
            CastPosition = caster.Position + new Vector3(0, PreviewOffset, 0);
        else CastPosition = PointInRangeOfCaster((CasterTransform?.Position.Y ?? 0) + PreviewOffset);
    }

    /// <summary>The point nearest to the pointer that the ability can reach.</summary>
    Vector3 PointInRangeOfCaster(float startHeight)
    {
        var touched = ScreenInputTransform.GetTouchWorldPosition(ScreenPos);
        if (CasterTransform?.Position is not { } caster) return touched;
        var way = new Vector3(touched.X - caster.X, touched.Y - caster.Y, 0);
        var length = way.Length();
        // Goes towards the pointer by the shorter of distance and reach. With a reach of 10 and
        // the pointer 30 right and 40 above, the distance is 50 and the point is 6 right and 8
        // above. At distance 0 there is no direction to divide out, so the caster's place is used.
        var at = length > 0
            ? caster + way / length * Math.Min(length, Ability!.Range * AStarInterface.NodeDistance)
            : caster;
        return Ability!.Has(AbilityOptions.RestrictToSameLevel) ? at with { Y = startHeight } : at;
    }

    Vector2 SetOutlines()
    {
        if (previewData.Outline is Shape.Circle or Shape.Dome) return CircularRange();
        if (previewData.Outline == Shape.Rectangle) return RectangleRange();
        ClearOutlines();
        return default;
    }

    void ClearOutlines()
    {
        Outlines.Clear(maxAOE);
        Outlines.Clear(minAOE);
        pulse.Clear();
    }

    Vector2 CircularRange()
    {
        var global = previewData.Range == RangeType.Global;
        Vector2 half = previewData.Range switch
        {
            RangeType.Range or RangeType.RangeDirectional => new(GetRange),
            RangeType.AoERange => new(GetAoeRange),
            RangeType.RangeWithHeight => new(GetRange, GetAoeHeight),
            RangeType.Global => new(globalRange),
            _ => default,
        };
        // A rectangle may have moved the centre before; a circle lies around the cast position
        // itself.
        positionTransform.LocalPosition = default;
        var dome = previewData.Outline == Shape.Dome;
        if (global) Outlines.Clear(maxAOE);
        else Outlines.Circle(maxAOE, maxSegments, half.X, half.Y, dome);
        if (previewData.HasFlags(Flags.ForceDownwardPulse))
            pulse.SetDirectional(global, half.X, GetRange, new(0, -1, (int)GetRange), withOffset: false);
        else pulse.SetCircular(global, half.X, half.Y, dome, maxSegments);
        if (GetMinRange is var least and > 0) Outlines.Circle(minAOE, maxSegments, least, least, dome);
        else Outlines.Clear(minAOE);
        return half;
    }

    Vector2 RectangleRange()
    {
        // In direction, x and y both nonzero mean a pulse to all sides. A zero in one of them
        // leaves a single axis, and z then carries the rounded half length.
        var (half, offset, direction) = (Vector2.Zero, Vector2.Zero, new Int3(1, 1, 1));
        var global = previewData.Range == RangeType.Global;
        switch (previewData.Range)
        {
            case RangeType.Range: half = new(GetRange); break;
            case RangeType.AoERange: half = new(GetAoeRange, GetAoeHeight); break;
            case RangeType.RangeWithHeight: half = new(GetRange, GetAoeHeight); break;
            case RangeType.RangeDirectional or RangeType.RangeDirectionalFlying:
                // Half the reach serves both as half width and as offset, so the near edge lies at
                // the caster. A reach of 10 gives a centre 5 ahead and edges at 0 and 10, before
                // the margin is added.
                var ahead = Ability!.Range * AStarInterface.NodeDistance * 0.5f;
                half = offset = new(ahead, previewData.Range == RangeType.RangeDirectional ? DirectionalHeight : DirectionalFlyingHeight);
                direction = new(1, 0, (int)MathF.Round(ahead));
                break;
            case RangeType.RoomAoE: SetRoomAoERanges(ref half, ref offset, ref direction); break;
            case RangeType.Global: half = new(globalRange); break;
        }
        positionTransform.LocalPosition = new(offset, 0);
        half.X += RectangularMargin;
        if (global) Outlines.Clear(maxAOE);
        else Outlines.Rectangle(maxAOE, half.X, half.Y, maxSegments, rectangularCornerSize);
        Outlines.Clear(minAOE);
        if (direction.x != 0 && direction.y != 0) pulse.SetRectangular(global, half.X, half.Y);
        else pulse.SetDirectional(global, half.X, half.Y, direction, withOffset: true);
        return half;
    }

    /// <summary>Sets the size to the rows of rooms above and below the target cell that the ability reaches.</summary>
    void SetRoomAoERanges(ref Vector2 half, ref Vector2 offset, ref Int3 direction)
    {
        Room ??= Tables.Rooms[StairPlacementOperations.StairCapRoomTypeHashId];
        var grid = Grid.Instance;
        var at = Cells.FromNavNodeSpace(new Vector2(CastPosition.X, CastPosition.Y) / AStarInterface.NodeDistance);
        if (grid.CellVerified(at) is not { } cell) return;
        half.X = cell.ToNavNodeScaler.x * Room.Width * AStarInterface.NodeDistance * 0.5f;
        var under = IsUnder(at.x, at.y);
        var reach = Ability!.Range;
        var (column, top, bottom) = (at.x, at.y, at.y);
        // A reach of 0 inside a room covers the whole room, whichever of its cells is the target:
        // a room at row 2 with 3 rows spans rows 2 to 4.
        if (reach == 0 && cell.Room is { } room)
        {
            (column, bottom, top) = (room.GridPos.x, room.GridPos.y, room.GridPos.y + room.GridSize.y - 1);
            direction.x = 0;
            if (previewData.HasFlags(Flags.ForceDownwardPulse)) direction.y = -1;
        }
        else if (reach > 0)
        {
            // 0 reaches both ways, 1 only up and 2 only down.
            var way = Ability!.BehaviorDirection;
            if (way is 1 or 2) direction.x = 0;
            if (way == 2) direction.y = -1;
            if (way is 0 or 1)
            {
                top = Math.Min(at.y + reach, grid.Height - 1);
                // If the last row and the target are not both underground or both above ground,
                // one more row is added. From row 3 a reach of 2 ends at row 5, or at row 6 if
                // just one of rows 3 and 5 is underground. The last row of the grid is the limit.
                if (top < grid.Height - 1 && IsUnder(column, top) != under) top++;
            }
            if (way is 0 or 2)
            {
                bottom = Math.Max(at.y - reach, 0);
                if (bottom > 0 && IsUnder(column, bottom) != under) bottom--;
            }
        }
        var upper = Cells.ToWorldSpacePosition(new Int2(column, top), Cells.SubCellPositions.TopHoriz);
        var lower = Cells.ToWorldSpacePosition(new Int2(column, bottom), Cells.SubCellPositions.BottomHoriz);
        half.Y = (upper.y - lower.y) * 0.5f;
        direction.z = (short)MathF.Round(half.Y);
        // The middle of the covered rows, relative to the cast position. With a lower edge at 20,
        // an upper edge at 60 and the cast position at 30, half.Y is 20 and the offset is 10.
        offset.Y = half.Y + lower.y - CastPosition.Y;

        bool IsUnder(int x, int y) => grid.CellVerified(x, y)?.HasProperty(GridCell.PropertiesMasks.Underground) == true;
    }

    void SetLeash()
    {
        if (AbilityType != CardType.Ability) Outlines.Clear(leash);
        else if (previewData.Leash is LeashType.Leash or LeashType.LeashedPath && CasterTransform is { } caster)
        {
            var from = caster.Position + new Vector3(0, PreviewOffset, 0);
            leash.SetPoints(from, PointInRangeOfCaster(from.Y));
        }
        else if (previewData.Leash == LeashType.Directional)
        {
            // Twice the centre's offset is the far corner of the box, before the margin. A centre
            // at (5, 4) with shares (0, 0.5) gives (0, 4). A local position does not contain the
            // mirroring by scaleTransform, so X gets its sign here.
            var offset = positionTransform.LocalPosition
                * new Vector3(2 * directionalLeashStartLocation.X * DirectionModifier, 2 * directionalLeashStartLocation.Y, 1);
            var start = Transform.Position + offset;
            leash.SetPoints(start, start with
            {
                X = Transform.Position.X + DirectionModifier * Ability!.Range * AStarInterface.NodeDistance,
            });
        }
        else if (previewData.Leash is LeashType.Down or LeashType.Up)
        {
            var middle = maxAOE.Transform.Position;
            // The sign swaps the two ends, so the line runs from bottom to top for Up and from top
            // to bottom for Down.
            var half = new Vector3(0, previewData.Leash == LeashType.Up ? cachedRange.Y : -cachedRange.Y, 0);
            leash.SetPoints(middle - half, middle + half);
        }
        else Outlines.Clear(leash);
    }
}
