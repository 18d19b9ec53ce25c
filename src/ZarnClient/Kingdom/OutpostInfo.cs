/*
 * Writes an outpost's level on its sign and, for the kinds that are led, sets a figure of the
 * leader beside the building. MapHexObjects fills the sign anew for each outpost, with Owner
 * already set. After that the update makes the figure look bored now and then.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>How strong an outpost is, and who leads it.</summary>
public sealed class OutpostInfo : MapLabel
{
    static readonly (float Least, float Most) SecondsToBored = (3, 15);

    /// <summary>The others stand for themselves.</summary>
    static readonly OutpostEncounter[] Led = [OutpostEncounter.camp, OutpostEncounter.crystalCave];

    public required FluidText levelText;

    /// <summary>Where the leader stands beside his outpost, and how he is turned.</summary>
    public Vector3 offset;

    public float rotation;

    /// <summary>
    /// The figure hangs on the building while the sign is pooled, so a sign used again must forget
    /// it before any early return.
    /// </summary>
    Animator? leader;
    float timeToBored;

    /// <param name="isBurning">Then the leader has gone.</param>
    public void SetOutpostData(Outpost outpost, bool isBurning)
    {
        levelText.Text = $"{outpost.Lvl}";
        leader = null;
        if (isBurning || !Led.Contains(outpost.Type) || Tables.Characters.Find(outpost.LdrId) is not { } character
            || character.Look.Model + "_Kingdoms" is var name && !Templates.Exists(name)) return;
        var figure = Templates.Copy(Templates.Find(name)!, Owner);
        figure.Transform.Position = Owner!.Position + offset;
        figure.Transform.LocalRotation = Maths.AngleAxis(rotation, Vector3.UnitY);
        (leader, timeToBored) = (figure.GetBelow<Animator>(), Next());
    }

    /// <summary>
    /// Bored is true for one update: at 0.01 seconds left and a step of 0.02 it is set, a new wait
    /// is drawn, and the next update normally clears it.
    /// </summary>
    protected override void OnUpdate()
    {
        if (!leader.IsAlive()) return;
        timeToBored -= GameTime.Delta;
        leader.SetBool("Bored", timeToBored <= 0);
        if (timeToBored <= 0) timeToBored = Next();
    }

    /// <summary>
    /// A throw of 0.5 gives 9 seconds.
    /// </summary>
    static float Next() => Maths.Lerp(SecondsToBored.Least, SecondsToBored.Most, Luck.Dice.NextSingle());
}
