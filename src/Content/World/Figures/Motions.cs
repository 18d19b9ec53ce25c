/*
 * Builds the keyframe clips of a figure and wires them into an animator. `Of` picks the rest pose
 * for what the figure holds, lets `All` choose a `Motion` per state name, and turns each into a
 * clip whose angles are added to that pose. `Animate` then wraps finished clips in fresh states
 * through `State`, which supplies the transitions and handlers. The two halves meet only through
 * state names, so a name in `All`, in `State` and as the target of a transition must be spelled
 * alike. Times inside a motion are shares from 0 to 1 of its length, and angles are degrees.
 */
using System.Numerics;
using Engine.Animation;
using static Content.World.Figures.Bone;

namespace Content.World.Figures;

/// <summary>The animations that all figures share: standing, walking, arriving, cheering and falling; and the blows.</summary>
static class Motions
{
    /// <summary>Figures walk and fight in profile. They are turned this far towards the player, so that he sees their faces.</summary>
    const float ToPlayer = 44;

    /// <summary>
    /// Used twice: as the state that `All` pairs with `Lie`, and as the target of the transition
    /// out of "Death". It also becomes the state's tag through the last arm of `State`, so renaming
    /// it changes what the game can look for.
    /// </summary>
    const string Destroy = "Destroy";

    /// <summary>
    /// Taken when the clip has run out, without any condition. The one instance is shared by the
    /// arriving states and the blows of all animators, so a change to it reaches all of them.
    /// </summary>
    static readonly Transition ToIdle = new("Idle") { AtEnd = true, Blend = 0.15f };

    /// <summary>
    /// Gives only the bones that differ from zero; `ToClip` takes zero for a bone that is missing.
    /// The angles are added to every key of every motion, so they shift blows and falls as well as
    /// the idle. With a staff, the swing's wind-up of 120 for `ArmR` becomes 120 + 38 = 158, and
    /// the 10 for `HandR` becomes 10 - 38 = -28. A change here therefore moves the weapon in all
    /// the clips of that hold.
    /// </summary>
    public static Dictionary<Bone, Vector3> Rest(Hold hold) => hold switch
    {
        Hold.Staff => Pose((ArmR, 38, 0, -10), (HandR, -38, 0, 10), (ArmL, 4, 0, 10)),
        Hold.Shield => Pose((ArmL, 58, -6, 4), (HandL, -52, 0, 0), (ArmR, 8, 0, -12)),
        Hold.Club => Pose((ArmR, 34, 0, -16), (HandR, -8, 0, 12), (ArmL, 4, 0, 12)),
        Hold.ClubAndShield => Pose((ArmL, 52, -6, 6), (HandL, -46, 0, 0), (ArmR, 34, 0, -16), (HandR, -8, 0, 12)),
        Hold.Pot => Pose((ArmR, 56, 0, -8), (HandR, -56, 0, 8), (ArmL, 40, 0, 8), (HandL, -40, 0, 0)),
        Hold.Bow => Pose((ArmL, 46, 0, 8), (HandL, -46, 0, 0), (ArmR, 14, 0, -10)),
        Hold.Knives => Pose((ArmL, 40, -8, 12), (ArmR, 40, 8, -12), (HandL, -14, 0, 0), (HandR, -14, 0, 0)),
        Hold.Drum => Pose((ArmL, 50, -14, -6), (ArmR, 50, 14, 6), (HandL, -20, 0, 0), (HandR, -20, 0, 0)),
        _ => Pose((ArmL, 4, 0, 9), (ArmR, 4, 0, -9)),
    };

    /// <summary>
    /// Each bone may appear once: `ToDictionary` throws on a second entry for the same bone.
    /// </summary>
    static Dictionary<Bone, Vector3> Pose(params (Bone Bone, float X, float Y, float Z)[] angles) =>
        angles.ToDictionary(angle => angle.Bone, angle => new Vector3(angle.X, angle.Y, angle.Z));

    /// <summary>All animations of a figure, by the names that the game uses. The game notices the end of a death by its tag.</summary>
    public static IEnumerable<(string State, Clip Clip)> Of(FigureAttribute figure)
    {
        // Worked out at the call itself and captured by the query below, so all clips of the
        // figure rest on the same pose.
        var rest = Rest(figure.Holds);
        // The query is lazy, and every pass over it builds the motions and clips again. To share
        // clips between animators, store the result in a list or array first and hand that to
        // `Animate`.
        return from motion in All(figure) select (motion.State, motion.Motion.ToClip(rest).WithSounds(motion.State, figure));
    }

    /// <summary>Each animator needs its own states; the clips are shared.</summary>
    public static Animator Animate(IEnumerable<(string State, Clip Clip)> clips) =>
        new([.. clips.Select(one => State(one.State, one.Clip))]);

