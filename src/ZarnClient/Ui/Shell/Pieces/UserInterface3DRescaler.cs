using System.Numerics;
using Engine;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Scales a 3D object to the size of the rectangle in which it is shown.</summary>
[Offered]
public sealed class UserInterface3DRescaler : Component
{
    public Transform? target;
    public Vector3 scaleFactor = Vector3.One;

    Vector3 applied;

    public bool IsInitialized => target is not null;
    public Vector3 RectSize => new(RectTransform.Size, (RectTransform.Size.X + RectTransform.Size.Y) / 2);

    protected override void OnUpdate()
    {
        if (target is null || applied == RectSize) return;
        applied = RectSize;
        target.LocalScale = applied * scaleFactor;
    }
}
