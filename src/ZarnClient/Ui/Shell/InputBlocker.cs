using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// Keeps the player's hands off while somebody works. Work that comes with words and takes long also shows that it goes on.
/// </summary>
public sealed class InputBlocker : IGameComponent
{
    const int BlockerDepth = int.MaxValue - 10;

    readonly Stack<string> messages = [];
    BlockerLayout blocker = null!;
    int showCount;
    float timer = -1;

    /// <summary>Seconds after which a wait for the game service is worth telling.</summary>
    public static float DefaultMessageDelay { get; private set; } = 10;

    public bool HasDisplayMessage => messages.Count > 0;

    /// <summary>The player has waited long enough to be told; the newest message says what for.</summary>
    public bool IsWaiting { get; private set; }

    public string WaitMessage => IsWaiting && messages.TryPeek(out var newest) ? newest : "";
    bool IsCounting => timer > 0;

    public void Create()
    {
        BlockInputCountInc.AddListener(this, IncBlockerCount);
        BlockInputCountDec.AddListener(this, DecBlockerCount);
        BlockInputCountIncWithMessage.AddListener(this, IncBlockerCountWithMessage);
        BlockInputCountDecWithMessage.AddListener(this, DecBlockerCountWithMessage);
        BlockInputForceUnblock.AddListener(this, ForceCloseBlocker);
        blocker = new() { depth = BlockerDepth, ignoreSafeArea = true };
        new SceneObject("BlockerLayout", new RectTransform()).Filling().With(new FluidImage { Color = Color.Clear }, blocker).Hidden();
        blocker.Init();
        EventManager.Instance.AddListener<RulesDataSetsLoaded>(this, OnRulesDataSetsLoaded);
    }

    public void Destroy()
    {
        StopWaiting();
        blocker.Deinit();
        Scene.Destroy(blocker.SceneObject);
        messages.Clear();
        EventManager.Instance.SendEvent(new InputBlockerEnd());
    }

    static void OnRulesDataSetsLoaded(object? sender, EventArgs arguments) =>
        DefaultMessageDelay = GameTuningDataFacade.Instance.GetIntValue(Constants.DefaultInputBlockerServerCallTimeMS) / 1000f;

    void IncBlockerCount()
    {
        if (showCount++ == 0) GameMenu.Instance?.GetGroup(GameMenuLayoutCollectionID.Misc).AddLayoutToGroup(blocker);
        KVPStore.Instance[KVPStore.KeyInputBlockerRefCount] = showCount;
    }

    void DecBlockerCount()
    {
        if (--showCount == 0) RemoveBlocker();
        KVPStore.Instance[KVPStore.KeyInputBlockerRefCount] = showCount;
    }

    void IncBlockerCountWithMessage(string message, float delay)
    {
        messages.Push(message);
        if (!IsWaiting && !IsCounting)
        {
            timer = delay;
            GameLoopEventInvoker.Instance.OnUpdateEvent += CountDown;
        }
        IncBlockerCount();
    }

    void DecBlockerCountWithMessage()
    {
        DecBlockerCount();
        messages.TryPop(out _);
        if (HasDisplayMessage) return;
        if (IsWaiting) SetWaiting(false);
        else StopWaiting();
    }

    void CountDown(object? sender, GameLoopEventArgs frame)
    {
        // the wait may have ended earlier in this very frame
        if (!IsCounting || (timer -= frame.DeltaTimeMS) > 0) return;
        StopWaiting();
        SetWaiting(true);
    }

    void StopWaiting()
    {
        timer = -1;
        GameLoopEventInvoker.Instance.OnUpdateEvent -= CountDown;
    }

    void SetWaiting(bool waiting)
    {
        IsWaiting = waiting;
        if (waiting) EventManager.Instance.SendEvent(new InputBlockerStart());
        else EventManager.Instance.SendEvent(new InputBlockerEnd());
    }

    /// <summary>Frees the screen, as for an error. Those who block it still take that back themselves.</summary>
    void ForceCloseBlocker()
    {
        if (GameMenu.Instance is null) return;
        RemoveBlocker();
        EventManager.Instance.SendEvent(new InputBlockerEnd());
    }

    void RemoveBlocker() => GameMenu.Instance?.GetGroup(GameMenuLayoutCollectionID.Misc).RemoveLayoutFromGroup(blocker);

    /// <summary>Invisible, and over everything. The back key ends here too.</summary>
    sealed class BlockerLayout : FluidLayout
    {
        protected override bool OnBackButtonPressed() => true;
    }
}