    /// <summary>
    /// Bools on the animator drive the ways. Idle is the hub: panic falls back to the walk first
    /// and reaches idle only from there, while sitting and dizziness give way to idle as soon as
    /// "Move" is set. No way leads into "Spawn", "Intro", "Bored", "Death", "Celebrate", "Defeat"
    /// or the abilities, so these have to be started by name. The last arm catches "Celebrate",
    /// "Defeat" and the state after death, which have no way out and last until something else
    /// changes the state. A new name without an arm of its own ends up there too.
    /// </summary>
    static AnimatorState State(string name, Clip clip) => name switch
    {
        "Idle" => new(name, clip)
        {
            Tag = name,
            Ways =
            [
                new("Walk") { If = static animator => animator.GetBool("Move"), Blend = 0.12f },
                new("Dizzy") { If = static animator => animator.GetBool("AlternateIdle"), Blend = 0.2f },
                new("Sit") { If = static animator => animator.GetBool("Rest"), Blend = 0.4f },
            ],
        },
        "Sit" => new(name, clip)
        {
            Tag = name,
            Ways = [new("Idle") { If = static animator => !animator.GetBool("Rest") || animator.GetBool("Move"), Blend = 0.3f }],
        },
        "Bored" => new(name, clip) { Tag = name, Ways = [new("Idle") { If = static animator => animator.GetBool("Move"), Blend = 0.2f }] },
        "Walk" => new(name, clip)
        {
            Tag = name,
            Handlers = [new Pace()],
            Ways =
            [
                new("Idle") { If = static animator => !animator.GetBool("Move"), Blend = 0.15f },
                new("Panic") { If = static animator => animator.GetBool("AlternateRun"), Blend = 0.12f },
            ],
        },
        "Panic" => new(name, clip)
        {
            Tag = name,
            Handlers = [new Pace()],
            Ways = [new("Walk") { If = static animator => !animator.GetBool("Move") || !animator.GetBool("AlternateRun"), Blend = 0.12f }],
        },
        "Dizzy" => new(name, clip)
        {
            Tag = name,
            Ways = [new("Idle") { If = static animator => !animator.GetBool("AlternateIdle") || animator.GetBool("Move"), Blend = 0.2f }],
        },
        "Spawn" or "Intro" => new(name, clip) { Tag = name, Ways = [ToIdle] },
        "Death" => new(name, clip) { Tag = name, Ways = [new(Destroy) { AtEnd = true }] },
        _ when name.StartsWith("Ability") => new(name, clip) { Tag = name, SpeedParameter = "AttackSpeed", Ways = [ToIdle] },
        _ => new(name, clip) { Tag = name },
    };

    /// <summary>Plays the walk as fast as the figure moves, so that its feet don't slide.</summary>
    sealed class Pace : StateHandler
    {
        /// <summary>
        /// Half speed is the floor: a "MoveSpeed" of 0 plays at 0.5, 0.5 at the clip's own pace and
        /// 1 at 1.5. It is read anew on each update, so a change of speed in mid-walk shows at
        /// once.
        /// </summary>
        public override void OnUpdate(Animator animator, float normalizedTime) => animator.Speed = 0.5f + animator.GetFloat("MoveSpeed");
        /// <summary>
        /// The speed belongs to the animator and not to the state. Without this reset, the idle or
        /// blow that follows would go on at the pace of the walk.
        /// </summary>
        public override void OnExit(Animator animator) => animator.Speed = 1;
    }

    /// <summary>
    /// An iterator that makes new `Motion` objects on each pass. Every figure gets the same set of
    /// names, whatever its build, so that the transitions in `State` find their targets.
    /// </summary>
    static IEnumerable<(string State, Motion Motion)> All(FigureAttribute figure)
    {
        var weight = figure.Weight;
        yield return ("Idle", Idle(figure));
        // The order of the tests matters: a figure that is both armless and flying trots, and it
        // rolls if its basic strike is `Spin`. Only the plain walk takes the weight into account;
        // the other gaits have a fixed length.
        yield return (
            "Walk", figure.Armless && figure.Basic == Strike.Spin ? Roll() : figure.Armless ? Trot() : figure.Flies ? Fly() : Walk(weight));
        // Fliers and armless figures get this too, so in panic they run with the leg and arm keys
        // of the plain walk.
        yield return ("Panic", Panic());
        yield return ("Dizzy", Dizzy());
        // The number in the name fixes which strike is played: 1 is the basic one, 2 the second, 3
        // the card and 4 the other card.
        yield return ("Ability1", Blow(figure.Basic));
        yield return ("Ability2", Blow(figure.Second));
        yield return ("Ability3", Blow(figure.Card));
        yield return ("Ability4", Blow(figure.OtherCard));
        // Moves just like "Ability4", but is a state of its own, and its sounds are looked up
        // under its own name.
        yield return ("Ability5", Blow(figure.OtherCard));
        yield return ("Spawn", Arrive());
        yield return ("Intro", Greet());
        yield return ("Death", Fall());
        // Has to follow on from `Fall` without a jump, since "Death" passes into it at its end.
        yield return (Destroy, Lie());
        yield return ("Celebrate", Rejoice(weight));
        yield return ("Defeat", Mourn());
        yield return ("Bored", Yawn());
        // The sitting pose needs legs to stretch out and a body that rests on the ground. Other
        // figures idle under this name instead, so the state still exists when "Rest" sends them
        // to it.
        yield return ("Sit", figure.Armless || figure.Flies ? Idle(figure) : Sit());
    }

