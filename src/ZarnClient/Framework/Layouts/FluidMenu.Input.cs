using Engine.Input;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;

namespace TolmCommon.Client;

public abstract partial class FluidMenu<TCanvasKey, TLayoutKey>
{
    readonly List<FluidLayout> asked = [];
    int inputBlockerCount;

    void ListenForBlocks()
    {
        BlockInputCountInc.AddListener(this, IncBlockerCount);
        BlockInputCountDec.AddListener(this, DecBlockerCount);
        BlockInputCountIncWithMessage.AddListener(this, IncBlockerCountWithMessage);
        BlockInputCountDecWithMessage.AddListener(this, DecBlockerCount);
        BlockInputForceUnblock.AddListener(this, ForceCloseBlocker);
    }

    void IncBlockerCount() => inputBlockerCount++;

    /// <summary>
    /// After all blocks were removed at once, callers still remove theirs one by one, so the count must not fall below 0.
    /// </summary>
    void DecBlockerCount() => inputBlockerCount = Math.Max(0, inputBlockerCount - 1);

    void IncBlockerCountWithMessage(string message, float delay) => IncBlockerCount();
    void ForceCloseBlocker() => inputBlockerCount = 0;

    /// <summary>
    /// The visible layouts receive the back key from front to back, until one has handled it. One that is closing already was meant by
    /// whoever presses twice, and nothing behind it.
    /// </summary>
    void CheckBackKey()
    {
        if (inputBlockerCount != 0 || !Keys.WentDown(Key.Escape) || FTUEComponent.Instance is { HasActiveTutorial: true }) return;
        GetActiveLayouts(asked);
        asked.Sort(static (a, b) => b.Transform.SiblingIndex.CompareTo(a.Transform.SiblingIndex));
        foreach (var layout in asked)
            if (layout.IsInHidingTransition || layout.HandleBackButtonPressed()) return;
    }
}
