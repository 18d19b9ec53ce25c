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
    static readonly OutpostEncounter[] Led = [OutpostEncounter.camp, OutpostEncounter.crystalCave, OutpostEncounter.gateKeeper2];

    public required FluidText levelText;

    /// <summary>Where the leader stands beside his outpost, how he is turned, and his size.</summary>
    public Vector3 offset;

    public float rotation, scale = 1;

    Animator? leader;
    float timeToBored;

    /// <param name="isBurning">Then the leader has gone.</param>
    public void SetOutpostData(Outpost outpost, KingdomMapBuilding building, bool isBurning)
    {
        levelText.Text = $"{outpost.Lvl}";
        timeToBored = Next();
        leader = null;
        if (isBurning || !Led.Contains(outpost.Type)) return;
        var characters = CharacterRenderingDataFacade.Instance;
        if (characters.IndexFromCharacterType(outpost.LdrId) is not (>= 0 and var row)
            || Templates.Find(characters.GetModel(row) + "_Kingdoms") is not { } template) return;
        var figure = Templates.Copy(template, building.Transform);
        figure.Transform.Position = building.Transform.Position + offset;
        figure.Transform.LocalRotation = Maths.AngleAxis(rotation, Vector3.UnitY);
        figure.Transform.LocalScale *= scale;
        leader = figure.GetBelow<Animator>();
    }

    protected override void OnUpdate()
    {
        if (leader is null) return;
        timeToBored -= GameTime.Delta;
        leader.SetBool("Bored", timeToBored <= 0);
        if (timeToBored <= 0) timeToBored = Next();
    }

    static float Next() => Maths.Lerp(SecondsToBored.Least, SecondsToBored.Most, Luck.Dice.NextSingle());
}
