using Engine.Input;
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

    /// <summary>What was dropped all at once is still taken back one by one, and must not be taken back twice.</summary>
    void DecBlockerCount() => inputBlockerCount = Math.Max(0, inputBlockerCount - 1);

    void IncBlockerCountWithMessage(string message, float delay) => IncBlockerCount();
    void ForceCloseBlocker() => inputBlockerCount = 0;

    /// <summary>The back key goes to what is seen, from front to back, until somebody has used it.</summary>
    void CheckBackKey(object? sender, GameLoopEventArgs frame)
    {
        if (inputBlockerCount != 0 || !Keys.WentDown(Key.Escape)) return;
        GetActiveLayouts(asked);
        asked.Sort(static (a, b) => (b.depth, b.Transform.SiblingIndex).CompareTo((a.depth, a.Transform.SiblingIndex)));
        foreach (var layout in asked)
            if (layout.HandleBackButtonPressed()) return;
    }
}
