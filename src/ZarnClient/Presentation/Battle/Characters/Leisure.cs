using System.Numerics;
using TolmCommon.Core;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>
/// What somebody does at home while he stands about: he looks out of a window or into a fire, sits down, stretches, or looks around.
/// </summary>
public sealed class Leisure(Character owner)
{
    /// <summary>The name of places in rooms where there is something to look at on the wall.</summary>
    public const string View = "View";

    const float Near = 7, Stretching = 3.6f;

    float left;
    Vector3 looks;

    public void Begin()
    {
        left = 0.4f + Luck.Dice.NextSingle() * 2;
        looks = default;
    }

    public void Update(float seconds)
    {
        left -= seconds;
        if (left <= 0) Choose();
        if (looks != default) owner.RenderObject.UpdateRotation(looks, seconds);
    }

    public void End() => owner.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMREST, false);

    void Choose()
    {
        var dice = Luck.Dice.NextSingle();
        left = 3 + Luck.Dice.NextSingle() * 6;
        End();
        if (dice < 0.65f && HasView())
        {
            looks = Vector3.UnitZ;
            return;
        }
        looks = -Vector3.UnitZ;
        if (dice < 0.45f) owner.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMREST, true);
        else if (dice < 0.6f)
        {
            left = Stretching;
            owner.Animated?.SetAnimationState(ANIMATIONSTATEBORED);
        }
        else looks = new(dice < 0.8f ? -1 : 1, 0, 0);
    }

    bool HasView()
    {
        var root = owner.RenderObject.Root.Transform;
        foreach (var piece in root.Parent?.Children ?? [])
            foreach (var place in piece.Children)
                if (place.SceneObject.Name == View && Math.Abs(place.Position.X - root.Position.X) < Near) return true;
        return false;
    }
}
