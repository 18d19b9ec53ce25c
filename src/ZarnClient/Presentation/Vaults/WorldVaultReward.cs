using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>
/// A reward as a card in the world. It flies out of the vault with its back to the player, waits among the others, and comes forward to
/// turn over. Heroes stand on their card.
/// </summary>
public sealed class WorldVaultReward : Component
{
    /// <summary>How long a card needs to come forward, and for half of its turn. Valuable ones are held back in between.</summary>
    public const float ComesForward = 0.42f, HalfTurn = 0.12f, HeldBack = 0.7f;

    const float FliesOut = 0.6f, OneAfterTheOther = 0.09f, StepsAside = 0.5f, FliesAway = 0.35f;
    const float Hovers = 2.6f, HoversBy = 0.22f, Trembles = 40, TremblesBy = 5, IconSize = 0.82f;

    /// <summary>The meshes for things that aren't cards, and then for each rarity.</summary>
    public required Mesh[] backs, fronts, stages, glows;

    public required MeshRenderer body, glow, picture;

    /// <summary>The effects around epic and legendary cards, and around such spells.</summary>
    public required SceneObject[] cardParticles, spellParticles;

    /// <summary>The place for a hero.</summary>
    public required SceneObject ledge;

    /// <summary>The size of the window for a picture.</summary>
    public required Vector2 window;

    CardPose from, to;
    Vector3 over;
    float time, delay, seconds, turns, flipsAt = float.PositiveInfinity;
    SceneObject? effect;
    int kind;
    bool isHero, isOpen, isLeaving;

    public void SetData(Reward reward)
    {
        var card = reward.Type == RewardType.Card ? Tables.Cards.Find(reward.TypeId) : null;
        kind = (int)(card?.Rarity ?? 0);
        var hero = card is { Type: CardType.Hero } ? Models.OfHero(card.Id) : null;
        isHero = hero is not null;
        if (hero is not null) ledge.Add(Templates.Copy(hero));
        else Show(card is not null ? Sprites.Find("art/" + card.Look.Image) : VaultReward.PictureOf(reward));
        (body.Mesh, glow.Mesh) = (backs[kind], glows[kind]);
        effect = card is { Rarity: >= CardRarity.Epic }
            ? (card.Type == CardType.Spell ? spellParticles : cardParticles)[card.Rarity - CardRarity.Epic]
            : null;
        foreach (var particles in (SceneObject[])[.. cardParticles, .. spellParticles]) particles.SetActive(false);
        ledge.SetActive(false);
        picture.SceneObject.SetActive(false);
    }

    public void FlyOut(Vector3 mouth, CardPose place, int number)
    {
        from = new(mouth, place.Turned, 0.25f);
        Begin(place, new(place.At.X * 0.35f, place.At.Y + 5, 0), FliesOut, 1, number * OneAfterTheOther);
        Pose();
    }

    public void Wait(CardPose place) => Go(place, StepsAside);

    /// <param name="heldBack">How long it trembles before it turns over.</param>
    public void Reveal(float heldBack)
    {
        Go(CardPose.InFront, ComesForward);
        flipsAt = ComesForward + heldBack;
    }

    /// <summary>Skips the rest of its way.</summary>
    public void Finish() => time += 10;

    /// <summary>Flies out of the picture and is gone.</summary>
    public void Dismiss()
    {
        Go(CardPose.Gone, FliesAway);
        isLeaving = true;
    }

    protected override void OnUpdate()
    {
        time += GameTime.RealDelta;
        Pose();
        if (isLeaving && time >= seconds) Scene.Destroy(SceneObject);
    }

    void Go(CardPose place, float within)
    {
        from = Now;
        Begin(place, Vector3.Lerp(from.At, place.At, 0.5f) + new Vector3(0, 1, -2), within, 0, 0);
    }

    void Begin(CardPose place, Vector3 onTheWay, float within, float turnsOnTheWay, float after) =>
        (to, over, seconds, turns, delay, time) = (place, onTheWay, within, turnsOnTheWay, after, 0);

    CardPose Now
    {
        get
        {
            var share = Share;
            var at = Vector3.Lerp(Vector3.Lerp(from.At, over, share), Vector3.Lerp(over, to.At, share), share);
            return CardPose.Between(from, to, share) with { At = at };
        }
    }

    float Share => Easings.CubicOut(Math.Clamp((time - delay) / seconds, 0, 1));

    void Pose()
    {
        var (pose, since) = (Now, time - delay - seconds);
        var (at, turned) = (pose.At, pose.Turned);
        // it hovers once it has arrived, and trembles while it is held back
        if (since > 0) at.Y += MathF.Sin(since * Hovers) * HoversBy;
        if (since > 0 && time < flipsAt && float.IsFinite(flipsAt)) turned.Z += MathF.Sin(since * Trembles) * TremblesBy * since;
        var flip = Math.Clamp((time - flipsAt) / (2 * HalfTurn), 0, 1);
        turned.Y += (1 - Share) * turns * 360 + (flip < 0.5f ? flip : flip - 1) * 180;
        (Transform.LocalPosition, Transform.LocalEulerAngles, Transform.LocalScale) = (at, turned, new(pose.Size));
        if (flip >= 0.5f && !isOpen) ShowFront();
    }

    void ShowFront()
    {
        isOpen = true;
        body.Mesh = (isHero ? stages : fronts)[kind];
        effect?.SetActive(true);
        ledge.SetActive(isHero);
        picture.SceneObject.SetActive(!isHero);
    }

    /// <summary>Cards have pictures as high as their window; the icons of other things stand in its middle.</summary>
    void Show(Sprite? sprite)
    {
        if (sprite is null) return;
        var fits = Math.Min(window.X / sprite.Size.X, window.Y / sprite.Size.Y);
        var size = sprite.Size * (sprite.Size.X < sprite.Size.Y ? fits : fits * IconSize) / 2;
        var (uv, white) = (sprite.Uv, Color.White);
        picture.SharedMaterial = FlatMaterial.Of(sprite.Texture);
        picture.Mesh = new(
            [
                FlatMaterial.Vertex(new(-size.X, -size.Y, 0), new(uv.X, uv.Max.Y), white),
                FlatMaterial.Vertex(new(-size.X, size.Y, 0), uv.Min, white),
                FlatMaterial.Vertex(new(size.X, size.Y, 0), new(uv.Max.X, uv.Y), white),
                FlatMaterial.Vertex(new(size.X, -size.Y, 0), uv.Max, white),
            ],
            [0, 1, 2, 0, 2, 3]);
    }
}