    /// <summary>
    /// The length grows with the root of the weight: 3.4 seconds at weight 1, 6.8 at weight 4.
    /// Fliers keep 1.6 seconds at any weight. `ToPlayer * 0.8f` is 35.2 degrees, and as a single
    /// key it holds for the whole clip. Each track ends on the values it starts with, which keeps
    /// the loop free of a jump. The doubled keys of the head, as at 0.28 and 0.52, make it rest on
    /// a look before it turns on.
    /// </summary>
    static Motion Idle(FigureAttribute figure) => figure.Flies
        ? Hover(new(1.6f, true), 0.35f)
            .Turn(Root, (0, 0, ToPlayer * 0.8f, 0))
            .Turn(Head, (0, 0, 0, 0), (0.3f, 2, 12, 0), (0.7f, 0, -10, 0), (1, 0, 0, 0))
        : new Motion(3.4f * MathF.Sqrt(figure.Weight), true)
            .Turn(Root, (0, 0, ToPlayer * 0.8f, 0))
            .Turn(Body, (0, 0, 0, 0), (0.25f, 1.6f, 0, 0.6f), (0.5f, 0, 0, 0), (0.75f, 1.6f, 0, -0.6f), (1, 0, 0, 0))
            .Shift(Body, (0, 0, 0, 0), (0.25f, 0, 0.09f, 0), (0.5f, 0, 0, 0), (0.75f, 0, 0.09f, 0), (1, 0, 0, 0))
            .Turn(
                Head, (0, 0, 0, 0), (0.18f, 0, 0, 0), (0.28f, 2, 16, 2), (0.52f, 2, 16, 2), (0.62f, -2, -12, -2), (0.85f, -2, -12, -2),
                (1, 0, 0, 0))
            .Both(ArmL, ArmR, (0, 0, 0, 0), (0.25f, 3, 0, 2.5f), (0.5f, 0, 0, 0), (0.75f, 3, 0, 2.5f), (1, 0, 0, 0))
            .Turn(Cape, (0, 0, 0, 0), (0.4f, -4, 3, 0), (0.7f, -1, -3, 0), (1, 0, 0, 0))
            .Turn(Swing, (0, 0, 0, -5), (0.5f, 0, 0, 5), (1, 0, 0, -5));

    /// <summary>
    /// Adds its tracks to the motion it is given and returns that same object. `height` is the top
    /// of the rise, reached at half time. A caller may add other bones afterwards, but a later
    /// `Turn` or `Shift` on a bone set here replaces that track instead of adding to it. The legs
    /// drift against each other: one goes from -14 to -22 while the other goes from -20 to -12.
    /// </summary>
    static Motion Hover(Motion motion, float height) => motion
        .Shift(Root, (0, 0, 0, 0), (0.5f, 0, height, 0), (1, 0, 0, 0))
        .Turn(Cape, (0, 0, -10, 0), (0.25f, 0, 10, 0), (0.5f, 0, -10, 0), (0.75f, 0, 10, 0), (1, 0, -10, 0))
        .Turn(LegL, (0, -14, 0, 0), (0.5f, -22, 0, 0), (1, -14, 0, 0))
        .Turn(LegR, (0, -20, 0, 0), (0.5f, -12, 0, 0), (1, -20, 0, 0))
        .Both(ArmL, ArmR, (0, 0, 0, 4), (0.5f, 4, 0, 10), (1, 0, 0, 4));

    /// <summary>
    /// One loop is two steps. The legs are furthest apart at 0, 0.5 and 1, and the root is highest
    /// between them, at 0.25 and 0.75; moving one set of keys without the other breaks the step.
    /// Each arm swings against the leg on its side, and the head's y of -7 undoes the body's 7, so
    /// the face stays put. `HandR` takes back what `ArmR` adds, 14 against -14. Weight changes only
    /// the length: 0.6 seconds at 1, 1.2 at 4.
    /// </summary>
    static Motion Walk(float weight) => new Motion(0.6f * MathF.Sqrt(weight), true)
        .Turn(Root, (0, 0, ToPlayer, 0))
        .Shift(Root, (0, 0, 0, 0), (0.25f, 0, 0.34f, 0), (0.5f, 0, 0, 0), (0.75f, 0, 0.34f, 0), (1, 0, 0, 0))
        .Turn(Body, (0, -7, 7, 3), (0.5f, -7, -7, -3), (1, -7, 7, 3))
        .Turn(Head, (0, 5, -7, -2), (0.25f, 2, 0, 0), (0.5f, 5, 7, 2), (0.75f, 2, 0, 0), (1, 5, -7, -2))
        .Turn(LegL, (0, 38, 0, 0), (0.5f, -36, 0, 0), (1, 38, 0, 0))
        .Turn(LegR, (0, -36, 0, 0), (0.5f, 38, 0, 0), (1, -36, 0, 0))
        .Turn(ArmL, (0, -20, 0, 3), (0.5f, 22, 0, 3), (1, -20, 0, 3))
        .Turn(ArmR, (0, 14, 0, -3), (0.5f, -12, 0, -3), (1, 14, 0, -3))
        .Turn(HandR, (0, -14, 0, 0), (0.5f, 12, 0, 0), (1, -14, 0, 0))
        .Turn(Cape, (0, -16, 0, 0), (0.25f, -26, 3, 0), (0.5f, -16, 0, 0), (0.75f, -26, -3, 0), (1, -16, 0, 0))
        .Turn(Swing, (0, 20, 0, 0), (0.5f, -14, 0, 0), (1, 20, 0, 0));

