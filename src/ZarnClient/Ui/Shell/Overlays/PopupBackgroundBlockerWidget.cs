using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Blocks input around a small window. A press there closes the window.</summary>
public sealed class PopupBackgroundBlockerWidget : FluidLayout
{
    public required RectTransform topBlocker, bottomBlocker, leftBlocker, rightBlocker;
    public required FluidButton[] buttons;
}
