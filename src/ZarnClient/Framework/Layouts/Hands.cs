using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace TolmCommon.Client;

/// <summary>
/// The player's hands are tied while something else has to finish first: he can press nothing, not even Escape. If that takes long, he is
/// told what he is waiting for.
/// </summary>
public sealed class Hands : IGameComponent
{
    const int InFrontOfAll = int.MaxValue - 10;

    readonly List<Knot> knots = [];
    Cover cover = null!;
    float waited, patience = 10;
    bool told;

    public static Hands? Instance { get; private set; }

    public bool AreTied => knots.Count > 0;
    public bool AreTiedForLong => waited >= patience;

    /// <summary>The newest of what the player waits for.</summary>
    public string WaitingFor => knots.FindLast(knot => knot.WaitingFor.Length > 0)?.WaitingFor ?? "";

    /// <summary>Ties them until the result is disposed of.</summary>
    /// <param name="waitingFor">Empty for what never takes long.</param>
    public static IDisposable Tie(string waitingFor = "")
    {
        var knot = new Knot(waitingFor);
        Instance?.knots.Add(knot);
        Instance?.Follow();
        return knot;
    }

    /// <summary>Frees them whatever ties them, for example before an error is shown.</summary>
    public static void Free()
    {
        Instance?.knots.Clear();
        Instance?.Follow();
    }

    /// <summary>How many have tied them.</summary>
    public static int Knots => Instance?.knots.Count ?? 0;

    public void Create()
    {
        cover = new() { depth = InFrontOfAll, ignoreSafeArea = true };
        new SceneObject("TiedHands", new RectTransform()).Filling().With(new FluidImage { Color = Color.Clear }, cover).Hidden();
        cover.Init();
        Instance = this;
        Follow();
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, Wait);
        EventManager.Instance.AddListener<RulesDataSetsLoaded>(this, () => patience = Tuning.Game.WaitMessageDelayMS / 1000f);
    }

    public void Destroy()
    {
        Free();
        Instance = null;
        cover.Deinit();
        Scene.Destroy(cover.SceneObject);
    }

    void Wait(float seconds)
    {
        if (WaitingFor.Length > 0) waited += seconds;
        TellOfLongWaits();
    }

    void TellOfLongWaits()
    {
        if (told == AreTiedForLong) return;
        told = AreTiedForLong;
        if (told) EventManager.Instance.SendEvent(new InputBlockerStart());
        else EventManager.Instance.SendEvent(new InputBlockerEnd());
    }

    void Follow()
    {
        if (WaitingFor.Length == 0) waited = 0;
        TellOfLongWaits();
        var front = GameMenu.Instance!.GetGroup(GameMenuLayoutCollectionID.Misc);
        if (AreTied) front.AddLayoutToGroup(cover);
        else front.RemoveLayoutFromGroup(cover);
    }

    sealed class Knot(string waitingFor) : IDisposable
    {
        public string WaitingFor => waitingFor;

        public void Dispose()
        {
            if (Instance?.knots.Remove(this) == true) Instance.Follow();
        }
    }

    /// <summary>An invisible layout over everything.</summary>
    sealed class Cover : FluidLayout;
}