    /// <summary>
    /// The root leans forward by 14 degrees, since negative x is forward, and the head is raised by
    /// 12 to look ahead again. `Hover` sets the root's shift but not its turn, so both remain.
    /// </summary>
    static Motion Fly() => Hover(new(0.8f, true), 0.5f).Turn(Root, (0, -14, ToPlayer, 0)).Turn(Head, (0, 12, 0, 0));

    /// <summary>Walks on four legs, with a wagging tail.</summary>
    static Motion Trot() => new Motion(0.46f, true)
        .Turn(Root, (0, 0, 14, 0))
        .Shift(Root, (0, 0, 0, 0), (0.25f, 0, 0.3f, 0), (0.5f, 0, 0, 0), (0.75f, 0, 0.3f, 0), (1, 0, 0, 0))
        .Turn(Body, (0, -3, 0, 0), (0.5f, 3, 0, 0), (1, -3, 0, 0))
        .Turn(Head, (0, 4, 0, 0), (0.5f, -4, 0, 0), (1, 4, 0, 0))
        .Turn(ArmL, (0, 40, 0, 0), (0.5f, -36, 0, 0), (1, 40, 0, 0)).Turn(LegR, (0, 36, 0, 0), (0.5f, -36, 0, 0), (1, 36, 0, 0))
        .Turn(ArmR, (0, -36, 0, 0), (0.5f, 40, 0, 0), (1, -36, 0, 0)).Turn(LegL, (0, -36, 0, 0), (0.5f, 36, 0, 0), (1, -36, 0, 0))
        .Turn(Cape, (0, 0, -24, 0), (0.5f, 0, 24, 0), (1, 0, -24, 0));

    /// <summary>The stone rolls while its face stays turned to the player.</summary>
    static Motion Roll() => new Motion(0.9f, true).Turn(Root, (0, 0, 72, 0)).Turn(Body, (0, 0, 0, 0), (0.5f, 0, 0, 180), (1, 0, 0, 360));

    /// <summary>
    /// Starts from a walk of about 0.5 seconds (0.6 times the root of 0.7) and replaces its tracks
    /// for both arms and the head. This works only in this order, because the last `Turn` on a bone
    /// wins. Legs, body, cape and `HandR` stay those of the walk.
    /// </summary>
    static Motion Panic() => Walk(0.7f)
        .Both(ArmL, ArmR, (0, 120, 0, 14), (0.25f, 150, 0, -6), (0.5f, 120, 0, 14), (0.75f, 150, 0, -6), (1, 120, 0, 14))
        .Turn(Head, (0, 14, -14, 0), (0.5f, 14, 14, 0), (1, 14, -14, 0));

    /// <summary>
    /// Body and head tilt to opposite sides, 9 against -14 and then -9 against 14, which makes the
    /// sway look unsteady. The root is turned by only 26.4 degrees.
    /// </summary>
    static Motion Dizzy() => new Motion(1.4f, true)
        .Turn(Root, (0, 0, ToPlayer * 0.6f, 0))
        .Turn(Body, (0, 6, 0, 9), (0.25f, -6, 0, 0), (0.5f, 6, 0, -9), (0.75f, -6, 0, 0), (1, 6, 0, 9))
        .Turn(Head, (0, 10, 0, -14), (0.25f, -8, 0, 0), (0.5f, 10, 0, 14), (0.75f, -8, 0, 0), (1, 10, 0, -14))
        .Both(ArmL, ArmR, (0, 6, 0, 16), (0.5f, 14, 0, 6), (1, 6, 0, 16));

    // ---- blows: the hit falls at two fifths of the time ---------------------------------------------------------------

