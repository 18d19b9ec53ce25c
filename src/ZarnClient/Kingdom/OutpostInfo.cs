using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>How strong an outpost is. Who comes near also sees its leader.</summary>
public sealed class OutpostInfo : MapLabel
{
    /// <summary>From farther away a figure is only a dot that costs as much as a hold.</summary>
    const float Near = 50;

    static readonly (float Least, float Most) SecondsToBored = (3, 15);

    /// <summary>The others stand for themselves.</summary>
    static readonly OutpostEncounter[] Led = [OutpostEncounter.camp, OutpostEncounter.crystalCave];

    public required FluidText levelText;

    /// <summary>Where the leader stands beside his outpost, how he is turned, and his size.</summary>
    public Vector3 offset;

    public float rotation, scale = 1;

    SceneObject? template, leader;
    float timeToBored;

    /// <param name="isBurning">Then the leader has gone.</param>
    public void SetOutpostData(Outpost outpost, bool isBurning)
    {
        levelText.Text = $"{outpost.Lvl}";
        var characters = CharacterRenderingDataFacade.Instance;
        template = !isBurning && Led.Contains(outpost.Type) && characters.IndexFromCharacterType(outpost.LdrId) is >= 0 and var row
            ? Templates.Find(characters.GetModel(row))
            : null;
    }

    protected override void OnUpdate()
    {
        var isNear = CameraControllerComponent.Instance?.ActiveCameraBehavior.CameraTransform.FocalDistance < Near;
        if (isNear && leader is null && template is not null) leader = MakeLeader(template);
        leader?.SetActive(isNear);
        if (!isNear || leader?.GetBelow<Animator>() is not { } animator) return;
        timeToBored -= GameTime.Delta;
        animator.SetBool("Bored", timeToBored <= 0);
        if (timeToBored <= 0) timeToBored = Maths.Lerp(SecondsToBored.Least, SecondsToBored.Most, Luck.Dice.NextSingle());
    }

    /// <summary>The leader goes with his outpost.</summary>
    protected override void OnDisable() => (template, leader) = (null, null);

    SceneObject MakeLeader(SceneObject figure)
    {
        var made = Templates.Copy(figure, Owner);
        made.Transform.Position = Owner!.Position + offset;
        made.Transform.LocalRotation = Maths.AngleAxis(rotation, Vector3.UnitY);
        made.Transform.LocalScale = new(scale);
        return made;
    }
}
