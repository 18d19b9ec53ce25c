using System.Reflection;
using TolmCommon.Core;

namespace Engine;

/// <summary>
/// A part of a scene object. Its callbacks run during the call that causes them: <see cref="OnWake"/> once, when its object is first active
/// in the scene; <see cref="OnEnable"/> and <see cref="OnDisable"/> whenever it starts and stops running; <see cref="OnStart"/> before its
/// first <see cref="OnUpdate"/>. If a callback fails, the error is logged and everything else goes on. Listeners that the component owns
/// are removed automatically: those of <see cref="OnEnable"/> right before <see cref="OnDisable"/>, all others right before
/// <see cref="OnDestroy"/>.
/// </summary>
public abstract class Component
{
    SceneObject? owner;
    bool enabled = true;
    bool woken;
    internal readonly Hooks Hooks;
    internal int StartSlot = -1, UpdateSlot = -1, AnimateSlot = -1, LateSlot = -1;

    protected Component() => Hooks = HooksOf.Type(GetType());

    public SceneObject SceneObject => owner ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet");
    public Transform Transform => SceneObject.Transform;
    public RectTransform RectTransform => SceneObject.RectTransform;
    public bool IsDestroyed { get; private set; }

    /// <summary>The component runs while this is true and its object is active in the scene.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (owner is not null) Settle();
        }
    }

    public bool IsRunning { get; private set; }

    /// <summary>Starts a task that takes several frames. It ends with the component at the latest.</summary>
    public FrameTask Start(IEnumerator<Wait> steps) => FrameTasks.Start(this, steps);

    public void StopTasks() => FrameTasks.StopAll(this);

    protected virtual void OnWake() { }
    protected virtual void OnEnable() { }
    protected virtual void OnStart() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>Called when a child was added, removed, moved, or switched on or off.</summary>
    protected virtual void OnChildrenChanged() { }

    /// <summary>Called when the object, or one above it, has a new parent.</summary>
    protected virtual void OnParentChanged() { }

    public override string ToString() => $"{GetType().Name} on {owner}";

    /// <summary>For the engine's own components: called before <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    internal virtual void Joined() { }

    internal virtual void Left() { }

    /// <summary>Called between updates and late updates, for components that move other objects.</summary>
    internal virtual void Animate() { }

    internal void Attach(SceneObject to)
    {
        if (owner is not null) throw new InvalidOperationException($"{this} can't be on {to} too");
        owner = to;
        Settle();
    }

    internal void Settle()
    {
        if (IsDestroyed) return;
        if (!woken && SceneObject is { ActiveInHierarchy: true, InScene: true })
        {
            woken = true;
            Call(Hooks.Wake);
        }
        var shouldRun = enabled && !IsDestroyed && SceneObject is { ActiveInHierarchy: true, InScene: true };
        if (shouldRun == IsRunning) return;
        if (shouldRun)
        {
            IsRunning = true;
            Scene.Schedule(this);
            Call(Hooks.Join);
            Call(Hooks.Enable);
        }
        else
        {
            StopRunning();
            if (!SceneObject.ActiveInHierarchy) FrameTasks.StopAll(this);
        }
    }

    internal void NotifyDestroyed()
    {
        if (IsDestroyed) return;
        if (IsRunning) StopRunning();
        FrameTasks.StopAll(this);
        IsDestroyed = true;
        Listening.End(this);
        if (woken) Call(Hooks.Destroy);
    }

    void StopRunning()
    {
        IsRunning = false;
        Scene.Unschedule(this);
        Listening.End(this, nameof(OnEnable));
        Call(Hooks.Leave);
        Call(Hooks.Disable);
    }

    internal void NotifyChildrenChanged()
    {
        if (IsRunning) Call(Hooks.Children);
    }

    internal void NotifyParentChanged()
    {
        if (IsRunning) Call(Hooks.Parent);
    }

    internal void Call(Hooks hook)
    {
        if ((Hooks & hook) == 0) return;
        try
        {
            switch (hook)
            {
                case Hooks.Join: Joined(); break;
                case Hooks.Leave: Left(); break;
                case Hooks.Wake: OnWake(); break;
                case Hooks.Enable:
                    using (Listening.Begin(this, nameof(OnEnable))) OnEnable();
                    break;
                case Hooks.Start: OnStart(); break;
                case Hooks.Update: OnUpdate(); break;
                case Hooks.Animate: Animate(); break;
                case Hooks.Late: OnLateUpdate(); break;
                case Hooks.Disable: OnDisable(); break;
                case Hooks.Destroy: OnDestroy(); break;
                case Hooks.Children: OnChildrenChanged(); break;
                case Hooks.Parent: OnParentChanged(); break;
            }
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"{hook} of {this}");
        }
    }
}

/// <summary>The callbacks that a class overrides. Only those are called.</summary>
[Flags]
enum Hooks
{
    Wake = 1, Enable = 2, Start = 4, Update = 8, Late = 16, Disable = 32, Destroy = 64, Children = 128, Parent = 256,
    Animate = 512, Join = 1024, Leave = 2048,
}

static class HooksOf
{
    static readonly Dictionary<Type, Hooks> Known = [];

    static readonly (string Method, Hooks Hook)[] Methods =
    [
        ("OnWake", Hooks.Wake), ("OnEnable", Hooks.Enable), ("OnStart", Hooks.Start), ("OnUpdate", Hooks.Update),
        ("OnLateUpdate", Hooks.Late), ("OnDisable", Hooks.Disable), ("OnDestroy", Hooks.Destroy),
        ("OnChildrenChanged", Hooks.Children), ("OnParentChanged", Hooks.Parent), ("Animate", Hooks.Animate),
    ];

    public static Hooks Type(Type type)
    {
        if (Known.TryGetValue(type, out var hooks)) return hooks;
        hooks = Hooks.Join | Hooks.Leave;
        foreach (var (method, hook) in Methods)
            if (IsOverridden(type, method)) hooks |= hook;
        return Known[type] = hooks;
    }

    static bool IsOverridden(Type type, string method)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at != typeof(Component); at = at.BaseType!)
            if (at.GetMethod(method, Own, []) is not null) return true;
        return false;
    }
}