    static Motion Blow(Strike strike)
    {
        // At normal speed the clip takes 1.25 seconds, which puts the hit at 0.5. Keys for a new
        // strike should reach their furthest point near 0.4, or the blow and its effect drift
        // apart.
        var motion = new Motion(1.25f).Turn(Root, (0, 0, ToPlayer, 0));
        // Tracks begin and end at zero, so a blow starts from the rest pose and returns to it.
        // Where the root shifts along z, it draws back to positive values first and then lunges to
        // negative ones. `Spin` brings its own root turn: back from 44 to 14 degrees, then on to
        // 1124, which is three full turns past 44 and so the same heading. The last arm serves
        // `Cast` and any strike without an arm.
        return strike switch
        {
            Strike.Swing => motion
                .Turn(Body, (0, 0, 0, 0), (0.28f, 10, -34, 0), (0.4f, -12, 30, 0), (0.55f, -10, 34, 0), (1, 0, 0, 0))
                .Turn(ArmR, (0, 0, 0, 0), (0.28f, 120, 0, -26), (0.4f, 34, 0, 26), (0.55f, 16, 0, 30), (1, 0, 0, 0))
                .Turn(HandR, (0, 0, 0, 0), (0.28f, 10, 0, 0), (0.4f, -74, 0, 0), (0.55f, -70, 0, 0), (1, 0, 0, 0))
                .Turn(Swing, (0, 0, 0, 0), (0.28f, 60, 0, 0), (0.42f, -80, 0, 0), (0.6f, 30, 0, 0), (0.8f, -12, 0, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.28f, 24, 0, 14), (0.45f, -30, 0, 20), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.28f, 0, 0, 0.3f), (0.4f, 0, 0, -0.9f), (0.6f, 0, 0, -0.8f), (1, 0, 0, 0))
                .Turn(LegL, (0, 0, 0, 0), (0.4f, 30, 0, 0), (0.6f, 28, 0, 0), (1, 0, 0, 0))
                .Turn(LegR, (0, 0, 0, 0), (0.4f, -26, 0, 0), (0.6f, -24, 0, 0), (1, 0, 0, 0)),
            Strike.Thrust => motion
                .Turn(Body, (0, 0, 0, 0), (0.26f, 8, -30, 0), (0.4f, -14, 22, 0), (0.55f, -12, 22, 0), (1, 0, 0, 0))
                .Turn(ArmR, (0, 0, 0, 0), (0.26f, -42, 0, 0), (0.4f, 46, 0, 10), (0.55f, 44, 0, 10), (1, 0, 0, 0))
                .Turn(HandR, (0, 0, 0, 0), (0.26f, -46, 0, 0), (0.4f, -126, 0, 0), (0.55f, -124, 0, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.26f, 44, 0, 0), (0.4f, -20, 0, 14), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.26f, 0, 0, 0.5f), (0.4f, 0, 0, -1.4f), (0.58f, 0, 0, -1.2f), (1, 0, 0, 0))
                .Turn(LegL, (0, 0, 0, 0), (0.4f, 38, 0, 0), (0.58f, 36, 0, 0), (1, 0, 0, 0))
                .Turn(LegR, (0, 0, 0, 0), (0.4f, -32, 0, 0), (0.58f, -30, 0, 0), (1, 0, 0, 0)),
            Strike.Throw => motion
                .Turn(Body, (0, 0, 0, 0), (0.28f, 16, -30, 0), (0.4f, -18, 24, 0), (0.55f, -14, 20, 0), (1, 0, 0, 0))
                .Turn(ArmR, (0, 0, 0, 0), (0.28f, 140, 0, -8), (0.4f, 30, 0, 12), (0.55f, 4, 0, 12), (1, 0, 0, 0))
                .Turn(HandR, (0, 0, 0, 0), (0.28f, 20, 0, 0), (0.4f, -30, 0, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.28f, 60, 0, 0), (0.42f, -24, 0, 14), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.28f, 0, 0, 0.4f), (0.4f, 0, 0.25f, -0.6f), (0.55f, 0, 0, -0.5f), (1, 0, 0, 0))
                .Turn(LegL, (0, 0, 0, 0), (0.28f, 26, 0, 0), (0.42f, 10, 0, 0), (1, 0, 0, 0)),
            Strike.Shoot => motion
                .Turn(Body, (0, 0, 0, 0), (0.16f, 2, 26, 0), (0.4f, 5, 30, 0), (0.46f, 0, 24, 0), (0.7f, 0, 22, 0), (1, 0, 0, 0))
                .Turn(Head, (0, 0, 0, 0), (0.16f, 0, -26, 0), (0.6f, 0, -26, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.16f, 44, -24, 0), (0.7f, 44, -24, 0), (1, 0, 0, 0))
                .Turn(HandL, (0, 0, 0, 0), (0.16f, -44, 0, 0), (0.7f, -44, 0, 0), (1, 0, 0, 0))
                .Turn(
                    ArmR, (0, 0, 0, 0), (0.16f, 74, 40, 0), (0.38f, 66, -26, -6), (0.42f, 60, -44, -20), (0.7f, 30, -20, -16), (
                        1, 0, 0, 0)),
            Strike.Slam => motion
                .Turn(Body, (0, 0, 0, 0), (0.28f, 20, 0, 0), (0.4f, -32, 0, 0), (0.58f, -28, 0, 0), (1, 0, 0, 0))
                .Both(ArmL, ArmR, (0, 0, 0, 0), (0.28f, 112, 0, 6), (0.4f, 22, 0, -8), (0.58f, 16, 0, -8), (1, 0, 0, 0))
                .Turn(HandR, (0, 0, 0, 0), (0.28f, 16, 0, 0), (0.4f, -56, 0, 0), (0.58f, -56, 0, 0), (1, 0, 0, 0))
                .Turn(Swing, (0, 0, 0, 0), (0.28f, 50, 0, 0), (0.42f, -60, 0, 0), (0.7f, 16, 0, 0), (1, 0, 0, 0))
                .Shift(
                    Root, (0, 0, 0, 0), (0.1f, 0, -0.1f, 0), (0.28f, 0, 1.5f, -0.2f), (0.4f, 0, 0, -0.9f), (0.6f, 0, 0, -0.8f),
                    (1, 0, 0, 0))
                .Both(LegL, LegR, (0, 0, 0, 0), (0.28f, -30, 0, 0), (0.4f, 26, 0, 8), (0.6f, 22, 0, 8), (1, 0, 0, 0)),
            Strike.Stab => motion
                .Turn(Body, (0, 0, 0, 0), (0.2f, -8, -26, 0), (0.38f, -16, 26, 0), (0.54f, -14, -28, 0), (0.7f, -10, -20, 0), (1, 0, 0, 0))
                .Turn(ArmR, (0, 0, 0, 0), (0.2f, -40, 0, -10), (0.38f, 46, 0, 14), (0.54f, -20, 0, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.2f, 10, 0, 0), (0.38f, -40, 0, 10), (0.54f, 46, 0, -14), (0.7f, 34, 0, -8), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.2f, 0, -0.1f, 0.4f), (0.38f, 0, 0, -1.3f), (0.6f, 0, 0, -1.5f), (1, 0, 0, 0))
                .Turn(LegL, (0, 0, 0, 0), (0.38f, 36, 0, 0), (0.6f, 34, 0, 0), (1, 0, 0, 0))
                .Turn(LegR, (0, 0, 0, 0), (0.38f, -34, 0, 0), (0.6f, -30, 0, 0), (1, 0, 0, 0)),
            Strike.Spin => new Motion(1.25f)
                .Turn(Root, (0, 0, ToPlayer, 0), (0.15f, 0, ToPlayer - 30, 0), (0.8f, 0, ToPlayer + 1080, 0), (1, 0, ToPlayer + 1080, 0))
                .Both(ArmL, ArmR, (0, 0, 0, 0), (0.2f, 10, 0, 62), (0.75f, 10, 0, 62), (1, 0, 0, 0))
                .Turn(HandR, (0, 0, 0, 0), (0.2f, -30, 0, -50), (0.75f, -30, 0, -50), (1, 0, 0, 0))
                .Turn(Swing, (0, 0, 0, 0), (0.25f, 0, 0, -80), (0.75f, 0, 0, -80), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.2f, 0, 0.3f, 0), (0.75f, 0, 0.3f, 0), (1, 0, 0, 0))
                .Turn(Body, (0, 0, 0, 0), (0.2f, -8, 0, 0), (0.75f, -8, 0, 0), (1, 0, 0, 0)),
            Strike.Bite => motion
                .Turn(Body, (0, 0, 0, 0), (0.22f, 12, 0, 0), (0.36f, -14, 0, 0), (1, 0, 0, 0))
                .Turn(Head, (0, 0, 0, 0), (0.22f, 24, 0, 0), (0.36f, -18, 0, 0), (0.46f, 10, 0, 10), (0.56f, -10, 0, -10), (1, 0, 0, 0))
                .Both(ArmL, ArmR, (0, 0, 0, 0), (0.22f, -20, 0, 0), (0.36f, 46, 0, 0), (0.6f, 10, 0, 0), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.22f, 0, 0, 0.6f), (0.36f, 0, 0.7f, -1.8f), (0.5f, 0, 0, -1.7f), (1, 0, 0, 0)),
            Strike.Drum => motion
                .Turn(Body, (0, 0, 0, 0), (0.2f, 6, 0, 3), (0.4f, -6, 0, -3), (0.6f, 6, 0, 3), (0.8f, -4, 0, -3), (1, 0, 0, 0))
                .Turn(ArmR, (0, 0, 0, 0), (0.22f, 62, 0, 0), (0.4f, -8, 0, 0), (0.58f, 50, 0, 0), (0.7f, -8, 0, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.32f, 50, 0, 0), (0.5f, -8, 0, 0), (0.66f, 46, 0, 0), (0.8f, -8, 0, 0), (1, 0, 0, 0))
                .Turn(Head, (0, 0, 0, 0), (0.4f, -10, 0, 0), (0.55f, 4, 0, 0), (0.7f, -8, 0, 0), (1, 0, 0, 0)),
            _ => motion
                .Turn(Body, (0, 0, 0, 0), (0.3f, 14, 0, 0), (0.42f, -10, 0, 0), (0.75f, -8, 0, 0), (1, 0, 0, 0))
                .Turn(Head, (0, 0, 0, 0), (0.3f, 14, 0, 0), (0.42f, -4, 0, 0), (1, 0, 0, 0))
                .Turn(ArmR, (0, 0, 0, 0), (0.3f, 76, 0, -24), (0.42f, 62, 0, -4), (0.75f, 60, 0, -4), (1, 0, 0, 0))
                .Turn(HandR, (0, 0, 0, 0), (0.3f, -66, 0, 20), (0.42f, -70, 0, 0), (0.75f, -70, 0, 0), (1, 0, 0, 0))
                .Turn(ArmL, (0, 0, 0, 0), (0.3f, 128, 0, 30), (0.42f, 84, 0, 6), (0.75f, 80, 0, 6), (1, 0, 0, 0))
                .Turn(Cape, (0, 0, 0, 0), (0.42f, -30, 0, 0), (0.75f, -20, 0, 0), (1, 0, 0, 0))
                .Shift(Root, (0, 0, 0, 0), (0.3f, 0, 0.2f, 0.2f), (0.42f, 0, 0, -0.3f), (1, 0, 0, 0)),
        };
    }

    // ---- arriving and falling ------------------------------------------------------------------------------------------

    static Motion Arrive() => new Motion(0.6f)
        .Turn(Root, (0, 0, 0, 0))
        .Shift(Root, (0, 0, 5, 0), (0.42f, 0, 0, 0), (0.6f, 0, 0.5f, 0), (0.78f, 0, 0, 0), (1, 0, 0, 0))
        .Turn(Body, (0, 0, 0, 0), (0.45f, -22, 0, 0), (0.7f, 8, 0, 0), (1, 0, 0, 0))
        .Both(ArmL, ArmR, (0, 90, 0, 40), (0.45f, 10, 0, 30), (0.7f, 24, 0, 14), (1, 0, 0, 0))
        .Both(LegL, LegR, (0, 30, 0, 8), (0.42f, 16, 0, 10), (1, 0, 0, 0));

    /// <summary>Lands, looks around and presents himself.</summary>
    static Motion Greet() => new Motion(1.7f)
        .Turn(Root, (0, 0, 0, 0))
        .Shift(
            Root, (0, 0, 4, 0), (0.16f, 0, 0, 0), (0.24f, 0, 0.4f, 0), (0.32f, 0, 0, 0), (0.5f, 0, 0, 0), (0.6f, 0, 0.9f, 0),
            (0.7f, 0, 0, 0), (1, 0, 0, 0))
        .Turn(Body, (0, 0, 0, 0), (0.18f, -20, 0, 0), (0.32f, 6, 0, 0), (0.6f, 12, 0, 0), (0.8f, 4, 0, 0), (1, 0, 0, 0))
        .Turn(Head, (0, 0, 0, 0), (0.4f, 0, 18, 0), (0.52f, 0, -12, 0), (0.62f, 12, 0, 0), (0.8f, 4, 0, 0), (1, 0, 0, 0))
        .Turn(ArmR, (0, 40, 0, -30), (0.2f, 0, 0, -10), (0.46f, 0, 0, 0), (0.6f, 112, 0, -16), (0.82f, 100, 0, -14), (1, 0, 0, 0))
        .Turn(HandR, (0, 0, 0, 0), (0.46f, 0, 0, 0), (0.6f, -100, 0, 8), (0.82f, -92, 0, 8), (1, 0, 0, 0))
        .Turn(ArmL, (0, 40, 0, 30), (0.2f, 0, 0, 10), (0.6f, -10, 0, 26), (1, 0, 0, 0));

    /// <summary>
    /// Tips over backwards to 88 degrees, springs up to 80 and settles at 88 again, which reads as
    /// a bounce on the ground. Each key of the root repeats `ToPlayer`, because a 0 there would
    /// twist the figure round as it falls. The last keys are the pose that `Lie` holds.
    /// </summary>
    static Motion Fall() => new Motion(0.9f)
        .Turn(
            Root, (0, 0, ToPlayer, 0), (0.18f, -8, ToPlayer, 0), (0.6f, 88, ToPlayer, 6), (0.72f, 80, ToPlayer, 6),
            (0.84f, 88, ToPlayer, 6), (1, 88, ToPlayer, 6))
        .Shift(Root, (0, 0, 0, 0), (0.25f, 0, 1, 0.4f), (0.6f, 0, 0.9f, 1.6f), (1, 0, 0.9f, 1.6f))
        .Turn(Head, (0, 0, 0, 0), (0.3f, -20, 0, 0), (0.62f, 20, 0, 10), (1, 10, 0, 14))
        .Both(ArmL, ArmR, (0, 0, 0, 0), (0.3f, 100, 0, 40), (0.65f, 30, 0, 80), (1, 20, 0, 84))
        .Both(LegL, LegR, (0, 0, 0, 0), (0.4f, 40, 0, 10), (0.65f, 10, 0, 14), (1, 0, 0, 14));

    /// <summary>
    /// Holds the last keys of `Fall` with one key per track, which gives a constant curve. Change
    /// the two together: if an angle or offset differs, the body jerks when "Death" passes into
    /// this state.
    /// </summary>
    static Motion Lie() => new Motion(0.2f)
        .Turn(Root, (0, 88, ToPlayer, 6)).Shift(Root, (0, 0, 0.9f, 1.6f)).Turn(Head, (0, 10, 0, 14))
        .Both(ArmL, ArmR, (0, 20, 0, 84)).Both(LegL, LegR, (0, 0, 0, 14));

    /// <summary>
    /// The leap crouches slightly at 0.1, peaks at 0.38 and lands at 0.66; the rest of the loop is
    /// spent on the ground. The legs' keys follow the same times. A heavier figure takes longer
    /// over it but leaps just as high.
    /// </summary>
    static Motion Rejoice(float weight) => new Motion(0.8f * MathF.Sqrt(weight), true)
        .Turn(Root, (0, 0, -8, 0), (0.5f, 0, 8, 0), (1, 0, -8, 0))
        .Shift(Root, (0, 0, 0, 0), (0.1f, 0, -0.05f, 0), (0.38f, 0, 1.7f, 0), (0.66f, 0, 0, 0), (1, 0, 0, 0))
        .Turn(Body, (0, -8, 0, 0), (0.38f, 10, 0, 0), (0.7f, -10, 0, 0), (1, -8, 0, 0))
        .Turn(Head, (0, 6, 0, 0), (0.38f, 16, 0, 6), (0.7f, 2, 0, -4), (1, 6, 0, 0))
        .Both(ArmL, ArmR, (0, 70, 0, 20), (0.38f, 126, 0, 26), (0.7f, 84, 0, 16), (1, 70, 0, 20))
        .Both(HandL, HandR, (0, -70, 0, 0), (0.38f, -110, 0, 0), (0.7f, -80, 0, 0), (1, -70, 0, 0))
        .Both(LegL, LegR, (0, 0, 0, 0), (0.38f, -16, 0, 12), (0.66f, 10, 0, 0), (1, 0, 0, 0));

    /// <summary>
    /// Sets no turn for the root, so `ToClip` leaves it at zero and the figure isn't turned by
    /// `ToPlayer`. The head shakes twice per loop, while the body sinks and rises once.
    /// </summary>
    static Motion Mourn() => new Motion(2.6f, true)
        .Turn(Body, (0, -20, 0, 0), (0.5f, -23, 0, 0), (1, -20, 0, 0))
        .Turn(Head, (0, -24, -9, 0), (0.25f, -26, 9, 0), (0.5f, -24, -9, 0), (0.75f, -26, 9, 0), (1, -24, -9, 0))
        .Shift(Body, (0, 0, -0.1f, 0), (0.5f, 0, -0.18f, 0), (1, 0, -0.1f, 0))
        .Both(ArmL, ArmR, (0, 14, 0, -4), (0.5f, 18, 0, -5), (1, 14, 0, -4));

    /// <summary>On the floor with his legs before him, looking about.</summary>
    static Motion Sit() => new Motion(5.2f, true)
        .Turn(Root, (0, 0, 0, 0))
        .Shift(Root, (0, 0, -0.95f, 0.5f))
        .Both(LegL, LegR, (0, 82, 0, 12))
        .Turn(Body, (0, 6, 0, 0), (0.5f, 9, 0, 0), (1, 6, 0, 0))
        .Turn(
            Head, (0, -4, 0, 0), (0.12f, -4, 20, 0), (0.34f, -4, 20, 0), (0.46f, 8, -14, 4), (0.7f, 8, -14, 4), (0.84f, -10, 0, 0),
            (1, -4, 0, 0))
        .Both(ArmL, ArmR, (0, 22, 0, 6), (0.5f, 26, 0, 7), (1, 22, 0, 6));

    /// <summary>
    /// Only the left arm is raised; the right one has no track and keeps its rest pose, with
    /// whatever it holds. Towards the end the right foot taps twice, at 0.76 and 0.88. The zero key
    /// at 0.7 is needed for that: without it the leg would creep upwards from the start of the
    /// clip.
    /// </summary>
    static Motion Yawn() => new Motion(3.6f, true)
        .Turn(Body, (0, 0, 0, 0), (0.3f, 10, 0, 0), (0.48f, 12, 0, 0), (0.62f, -4, 0, 0), (1, 0, 0, 0))
        .Turn(Head, (0, 0, 0, 0), (0.3f, 20, 0, 0), (0.48f, 22, 0, 0), (0.65f, -10, 12, 0), (0.85f, -8, -12, 0), (1, 0, 0, 0))
        .Turn(ArmL, (0, 0, 0, 0), (0.3f, 140, 0, 20), (0.48f, 146, 0, 26), (0.65f, 0, 0, 0), (1, 0, 0, 0))
        .Turn(LegR, (0, 0, 0, 0), (0.7f, 0, 0, 0), (0.76f, 14, 0, 0), (0.82f, 0, 0, 0), (0.88f, 14, 0, 0), (0.94f, 0, 0, 0), (1, 0, 0, 0));
}
