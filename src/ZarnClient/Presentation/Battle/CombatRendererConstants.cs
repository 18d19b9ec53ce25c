/*
 * Holds the fixed times, ids, asset names, highlight values and animation hashes that the battle
 * presentation shares.
 */
using System.Numerics;
using Engine.Animation;

namespace ZarnClient;

public static class CombatRendererConstants
{
    /// <summary>How many turns the presentation is behind the battle.</summary>
    public const int RENDERLAG = 1;

    /// <summary>
    /// With 0.25 seconds to a turn, four turns pass in a second. RENDERGAMEENDTIME is in seconds
    /// too: CombatRendererEndGame counts it down by the frame time once the final scene is
    /// arranged.
    /// </summary>
    public const float SecondsPerTurn = 0.25f, RENDERGAMEENDTIME = 5, INTTOFLOATSCALE = 1000;
    public const int INVALIDTARGETID = 0, INVALIDABILITY = -1;

    public const string
        HeroHealth = "UI_FriendlyHeroHealthBar", FriendlyHealth = "UI_FriendlyHealthBar", EnemyHealth = "UI_EnemyHealthBar",
        FloatingText = "UI_FloatingText";

    public const float TargetHighlightSpeed = 3,
        TargetHighlightBonusSpeed = 8.5f,
        TargetHighlightLimit = 0.65f,
        TargetHighlightBonusLimit = 0.8f;
    public static readonly Vector3 TargetHighlightColor = new(1), TargetHighlightBonusColor = new(1, 0, 1);

    /// <summary>
    /// Hashed once when the class is first used, so that comparisons in each frame, such as the one
    /// for the destroy state in CombatRenderer, are between integers. The strings must match the
    /// names in the animations, or a state is not recognised.
    /// </summary>
    public static readonly int
        ANIMATIONSTATESPAWN = NameHasher.Of("Spawn"),
        ANIMATIONSTATEINTRO = NameHasher.Of("Intro"),
        ANIMATIONSTATEIDLE = NameHasher.Of("Idle"),
        ANIMATIONSTATEDEATH = NameHasher.Of("Death"),
        ANIMATIONSTATEDESTROY = NameHasher.Of("Destroy"),
        ANIMATIONSTATECELEBRATE = NameHasher.Of("Celebrate"),
        ANIMATIONSTATEDEFEAT = NameHasher.Of("Defeat"),
        ANIMATIONSTATEBORED = NameHasher.Of("Bored"),
        ANIMATIONPARAMMOVE = NameHasher.Of("Move"),
        ANIMATIONPARAMREST = NameHasher.Of("Rest"),
        ANIMATIONPARAMALTERNATERUN = NameHasher.Of("AlternateRun"),
        ANIMATIONPARAMALTERNATEIDLE = NameHasher.Of("AlternateIdle"),
        ANIMATIONPARAMMOVESPEED = NameHasher.Of("MoveSpeed"),
        ANIMATIONPARAMATTACKSPEED = NameHasher.Of("AttackSpeed");

    /// <summary>The tags of the animation states for attacks.</summary>
    public static readonly int[] ANIMATIONABILITIES = [.. Enumerable.Range(1, 5).Select(number => NameHasher.Of($"Ability{number}"))];
}
