/*
 * Keeps the progress counters for the attacker's three stars. Init reads the requirements once,
 * and each star event then makes Refresh read the current counts from the simulation; the fills
 * the event carries aren't used.
 */
using System.Globalization;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows below the attacker's stars what is missing for the next one.</summary>
public sealed class StarTracking
{
    public sealed record TrackingItem(FluidText Count, SceneObject Icon, SceneObject SlashIcon)
    {
        public bool DidComplete { get; private set; }

        public void SetCount(int done, int wanted, bool previousDone)
        {
            DidComplete = done >= wanted;
            // The count appears only for an unfinished star whose predecessor is done.
            Count.SceneObject.SetActive(!DidComplete && previousDone);
            Count.Text = string.Create(CultureInfo.InvariantCulture, $"{done}/{wanted}");
            Icon.SetActive(!DidComplete);
            SlashIcon.SetActive(DidComplete);
        }
    }

    public required TrackingItem star1, star2, star3;

    int star1Requirements, star2Requirements, objectives;

    public void Init()
    {
        var sim = ZarnCore.Accessors.CombatSim!;
        star1Requirements = sim.VictoryConditions.GetStarRequirementRoomCount(1);
        star2Requirements = sim.VictoryConditions.GetStarRequirementRoomCount(2);
        // The number of targets at the start, from which Refresh works out how many are gone.
        objectives = sim.TargetingManager.ObjectiveTargetCount;
        Refresh(0, 0, 0);
        // Ending earlier listening first keeps a repeated Init from subscribing twice.
        Listening.End(this);
        AttackerStarsUpdated.AddListener(this, Refresh);
    }

    public void Deinit() => Listening.End(this);

    void Refresh(float first, float second, float third)
    {
        var sim = ZarnCore.Accessors.CombatSim!;
        var rooms = sim.VictoryConditions.CountsTowardsStarsDestroyed;
        // Capped, so 7 rooms of 5 read 5/5. This has to run before the next line, which uses
        // DidComplete of star 1.
        star1.SetCount(Math.Min(rooms, star1Requirements), star1Requirements, previousDone: true);
        star2.SetCount(Math.Min(rooms, star2Requirements), star2Requirements, star1.DidComplete);
        // With 3 objectives at the start and 1 left, this gives 2/3. As previousDone is false,
        // only the icons of this star change visibly.
        star3.SetCount(Math.Min(objectives - sim.TargetingManager.ObjectiveTargetCount, objectives), objectives, previousDone: false);
    }
}
