/*
 * Turns the head of a turret and lets it fire shots that are only drawn. On each update Aim takes
 * the nearest airship bound for the building's owner as target and may launch a shot, FacesTarget
 * turns the head, and LookSomewhere picks a random direction when the last target has been faced
 * long enough. Fly moves the shot and puts an explosion in its place at the end. A new shot has to
 * wait until both are gone.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace ZarnClient.Kingdoms;

/// <summary>
/// The head of a defending building on the kingdom map. It looks around, and shoots at airships that fly against its owner. That is only to
/// be seen: what it costs the raiders is up to the game service.
/// </summary>
public sealed class KingdomCardTurret : Component
{
    /// <summary>
    /// Awareness is wider than Range: an airship at a distance of 12 is followed by the head but
    /// not shot at.
    /// </summary>
    const float RotationSpeed = 2, FacingError = 10, Awareness = 14, Range = 9, SecondsBetweenShots = 2.5f, ProjectileSpeed = 9, Hit = 1.7f;

    static readonly (float Least, float Most) SecondsToLook = (1, 5);

    /// <summary>The part that turns; its back is its front.</summary>
    public required Transform rotateBoneTransform;

    public required SceneObject projectileVFXTemplate, projectileExplosionVFXTemplate;

    SceneObject? projectile, explosion;
    /// <summary>
    /// The head looks at currentTarget, which may be a random point. projectileTarget only takes
    /// places of airships, so a shot flies on to the last one seen when the head turns away.
    /// </summary>
    Vector3 currentTarget, projectileTarget;
    float timeToFaceTarget, timeToNextShot;
    bool inventoryOpen;

    protected override void OnEnable()
    {
        KingdomMapInventoryMode.AddListener(this, on => inventoryOpen = on);
        LookSomewhere();
    }

    protected override void OnDisable()
    {
        Scene.Destroy(projectile);
        Scene.Destroy(explosion);
        (projectile, explosion) = (null, null);
    }

    protected override void OnUpdate()
    {
        timeToNextShot -= GameTime.Delta;
        if (!inventoryOpen && NearestAirship() is { } airship) Aim(airship);
        // FacesTarget also turns the head, so it has to stand first and run on each update. The
        // time runs down only while the target is faced.
        if (FacesTarget() && (timeToFaceTarget -= GameTime.Delta) <= 0) LookSomewhere();
        Fly();
    }

    Vector3? NearestAirship()
    {
        var owner = SceneObject.Get<KingdomMapBuilding>()!.BuildingOwnerId;
        var places = KingdomMapHelper.RaidManager?.GetInboundAirshipTargets(owner).Where(airship => airship.ActiveInHierarchy)
            .Select(airship => airship.Transform.Position).Where(place => Distance(place) < Awareness).ToArray() ?? [];
        // MinBy would throw on an empty array of vectors, hence the check; null means that there
        // is no target.
        return places.Length > 0 ? places.MinBy(Distance) : null;
    }

    /// <summary>
    /// Each sighting renews the stay of one second, so the head keeps facing the last place for
    /// that long after the airship is lost.
    /// </summary>
    void Aim(Vector3 airship)
    {
        (projectileTarget, currentTarget, timeToFaceTarget) = (airship, airship, 1);
        if (projectile is not null || explosion is not null || timeToNextShot > 0 || Distance(airship) > Range) return;
        timeToNextShot = SecondsBetweenShots;
        projectile = Templates.Copy(projectileVFXTemplate);
        projectile.Transform.Position = rotateBoneTransform.Position;
    }

    /// <summary>A shot follows the airship that it was meant for.</summary>
    void Fly()
    {
        if (explosion?.GetBelow<ParticleSystem>() is { IsAlive: false })
        {
            Scene.Destroy(explosion);
            explosion = null;
        }
        if (projectile is null) return;
        var way = projectileTarget - projectile.Transform.Position;
        // Beyond Hit the way can't be zero, so Normalize has a direction to work with.
        if (way.Length() > Hit)
        {
            projectile.Transform.Position += Vector3.Normalize(way) * ProjectileSpeed * GameTime.Delta;
            return;
        }
        explosion = Templates.Copy(projectileExplosionVFXTemplate);
        explosion.Transform.Position = projectile.Transform.Position;
        Scene.Destroy(projectile);
        projectile = null;
    }

    bool FacesTarget()
    {
        // Points from the target to the head, because the back of the part has to face the target.
        // Without height the head stays level.
        var away = (rotateBoneTransform.Position - currentTarget) with { Y = 0 };
        // A target straight above or below gives no direction, and counts as faced.
        if (away.LengthSquared() < 1e-4f) return true;
        var wanted = Maths.LookRotation(away);
        // A frame of 0.05 seconds turns the head by a tenth of what is left; from half a second on
        // it turns all the way, never beyond.
        var speed = Math.Min(1, RotationSpeed * GameTime.Delta);
        rotateBoneTransform.Rotation = Quaternion.Slerp(rotateBoneTransform.Rotation, wanted, speed);
        return Maths.Angle(rotateBoneTransform.Rotation, wanted) < FacingError;
    }

    void LookSomewhere()
    {
        var (sine, cosine) = MathF.SinCos(Luck.Dice.NextSingle() * MathF.Tau);
        // A point one unit away at the same height; a quarter turn gives the offset (0, 0, 1).
        currentTarget = rotateBoneTransform.Position + new Vector3(cosine, 0, sine);
        timeToFaceTarget = Maths.Lerp(SecondsToLook.Least, SecondsToLook.Most, Luck.Dice.NextSingle());
    }

    float Distance(Vector3 place) => Vector3.Distance(place, rotateBoneTransform.Position);
}
