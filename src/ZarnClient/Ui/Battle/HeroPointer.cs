using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Stands at the edge of the picture and points to a hero who is outside of it.</summary>
public sealed class HeroPointer : Component
{
    /// <summary>The part of the picture that panels and cards leave free, as shares of its width and height.</summary>
    static readonly Vector2 LowerLeft = new(0.045f, 0.37f), UpperRight = new(0.955f, 0.74f);

    static readonly Vector3 Chest = new(0, 4, 0);

    public required FluidImage portrait;
    public required Transform arrow;
    public required FluidButton button;

    CharacterRow? shown;

    protected override void OnWake() => button.Clicked.Add(FollowCam.Follow);

    /// <summary>Shows nothing while the hero can be seen.</summary>
    public void Point(CharacterRow character, Vector3 ground)
    {
        if (World.Camera is not { } camera) return;
        var seen = camera.ToPicture(ground + Chest);
        var at = new Vector2(seen.X, seen.Y);
        SceneObject.SetActive(Vector2.Clamp(at, Vector2.Zero, Vector2.One) != at);
        if (!SceneObject.ActiveSelf) return;
        if (shown != character)
        {
            shown = character;
            portrait.Sprite = CardLooks.PortraitOf(CombatUtilities.CardOf(character.Id, CardType.Hero));
        }
        var edge = Vector2.Clamp(at, LowerLeft, UpperRight);
        var way = (at - edge) * Screen.Size;
        Transform.Position = new(edge * Screen.Size, 0);
        arrow.LocalEulerAngles = new(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
    }
}
