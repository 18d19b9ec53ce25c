using System.Numerics;
using System.Runtime.CompilerServices;
using Engine.Graphics;

namespace Engine.Desktop.Drawing;

/// <summary>Tells things that stand still from those that have just moved. What is seen for the first time counts as still.</summary>
sealed class Stillness
{
    const int FramesToRest = 30;

    readonly ConditionalWeakTable<MeshRenderer, Rest> rests = [];

    /// <summary>Call it once a frame.</summary>
    /// <param name="look">Changes with the look of the thing, where that matters.</param>
    public bool IsAtRest(MeshRenderer renderer, int look = 0)
    {
        var rest = rests.GetOrCreateValue(renderer);
        var place = renderer.Transform.ToWorld;
        var isSame = rest.Place == place && rest.Look == look;
        rest.Frames = isSame ? Math.Min(rest.Frames + 1, FramesToRest) : rest.Place == default ? FramesToRest : 0;
        (rest.Place, rest.Look) = (place, look);
        return rest.Frames == FramesToRest;
    }

    sealed class Rest
    {
        public Matrix4x4 Place;
        public int Look;
        public int Frames;
    }
}
