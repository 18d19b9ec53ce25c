using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>
/// The place in which a vault is opened, far below everything else. It has its own camera and light, and is there only during the opening.
/// </summary>
public sealed class WorldVaultSequence : Component
{
    /// <summary>How far away the sparks are that fly to a card on the screen.</summary>
    const float SparksAway = 30;

    public required WorldVault worldVault;
    public required VaultJuicingVFX juicingVfx;
    public required Camera camera;
    public required Air air;

    /// <summary>The template of a reward's card.</summary>
    public required WorldVaultReward reward;

    /// <summary>The places of two heroes who watch.</summary>
    public required SceneObject[] onlookers;

    readonly List<WorldVaultReward> waiting = [];
    Camera? cameraBefore;
    Air airBefore = new();

    public static WorldVaultSequence Begin(string name) =>
        Templates.Copy(Templates.Find(name)?.Get<WorldVaultSequence>() ?? throw new ArgumentException($"No vault is opened in {name}"));

    /// <summary>All rewards fly out of the vault and form an arc. The first one is in its middle.</summary>
    public void Deal(IReadOnlyList<Reward> rewards)
    {
        foreach (var place in onlookers) place.GetBelow<Animator>()?.Play("Celebrate");
        for (var i = 0; i < rewards.Count; i++)
        {
            var card = Templates.Copy(reward, Transform);
            card.SetData(rewards[i]);
            card.FlyOut(worldVault.Mouth, CardPose.InArc(i, rewards.Count), i);
            waiting.Add(card);
        }
    }

    /// <summary>Lets the next reward come forward. The others make room for its name.</summary>
    public WorldVaultReward? Next()
    {
        if (waiting.Count == 0) return null;
        var next = waiting[0];
        waiting.RemoveAt(0);
        for (var i = 0; i < waiting.Count; i++) waiting[i].Wait(CardPose.Aside(i));
        return next;
    }

    /// <summary>Sends a share of the sparks behind a card of the interface.</summary>
    public void SendSparks(Vector3 onScreen, float share)
    {
        var (from, along) = camera.Ray(new Vector2(onScreen.X, onScreen.Y) / Screen.Size);
        juicingVfx.AddTarget(from + along * SparksAway, share);
    }

    public void End() => Scene.Destroy(SceneObject);

    protected override void OnWake()
    {
        var heroes = LocalPlayer.LocalProfile.PlayerCards.Where(card => card is { CardType: CardType.Hero, Level: > 0 })
            .OrderByDescending(card => card.DisplayLevel);
        foreach (var (hero, place) in heroes.Zip(onlookers))
            if (Models.OfHero(hero.CardId) is { } figure) Templates.Copy(figure, place.Transform);
    }

    protected override void OnEnable()
    {
        (cameraBefore, airBefore) = (World.Camera, World.Stage.Air);
        World.Camera = camera;
    }

    /// <summary>The light of the place from which the player came may still follow its own camera.</summary>
    protected override void OnLateUpdate() => World.Stage.Air = air;

    protected override void OnDisable() => (World.Camera, World.Stage.Air) = (cameraBefore, airBefore);
}
