/*
 * Turns seven clips into the Animator of a gatekeeper. Triggers start attacks and celebrations
 * from any state, and these return to rest when they end; Spawn and Death have no trigger here, so
 * they must be played from outside. Heard and Lands put timed events on a clip while it is being
 * built, before Animate receives it.
 */
using Engine.Animation;
using ZarnClient;
using ZarnClient.Audio;

namespace Content.World.Giants;

/// <summary>The states of every gatekeeper. The battle sets off abilities and celebrations, and plays how he comes and goes.</summary>
static class GiantMotions
{
    /// <summary>
    /// Must equal the number of clips in the celebrations array in Animate.
    /// </summary>
    public const int Celebrations = 2;

    public static Animator Animate(Clip rest, Clip basic, Clip second, Clip spawn, Clip death, Clip joy, Clip scorn)
    {
        Clip[] celebrations = [joy, scorn];
        // Shared by the states made with Act. Death is made without it, so he does not get up
        // again.
        var restsAgain = new Transition("Rest") { AtEnd = true, Blend = 0.3f };
        return new(
            [
                new("Rest", rest),
                Act("Attack", basic),
                Act("Call", second),
                Act("Spawn", spawn),
                new("Death", death),
                .. celebrations.Select((clip, i) => Act($"Celebrate {i + 1}", clip)),
            ])
        {
            Anytime =
            [
                Sets("Ability1", "Attack"),
                Sets("Ability2", "Call"),
                .. celebrations.Select((_, i) =>
                    Sets("Celebrate", $"Celebrate {i + 1}") with { If = animator => animator.GetInteger("RandomCelebrate") == i + 1 }),
            ],
        };

        AnimatorState Act(string name, Clip clip) => new(name, clip) { Tag = name, Ways = [restsAgain] };
        static Transition Sets(string trigger, string state) => new(state) { On = trigger, Blend = 0.15f };
    }

    public static Clip Heard(this Clip clip, float time, string sound) =>
        clip.At(time, nameof(AnimationEventHandler.PlayAudio), thing: new ClipData(sound, MixerType.CharacterAudio) { Priority = 10 });

    /// <summary>All his weight comes down.</summary>
    public static Clip Lands(this Clip clip, float time) => clip.At(time, nameof(AnimationEventHandler.VFX), "Giant_Lands");
}
