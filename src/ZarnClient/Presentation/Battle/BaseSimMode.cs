using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient;

/// <summary>Runs turns in real time: one every quarter of a second, and at most one in a frame.</summary>
public abstract class BaseSimMode
{
    const float SecondsPerTurn = 0.25f;

    float simTimer;
    bool instantTurnSpeed;

    public bool Paused { get; set; }
    public SimBase? Sim { get; protected set; }
    public CombatRenderer? CombatRenderer { get; private set; }
    public float RealTimePerSimulationTurn => instantTurnSpeed ? 0 : SecondsPerTurn;

    public virtual void Init(CombatConfig config)
    {
        Paused = config.Pause;
        Accessors.BaseSimMode = this;
        InstantTurnSpeed.AddListener(this, OnInstantTurnSpeed);
        CombatExternalActionAdvanceTurn.AddListener(this, () => Sim?.AdvanceTurn());
    }

    public void Deinit()
    {
        Listening.End(this);
        Sim?.Deinit();
        ZarnCore.Accessors.Sim = ZarnCore.Accessors.CombatSim = null;
        Sim = null;
        CombatRenderer?.Deinit();
        Accessors.CombatRenderer = CombatRenderer = null;
        Accessors.BaseSimMode = null;
    }

    /// <summary>Makes the next update run a turn at once.</summary>
    public void ResetSimTimer() => simTimer = RealTimePerSimulationTurn;

    public void Update(float seconds)
    {
        if (Paused || Sim is null) return;
        simTimer += seconds;
        if (simTimer < RealTimePerSimulationTurn) return;
        Listening.FinishAnyway(Sim.AdvanceTurn);
        simTimer -= RealTimePerSimulationTurn;
    }

    /// <summary>Called before any combatant is created, so that the renderer receives all events.</summary>
    protected void StartShowing(CombatConfig config)
    {
        Accessors.CombatRenderer = CombatRenderer = new();
        CombatRenderer.Init(config);
    }

    void OnInstantTurnSpeed(bool on) => instantTurnSpeed = on;
}
