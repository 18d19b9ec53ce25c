/*
 * Prepares the scene before a fight with a boss: it deactivates the portals, waits until the
 * simulation is ready, and then places copies of the raid party's heroes near the boss as
 * onlookers. The end of the camera's flight leads to the planning mode, whether or not there were
 * figures to place. Destroy removes the copies.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.GameModes;

/// <summary>A gatekeeper rises before the raiders, while the camera flies around him. The battle doesn't run yet.</summary>
public sealed class GameModeAttackBossIntroState : ModeComponent
{
    const float FigureScale = 1.2f;

    /// <summary>Where the heroes stand and watch, from the gatekeeper's place, and which way they look.</summary>
    static readonly (Vector3 At, float Turn)[] Places = [(new(-18, 0, -2), 20), (new(-12, 0, -2.5f), -8), (new(-24.5f, 0, -2.2f), 42)];

    readonly List<SceneObject> witnesses = [];

    public override void Create()
    {
        base.Create();
        // Registered before the combat component is created, so that a message sent during its
        // creation isn't missed.
        SimInitializationComplete.AddListener(this, OnBattleReady);
        AnimatedCameraFinished.AddListener(this, GoTo<ZarnCore.GameModes.GameModeAttackPlanningState>);
        GameComponentFactory.Instance.CreateComponent<GameModeCombatBaseState>();
        GameComponentFactory.Instance.GetComponent<PortalsRenderer>().Deactivate();
        GameComponentFactory.Instance.GetComponent<PortalsColliders>().Deactivate();
        CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.CloudsWithText);
    }

    public override void Destroy()
    {
        foreach (var hero in witnesses) Scene.Destroy(hero);
        base.Destroy();
    }

    void OnBattleReady()
    {
        var sim = ZarnCore.Accessors.CombatSim!;
        sim.VictoryConditions.EnforceVictoryConditions = false;
        if (sim.State.Defenders.Find(one => one.IsBoss) is not { } boss) return;
        var party = AttackingPlayer.Instance!.Profile!.CurrentRaidParty!.Cards.OfType<Card>();
        // Zip stops at the shorter list, so at most three heroes appear.
        foreach (var (hero, place) in party.Where(card => card.CardType == CardType.Hero).Zip(Places))
        {
            // The pairs are already made, so a hero without a model leaves a gap and the next one
            // keeps his place.
            if (Templates.Find(Tables.Characters[hero.TargetId].Look.Model) is not { } template) continue;
            var witness = Templates.Copy(template);
            // The offset isn't turned with the boss: if he is at (10, 0, 5), the first hero stands
            // at (-8, 0, 3).
            witness.Transform.Position = boss.Position + place.At;
            witness.Transform.LocalEulerAngles = new(0, place.Turn, 0);
            witness.Transform.LocalScale *= FigureScale;
            witnesses.Add(witness);
        }
    }
}
