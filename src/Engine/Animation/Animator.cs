using Engine.Graphics;
using TolmCommon.Core;

namespace Engine.Animation;

/// <summary>
/// Plays clips and changes between states. When its own object is switched off, it starts again from the first state; when an object above
/// it is hidden, it continues later where it was.
/// </summary>
public sealed class Animator : Component
{
    public const string BaseLayer = "Base Layer";

    /// <summary>
    /// So seldom a figure moves that no camera sees. Whoever wants to know where its hand is hardly notices; its states and events go on.
    /// </summary>
    const int FramesOutOfSight = 4;

    readonly Dictionary<int, float> numbers = [];
    readonly HashSet<int> triggers = [];
    readonly List<Layer> layers = [];
    JointedRenderer? figure;
    bool poses = true;

    public Animator(params AnimatorState[] states) => layers.Add(new(BaseLayer, states));

    /// <summary>Transitions from every state; they are tried before the state's own.</summary>
    public IReadOnlyList<Transition> Anytime { get; init; } = [];

    public float Speed { get; set; } = 1;

    /// <summary>Continues while game time is paused.</summary>
    public bool InRealTime { get; init; }

    /// <summary>
    /// Adds states that play at the same time. Where both set the same value, the later layer wins. Whoever asks which state plays and how
    /// far it is hears about the first layer.
    /// </summary>
    public Animator WithLayer(string name, params AnimatorState[] states)
    {
        layers.Add(new(name, states));
        return this;
    }

    public int LayerIndex(string name) => layers.FindIndex(layer => layer.Name == name);

    // all of these are ignored while the animator's object is switched off

    bool Listens => SceneObject.ActiveSelf && !IsDestroyed;

    public void SetTrigger(string name) => SetTrigger(NameHasher.Of(name));

    /// <summary>The trigger stays set until a transition uses it or it is reset.</summary>
    public void SetTrigger(int name)
    {
        if (Listens && name != 0) triggers.Add(name);
    }

