using System.Numerics;
using ZarnCore;

namespace ZarnClient;

/// <summary>A hero, and the point between him and his target that should be visible.</summary>
sealed class FollowedHero(int combatantId)
{
    readonly Combatant? combatant = CombatUtilities.GetCombatantFromId(combatantId);
    BaseObject? target;
    bool hasPlace, waits;

    public int CombatantId => combatantId;
    public Vector3 Position { get; private set; }
    public Vector3 TargetPosition { get; private set; }

    /// <summary>He has a place and has begun.</summary>
    public bool Active => hasPlace && !waits;

    /// <summary>The camera stays with him.</summary>
    public bool InView { get; set; }

    public void MoveTo(Vector3 position)
    {
        TargetPosition += position - Position;
        Position = position;
        hasPlace = true;
    }

    /// <summary>Raiders of a later wave stand unseen at the portal until their time has come.</summary>
    public void SeeWhetherHeWaits() =>
        waits = combatant?.Id == combatantId && combatant.CombatStats.HasStatus(StatusBehaviorID.StartDelay);

    public void UpdateTargetPosition(Vector2 range, float lerp)
    {
        var goal = Opponent() is { } opponent
            && Math.Abs(Position.X - opponent.X) < range.X
            && Math.Abs(Position.Y - opponent.Y) < range.Y
            ? opponent
            : Position;
        var moved = Vector3.Lerp(TargetPosition, goal, lerp);
        TargetPosition = new(moved.X, moved.Y, 0);
    }

    Vector3? Opponent()
    {
        if (combatant?.Id != combatantId || combatant.TargetCombatantId is not (not 0 and var id)) return null;
        if (target?.RenderObject.Id != id) target = Accessors.CombatRenderer?.GetSpawnedObject(id);
        return target?.RenderObject is { } shown && shown.Id == id ? shown.Root.Transform.Position : null;
    }
}
