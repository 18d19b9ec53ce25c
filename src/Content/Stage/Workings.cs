/*
 * Gives a fighting object an animator and the effects of damage. Working looks up a resting and an
 * acting clip by the object's name, adds a squash of the base to the acting one, and uses that
 * same clip for the states Ability1 to Ability5. MotionsOf builds the pairs from a few small
 * makers of clips, which get their curves from Through or, for steady turning, from Curve.Linear.
 */
using Engine;
using Engine.Animation;
using ZarnClient;

namespace Content.Stage;

/// <summary>
/// The animations of turrets and other things that fight: at rest, and for each ability. They smoke and burn before they fall.
/// </summary>
static class Workings
{
    /// <summary>
    /// The names by which clips address moving parts, besides Tilt and Base.
    /// </summary>
    const string Works = "Works", Swings = "Swings";

    /// <summary>The length of an ability's animation, and when its blow falls: at the same share of it as with figures.</summary>
    const float Seconds = 1.25f, Blow = 0.4f * Seconds;

    public static SceneObject Working(this SceneObject thing, string name)
    {
        // Missiles leave before the lookup; its default case would otherwise give them an animator
        // and damage effects too.
        if (name.StartsWith("missile-")) return thing;
        var (rest, act) = MotionsOf(name);
        // With Blow at 0.5 s the base stretches to 1.04 at 0.35 s, is squashed to 0.95 at the
        // blow, springs to 1.03 at 0.62 s and is back at 1 by 1.25 s.
        act = act.Scale("Base", Through((0, 1), (Blow * 0.7f, 1.04f), (Blow, 0.95f), (Blow + 0.12f, 1.03f), (Seconds, 1)));
        return thing.With(
            new Animator(
                [new("Idle", rest) { Tag = "Idle" }, .. from number in Enumerable.Range(1, 5) select Act($"Ability{number}", act)]),
            new HealthEventVFX(new(50, "Damaged"), new(25, "Ruined")));
    }

    /// <summary>
    /// The way back leads to the state named Idle, so that name must stay the same as in Working.
    /// </summary>
    static AnimatorState Act(string name, Clip clip) => new(name, clip) { Tag = name, Ways = [new("Idle") { AtEnd = true, Blend = 0.2f }] };

    /// <summary>
    /// An unknown name still gets an acting clip of full length, so its abilities show the squash
    /// of the base alone.
    /// </summary>
    static (Clip Resting, Clip Acting) MotionsOf(string name) => name switch
    {
        "bolt-thrower" => (Still(), Recoil(1.3f).Move(Works, z: Through((0, 0), (Blow * 0.9f, -1.6f), (Blow, 1.2f), (Seconds, 0)))),
        "tar-spout" or "sunlens" or "ember-mortar" or "tooth-spire" => (Still(), Recoil(1.1f)),
        "winch" or "trapdoor-wheel" or "dicers-wheel" => (Spin(14, 1), Spin(Seconds, 2)),
        "war-gong" =>
            (
                Sway(5, 2),
                new Clip(Seconds).Turn(
                    Works, Through((0, 0), (Blow * 0.8f, -8), (Blow + 0.1f, 34), (Blow + 0.4f, -20), (Blow + 0.65f, 8), (Seconds, 0)))),
        "stair-bell" => (
            Sway(4, 2),
            new Clip(Seconds)
                .Turn(Works, z: Through((0, 0), (0.2f, 26), (0.5f, -26), (0.8f, 20), (1.05f, -10), (Seconds, 0)))
                .Turn(Swings, z: Through((0, 0), (0.25f, -20), (0.55f, 24), (0.85f, -18), (Seconds, 0)))),
        "ossuary-urn" or "keystone" =>
            (Bob(3, 0.35f), new Clip(Seconds).Move(Works, y: Through((0, 0), (Blow * 0.7f, -1.2f), (Blow, 1.8f), (Seconds, 0)))),
        "watch-gate" => (
            Still(),
            new Clip(Seconds)
                .Turn(Works, y: Through((0, 0), (0.3f, 74), (0.9f, 74), (Seconds, 0)))
                .Turn(Swings, y: Through((0, 0), (0.3f, -74), (0.9f, -74), (Seconds, 0)))),
        _ => (Still(), new(Seconds)),
    };

    static Clip Still() => new();

    /// <summary>Turrets look along +z, so a recoil goes to -z.</summary>
    static Clip Recoil(float way) => new Clip(Seconds).Move("Tilt", z: Through((0, 0), (Blow, 0), (Blow + 0.06f, -way), (Seconds, 0)));

    /// <summary>
    /// Linear, because a curve flat at its ends would halt in each round. Whole turns end where
    /// they began: 2 turns are 720 degrees, so the loop shows no jump.
    /// </summary>
    static Clip Spin(float seconds, int turns) =>
        new Clip(seconds) { Loops = true }.Turn(Works, z: Curve.Linear(0, 0, seconds, 360 * turns));

    /// <summary>
    /// Begins and ends at -angle, so that the loop closes: Sway(5, 2) goes from -2 to 2 at 2.5 s
    /// and back.
    /// </summary>
    static Clip Sway(float seconds, float angle) =>
        new Clip(seconds) { Loops = true }.Turn(Works, z: Through((0, -angle), (seconds / 2, angle), (seconds, -angle)));

    static Clip Bob(float seconds, float height) =>
        new Clip(seconds) { Loops = true }.Move(Works, y: Through((0, 0), (seconds / 2, height), (seconds, 0)));

    /// <summary>A curve that is flat at each point.</summary>
    static Curve Through(params (float Time, float Value)[] points) =>
        new([.. points.Select(point => new CurveKey(point.Time, point.Value))]);
}