    public void ResetTrigger(string name) => triggers.Remove(NameHasher.Of(name));
    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);
    public void SetBool(int name, bool value) => SetFloat(name, value ? 1 : 0);
    public void SetInteger(string name, int value) => SetFloat(name, value);
    public void SetInteger(int name, int value) => SetFloat(name, value);
    public void SetFloat(string name, float value) => SetFloat(NameHasher.Of(name), value);

    public void SetFloat(int name, float value)
    {
        if (Listens) numbers[name] = value;
    }

    public bool GetBool(string name) => GetFloat(name) != 0;
    public int GetInteger(string name) => (int)GetFloat(name);
    public float GetFloat(string name) => numbers.GetValueOrDefault(NameHasher.Of(name));

    /// <summary>Starts a state from its beginning, even if it is the current one. An unknown name changes nothing.</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0) => Play(NameHasher.Of(state), layer, normalizedTime);

    /// <summary>0 is the first state of the layer.</summary>
    public void Play(int state, int layer = 0, float normalizedTime = 0)
    {
        if (!Listens || layer < 0 || layer >= layers.Count) return;
        if (layers[layer].Find(state) is { } found) layers[layer].Enter(this, found, normalizedTime, 0);
    }

    public bool HasState(string state) => layers[0].Find(NameHasher.Of(state)) is not null;
    public bool IsIn(string state) => layers[0].Find(NameHasher.Of(state)) is { } found && found == layers[0].Current;

    /// <summary>The hash of the current state's tag, -1 while the animator doesn't run.</summary>
    public int CurrentTag => IsRunning ? layers[0].Current?.TagHash ?? 0 : -1;

    /// <summary>0 at the beginning of the current state, 1 at its end; it grows on when the clip is repeated.</summary>
    public float NormalizedTime => layers[0].Time;

    /// <summary>Goes back to the first state and resets all parameters.</summary>
    public void Rebind()
    {
        triggers.Clear();
        numbers.Clear();
        foreach (var layer in layers) layer.Reset();
    }

    internal override void Animate()
    {
        var seconds = (InRealTime ? GameTime.RealDelta : GameTime.Delta) * Speed;
        poses = figure is not { IsOutOfSight: true } || GameTime.Frame % FramesOutOfSight == 0;
        for (var i = 0; i < layers.Count && IsRunning; i++) layers[i].Step(this, seconds);
    }

    internal override void Joined() => figure = SceneObject.Get<JointedRenderer>();

    internal override void Left()
    {
        if (!SceneObject.ActiveSelf) Rebind();
    }

    bool IsOpen(Transition way, bool playedThrough)
    {
        if (way.OnHash != 0 && !triggers.Contains(way.OnHash)) return false;
        if (way.AtEnd && !playedThrough || way.If is { } condition && !condition(this)) return false;
        triggers.Remove(way.OnHash);
        return true;
    }

    sealed class Layer(string name, AnimatorState[] states)
    {
        float blend, blended;
        bool playedThrough, begun;

        public string Name => name;
        public AnimatorState? Current { get; private set; }
        public float Time { get; private set; }

        public AnimatorState? Find(int hash)
        {
            if (hash == 0) return states.FirstOrDefault();
            foreach (var state in states)
                if (state.NameHash == hash) return state;
            foreach (var state in states)
                if (NameHasher.Of($"{name}.{state.Name}") == hash) return state;
            return null;
        }

        public void Reset() => Current = null;

        public void Enter(Animator animator, AnimatorState next, float time, float blendSeconds)
        {
            var left = Current;
            (Current, Time, blend, blended) = (next, time, blendSeconds, 0);
            playedThrough = begun = false;
            if (left is not null) Tell(animator, left, Moment.Exit);
            Tell(animator, next, Moment.Enter);
        }

        public void Step(Animator animator, float seconds)
        {
            if (Current is null && states.Length > 0) Enter(animator, states[0], 0, 0);
            if (Current is not null && animator.IsRunning && Way(animator) is { } way && Find(way.ToHash) is { } next)
                Enter(animator, next, 0, way.Blend);
            if (Current is not { } state || !animator.IsRunning) return;

            // a state is shown from its beginning first; one without length has ended at once
            var length = state.Clip?.Length ?? 0;
            var before = begun ? Time : Time - 1e-6f;
            if (state.MomentParameter.Length > 0) Time = animator.GetFloat(state.MomentParameter);
            else if (length <= 0) Time = Math.Max(1, Time);
            else if (begun) Time += seconds * SpeedOf(animator, state) / length;
            blended = begun ? blended + seconds : 0;

            if (state.Clip is { } clip)
            {
                if (animator.poses || !begun) Pose(animator, state, clip);
                Fire(animator, state, clip, before);
            }
            begun = true;
            if (Current != state) return;
            playedThrough |= Time >= 1;
            Tell(animator, state, Moment.Update);
        }

        Transition? Way(Animator animator)
        {
            // with an index, because going through the interface of a list allocates
            for (var i = 0; i < animator.Anytime.Count; i++)
                if (animator.Anytime[i] is var way && Find(way.ToHash) is { } to && (to != Current || way.OnHash != 0)
                    && animator.IsOpen(way, playedThrough)) return way;
            var ways = Current!.Ways;
            for (var i = 0; i < ways.Count; i++)
                if (animator.IsOpen(ways[i], playedThrough)) return ways[i];
            return null;
        }

        static float SpeedOf(Animator animator, AnimatorState state) =>
            state.SpeedParameter.Length == 0 ? state.Speed : state.Speed * animator.GetFloat(state.SpeedParameter);

        void Pose(Animator animator, AnimatorState state, Clip clip)
        {
            var bound = state.Bound ??= new BoundTrack?[clip.Tracks.Count];
            var weight = blend <= 0 ? 1 : Math.Min(1, blended / blend);
            var time = (clip.Loops ? Time % 1 : Math.Min(Time, 1)) * clip.Length;
            for (var i = 0; i < bound.Length; i++)
            {
                if (bound[i] is not { IsAlive: true }) bound[i] = clip.Tracks[i].Bind(animator.SceneObject);
                if (bound[i] is not { } track) continue;
                if (!begun) track.Leave();
                track.Apply(time, weight);
            }
        }

        /// <summary>Sends all events since the last step, in each pass of a loop, and also those at time 0.</summary>
        void Fire(Animator animator, AnimatorState state, Clip clip, float before)
        {
            if (clip.Events.Count == 0 || begun && clip.Length <= 0) return;
            var last = clip.Loops ? (int)Time : 0;
            for (var pass = clip.Loops ? Math.Max(0, (int)before) : 0; pass <= last; pass++)
                for (var i = 0; i < clip.Events.Count; i++)
                {
                    var told = clip.Events[i];
                    var at = clip.Length <= 0 ? 0 : pass + told.Time / clip.Length;
                    if (at > before && at <= Time && Current == state && animator.IsRunning)
                        animator.SceneObject.Send(told.Operation, told);
                }
        }

        enum Moment { Enter, Update, Exit }

        void Tell(Animator animator, AnimatorState state, Moment moment)
        {
            for (var i = 0; i < state.Handlers.Count; i++)
            {
                var handler = state.Handlers[i];
                // a handler may have changed the state
                if (moment != Moment.Exit && Current != state) return;
                try
                {
                    if (moment == Moment.Enter) handler.OnEnter(animator);
                    else if (moment == Moment.Update) handler.OnUpdate(animator, Time);
                    else handler.OnExit(animator);
                }
                catch (Exception failure)
                {
                    Log.Exception(failure, $"The state {state.Name} of {animator}");
                }
            }
        }
    }
}
