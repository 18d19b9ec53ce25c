using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// Blocks all input while something is in progress. If a message was given and it takes long, the player is told what he is waiting for.
/// </summary>
public sealed class InputBlocker : IGameComponent
{
    const int BlockerDepth = int.MaxValue - 10;

    readonly Stack<string> messages = [];
    BlockerLayout blocker = null!;
    int showCount;
    float timer = -1;

    /// <summary>The seconds after which the player is told that the game is waiting for the service.</summary>
    public static float DefaultMessageDelay { get; private set; } = 10;

    public bool HasDisplayMessage => messages.Count > 0;

    /// <summary>True when the wait has taken long enough to show a message. The newest message is shown.</summary>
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
        KVPStore.Instance[KVPStore.KeyInputBlockerRefCount] = showCount;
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

    static void OnRulesDataSetsLoaded() => DefaultMessageDelay = Tuning.Game.WaitMessageDelayMS / 1000f;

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

    void CountDown(float seconds)
    {
        // the wait may have ended earlier in the same frame
        if (!IsCounting || (timer -= seconds) > 0) return;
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

    /// <summary>
    /// Unblocks the screen, for example for an error dialog. The callers that blocked it must still unblock it themselves.
    /// </summary>
    void ForceCloseBlocker()
    {
        if (GameMenu.Instance is null) return;
        RemoveBlocker();
        EventManager.Instance.SendEvent(new InputBlockerEnd());
    }

    void RemoveBlocker() => GameMenu.Instance?.GetGroup(GameMenuLayoutCollectionID.Misc).RemoveLayoutFromGroup(blocker);

    /// <summary>An invisible layout over everything. It also catches the back button.</summary>
    sealed class BlockerLayout : FluidLayout
    {
        protected override bool OnBackButtonPressed() => true;
    }
}
