using Engine.Animation;

namespace TolmCommon.Client;

/// <summary>Animations for the interface. They find pieces by name; a piece that fades needs a canvas group.</summary>
public static class Motions
{
    /// <summary>A window grows and fades in together with its cover.</summary>
    public static readonly Clip WindowIn = new Clip().Scale("window", Out(0.94f, 1, 0.2f)).Fade("", Out(0, 1, 0.2f));

    public static readonly Clip WindowOut = new Clip().Scale("window", Out(1, 0.94f, 0.15f)).Fade("", Out(1, 0, 0.15f));

    public static readonly Clip FadeIn = new Clip().Fade("", Out(0, 1, 0.2f));
    public static readonly Clip FadeOut = new Clip().Fade("", Out(1, 0, 0.15f));

    /// <summary>A star or reward falls onto its place.</summary>
    public static readonly Clip Land = new Clip().Scale("", Out(1.4f, 1, 0.25f)).Fade("", Out(0, 1, 0.12f));

    /// <summary>An icon hops when the number next to it has been counted up.</summary>
    public static readonly Clip Hop = new Clip().Scale("", new Curve(new(0, 1, 0, 4), new(0.08f, 1.25f), new(0.2f, 1)));

    /// <summary>The animator of a layout that is shown and hidden by these two clips.</summary>
    public static Animator Transitions(Clip show, Clip hide) => new(new("Hidden"), Showing("Show", show), Hiding("Hide", hide))
    {
        Anytime = [new("Show") { On = "Show" }, new("Hide") { On = "Hide" }],
        InRealTime = true,
    };

    /// <summary>A state that reports at its end that the layout is shown or hidden.</summary>
    public static AnimatorState Showing(string name, Clip clip) =>
        Ending(name, clip, FluidLayoutAnimationStateHandler.TransitionType.FinishShow);

    public static AnimatorState Hiding(string name, Clip clip) =>
        Ending(name, clip, FluidLayoutAnimationStateHandler.TransitionType.FinishHide);

    static AnimatorState Ending(string name, Clip clip, FluidLayoutAnimationStateHandler.TransitionType end) =>
        new(name, clip) { Handlers = [new FluidLayoutAnimationStateHandler(end)] };

    /// <summary>A curve that begins fast and ends slowly.</summary>
    public static Curve Out(float from, float to, float seconds) => new(new(0, from, 0, 2 * (to - from) / seconds), new(seconds, to));
}
