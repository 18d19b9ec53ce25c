/*
 * Sets up the canvas, the stacks for screens and dialogs and the groups, then lets events drive
 * them. The boot screen stays until the "manifests" category is loaded and gives way to the
 * loading screen, which closes when the fortress mode is entered. Each entered mode replaces the
 * whole screen stack unless it keeps the screens. Layouts are found by the name of their scene
 * object and loaded on demand, so callers ask for a type or name and needn't know whether it is
 * loaded.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnClient.GameModes;
using ZarnClient.Kingdoms;
using ZarnCore;

namespace ZarnClient.UI;

public enum GameMenuCanvasID { Loading, Default }

public enum GameMenuLayoutCollectionID
{
    /// <summary>The full screens, and layouts that belong to the top one.</summary>
    Screen,

    Dialog,

    /// <summary>Layouts that are drawn over everything else.</summary>
    Misc,
}

/// <summary>The root of the user interface. It shows the screen that belongs to the current game mode.</summary>
public sealed partial class GameMenu : FluidMenu<GameMenuCanvasID, GameMenuLayoutCollectionID>
{
    const string CanvasTemplate = "Screen3DCanvas";

    /// <summary>
    /// Both kinds of clouds as combined flags, so that OnModeEntered can clear either with one
    /// call.
    /// </summary>
    const ScreenTransitionType Clouds = ScreenTransitionType.CloudsWithText | ScreenTransitionType.FindingOpponent;

    /// <summary>
    /// Null before Create and after Destroy.
    /// </summary>
    public static GameMenu? Instance { get; private set; }

    /// <summary>
    /// Both stacks are set in Create and mustn't be used earlier.
    /// </summary>
    public FluidLayoutStack Screens { get; private set; } = null!;
    public FluidLayoutStack Dialogs { get; private set; } = null!;

    public override void Create()
    {
        base.Create();
        Instance = this;
        CreateCanvasFromTemplate(GameMenuCanvasID.Default, Templates.Find(CanvasTemplate)!);
        // Each collection needs its canvas before the stacks and groups below are created.
        foreach (var collection in Enum.GetValues<GameMenuLayoutCollectionID>()) SetCanvasForLayouts(collection, GameMenuCanvasID.Default);
        Screens = CreateStack(GameMenuLayoutCollectionID.Screen);
        Screens.IsRoot = IsModeScreen;
        Dialogs = CreateStack(GameMenuLayoutCollectionID.Dialog);
        CreateGroup(GameMenuLayoutCollectionID.Screen);
        CreateGroup(GameMenuLayoutCollectionID.Misc);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        EventManager.Instance.AddListener<AssetBundleCategoryLoadCompleted>(this, OnCategoryLoaded);
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, UserInterfaceAssetReferences.Init);
        ToggleKingdomsMode.AddListener(this, OnToggleKingdomsMode);
        FluidButtonToolTipEvent.AddListener(this, OnButtonToolTip);
        ProductPurchased.AddListener(this, TellPurchase);
        HoldRaided.AddListener(this, TellRaid);
        // CreateStack has already added BlurBehind to this signal. That turns the world camera on
        // for a picture, and ShowOrHideWorld decides whether it can go off again.
        Screens.TopLayoutChanged.AddListener(ShowOrHideWorld);
        Screens.TopLayoutChanged.AddListener(ClearToasts);
        ErrorDialogRequested.AddListener(this, ShowError);
        ListenForScreenRequests();
        OpenMiscWidget<ConnectivityWidget>();
        // Pushed only now that the listeners are in place, so that they also hear of the first
        // screen.
        Screens.PushLayout(GetLayout<BootScreen>());
        GameComponentFactory.Instance.CreateComponent<Hands>();
    }

    public override void Destroy()
    {
        GameComponentFactory.Instance.DestroyComponent<Hands>();
        base.Destroy();
        UserInterfaceAssetReferences.Deinit();
        // Cleared last, so code that runs during the steps above can still reach the menu.
        Instance = null;
    }

    /// <summary>True if no dialog, transition or loading screen covers the screens.</summary>
    public bool IsInView =>
        Dialogs.TopLayout is null && !HasActiveLayout<LoadingScreen>() && !IsCovered
        && !(TryGetLayout<TransitionOverlayWidget>(out var cover) && cover.IsTransitioning);

    /// <summary>Whether clouds cover the screen, or have begun to.</summary>
    public bool IsCovered =>
        TryGetLayout<TransitionOverlayWidget>(out var cover) && cover.CurrentTransition != ScreenTransitionType.None;

    public void Open(FluidLayout layout)
    {
        // Dialogs have their own stack, so they don't change the top screen. A Window, such as
        // RateUsDialog, goes on the screen stack without hiding the screen below it; any other
        // layout hides it.
        if (layout is Dialog) Dialogs.PushLayout(layout);
        else Screens.PushLayout(layout, callHide: layout is not Window);
    }

    /// <summary>Returns the loaded layout with this name, or loads it.</summary>
    public T GetLayout<T>(string? name = null) where T : FluidLayout =>
        TryGetLayout<T>(out var layout, name) ? layout : LoadLayoutFromBundle<T>(name);

    /// <summary>
    /// Finds loaded layouts only and never loads one. A layout that is found needn't be visible;
    /// HasActiveLayout checks that too.
    /// </summary>
    public bool TryGetLayout<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? layout, string? name = null)
        where T : FluidLayout
    {
        var copyName = CopyName<T>(name);
        layout = GetLoadedLayout<T>(loaded => loaded.SceneObject.Name == copyName);
        return layout is not null;
    }

    public FluidLayout GetLayoutByName(string name) => GetLayout<FluidLayout>(name);
    public bool HasLayout<T>(string? name = null) where T : FluidLayout => TryGetLayout<T>(out _, name);

    /// <summary>Whether the layout is loaded and active.</summary>
    public bool HasActiveLayout<T>(string? name = null) where T : FluidLayout => TryGetLayout<T>(out var layout, name) && layout.IsRunning;

    public T OpenMiscWidget<T>() where T : FluidLayout
    {
        var widget = GetLayout<T>();
        Misc.AddLayoutToGroup(widget);
        return widget;
    }

    /// <summary>
    /// Loads the widget if it is missing, because it must return one. CloseIfOpen avoids this.
    /// </summary>
    public T CloseMiscWidget<T>() where T : FluidLayout
    {
        var widget = GetLayout<T>();
        Misc.RemoveLayoutFromGroup(widget);
        return widget;
    }

    public void CloseLoadingScreen()
    {
        // Comes before the early return, so the world camera is released even if no loading screen
        // is loaded. Later calls change nothing here.
        ShowWorldAfterStart();
        if (!TryGetLayout<LoadingScreen>(out _)) return;
        // Clouds that still cover the screen are closed with the transition they are in, whichever
        // it is.
        if (TryGetLayout<TransitionOverlayWidget>(out var cover) && cover.CurrentTransition != ScreenTransitionType.None)
            CloseTransitionOverlayWidget(cover.CurrentTransition);
        Misc.RemoveLayoutsFromGroup(layout => layout is GenericAuthScreen or LoadingScreen);
        LoadingScreenClosed.SendMessage();
        // Sent after the layouts have left the group, since they must no longer be on display when
        // the loading bundle goes.
        EventManager.Instance.SendEvent(new UnloadAssetBundle(AssetBundleLoader.Loading));
    }

    /// <summary>The hub has taken the place of the screen that loads it.</summary>
    static bool IsModeScreen(FluidLayout layout) =>
        layout is BattleHUBScreen or BootScreen || Modes.Showing(layout.GetType().Name) is not null;

    /// <summary>
    /// Loaded copies are recognized by this suffix: LoadingScreen without a name gives
    /// "LoadingScreen(Clone)". Another name allows several copies of one type.
    /// </summary>
    static string CopyName<T>(string? name) => $"{(string.IsNullOrEmpty(name) ? typeof(T).Name : name)}(Clone)";

    protected override bool ShouldUnloadWhenNotInUse(FluidLayout layout)
    {
        var mode = KingdomsStateContainer.IsInKingdoms ? FluidLayoutLoadCategory.Kingdoms : FluidLayoutLoadCategory.Core;
        // The categories are flags. On the kingdom map a layout marked only Core shares no bit
        // with the mode and is unloaded, while one marked Core and Kingdoms stays, unless its
        // priority is UnloadAlways.
        return (layout.loadingCategory & mode) == 0 || layout.loadingPriority == FluidLayoutLoadPriority.UnloadAlways;
    }

    /// <summary>The loading screen needs loaded data, so the boot screen is shown until then.</summary>
    void OnCategoryLoaded(AssetBundleCategoryLoadCompleted load)
    {
        if (load.Category != "manifests") return;
        if (TryGetLayout<BootScreen>(out var boot))
        {
            // The boot screen must leave the stack before it is unloaded, or the stack would still
            // hold it.
            Screens.PopAllLayouts();
            UnloadLayoutImmediate(boot);
        }
        OpenMiscWidget<LoadingScreen>();
    }

    /// <summary>Unloads hidden layouts that only the other mode needs.</summary>
    void OnToggleKingdomsMode(bool isInKingdoms) =>
        UnloadLayoutsImmediate(layout => !layout.SceneObject.ActiveInHierarchy && layout.IsUnloadable && ShouldUnloadWhenNotInUse(layout));

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        var mode = Modes.Find(entered.StateType);
        if (mode.KeepsScreens) return;
        // entering a mode can already have started the next one
        if (!GameModeStateMachineContainer.Instance.StateMachine.IsInState(mode.Name)) return;

        // A mode without a screen, or whose screen has no template with a layout, leaves the stack
        // empty.
        if (mode.Screen is { } screen && Templates.Find(screen.Name)?.Get<FluidLayout>() is not null)
            Screens.PopAllAndPushLayout(GetLayout<FluidLayout>(screen.Name));
        else Screens.PopAllLayouts();
        // The fortress screen is already on the stack at this point, so it is there when the
        // loading screen goes.
        if (mode.Name == typeof(ZarnCore.GameModes.GameModeYourFortressState)) CloseLoadingScreen();
        // Clouds stay if there is no screen to reveal or if the mode is meant to begin beneath
        // them.
        if (Screens.TopLayout is not null && !mode.ComesUnderClouds) CloudTransitionOverlayComponent.Instance?.Clear(Clouds);
    }
}
