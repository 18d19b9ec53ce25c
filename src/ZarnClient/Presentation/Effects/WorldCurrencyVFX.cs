using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using ZarnClient.UI;

namespace ZarnClient;

/// <summary>
/// Coins that burst out where something was won and fly to the place where it is counted, also if that moves. They are part of the
/// interface, so that they are drawn over everything.
/// </summary>
public sealed class WorldCurrencyVFX : Component
{
    public float delay = 0.35f, duration = 0.65f;

    ParticleSystem coins = null!;
    RectTransform? destination;
    Vector3Tween[] flights = [];
    Action? onComplete;
    bool destroyWhenDone, isFlying;
    float waiting;

    /// <summary>Lets a copy of the template fly from a position on the screen to an element.</summary>
    public static void Fly(SceneObject template, Vector3 from, RectTransform to, Action? arrived = null)
    {
        var coins = Templates.Copy(template, to.SceneObject.GetAbove<Canvas>()!.Transform);
        coins.Transform.Position = from;
        coins.Get<WorldCurrencyVFX>()!.Init(to, completed: arrived);
    }

    /// <param name="count">How many fly; 0 for the number in the effect's settings.</param>
    public void Init(RectTransform? to, bool destroy = true, int count = 0, Action? completed = null)
    {
        (destination, destroyWhenDone, onComplete, waiting) = (to, destroy, completed, delay);
        coins = SceneObject.Get<ParticleSystem>()!;
        if (count > 0) coins.MaxCount = count;
        coins.Emit(coins.MaxCount);
    }

    protected override void OnEnable() => TopLevelCurrencyWidgetHidden.AddListener(this, OnPurseHidden);

    protected override void OnUpdate()
    {
        if (!isFlying)
        {
            if (destination is null || (waiting -= GameTime.Delta) > 0) return;
            SetOut();
        }
        var (goal, underWay) = (GoalOf(destination!), false);
        var particles = coins.Particles;
        for (var i = 0; i < Math.Min(flights.Length, particles.Length); i++)
        {
            var flight = flights[i];
            if (!flight.IsRunning) continue;
            underWay = true;
            if (flight.EndValue != goal) flight.Start(flight.Value, goal, flight.Duration - flight.Elapsed);
            flight.Advance(GameTime.Delta);
            particles[i].Position = flight.Value;
            if (!flight.IsRunning) particles[i].Size = 0;
        }
        if (!underWay) Arrive();
    }

    static Vector3 GoalOf(RectTransform place) => new(place.ScreenRect.Center, 0);

    void SetOut()
    {
        isFlying = true;
        coins.Gravity = 0;
        var particles = coins.Particles;
        flights = new Vector3Tween[particles.Length];
        for (var i = 0; i < flights.Length; i++)
        {
            // they start one after the other, so that they don't stay together
            (flights[i] = new()).Start(
                particles[i].Position, GoalOf(destination!), duration * (1 + 0.4f * i / flights.Length), Easings.QuadraticIn);
            particles[i].Velocity = default;
        }
    }

    void Arrive()
    {
        isFlying = false;
        destination = null;
        onComplete?.Invoke();
        if (destroyWhenDone) Scene.Destroy(SceneObject);
    }

    /// <summary>Of several displays only that one matters to which they fly.</summary>
    void OnPurseHidden()
    {
        if (destination is { SceneObject.ActiveInHierarchy: true }) return;
        (isFlying, destination) = (false, null);
        if (destroyWhenDone) Scene.Destroy(SceneObject);
    }
}
