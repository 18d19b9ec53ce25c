using Engine;

namespace ZarnClient;

/// <summary>How far the land goes to both sides while its place is shown. The player's free view never looks beyond.</summary>
public sealed class LandEnds(float left, float right) : Component
{
    public static LandEnds? Here { get; private set; }

    public float Left => left;
    public float Right => right;

    protected override void OnEnable() => Here = this;

    protected override void OnDisable()
    {
        if (Here == this) Here = null;
    }
}
