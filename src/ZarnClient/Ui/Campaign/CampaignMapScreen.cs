/*
 * Runs a chapter's map from loading to removal. SetData picks the chapter, and ConfigureSubObjects
 * fills the pips and loads the map, whose callback OnMapLoaded copies the template and gives each
 * house of the chapter an overlay. Loading and showing may finish in either order, so both
 * OnMapLoaded and OnShowBegin can call EnterMap, which turns on the map and its camera; LeaveMap
 * undoes this on hiding. A pip repeats SetData and ConfigureSubObjects under closed clouds.
 * CleanupSubObjects releases overlays, pips and map before another chapter and on removal.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.Kingdoms;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// Shows a chapter of the campaign as a place in the world, with a sign at each house and buttons for the other chapters. Clouds cover the
/// world while one chapter follows another.
/// </summary>
public sealed class CampaignMapScreen : GameScreen
{
    const float CloudsAnimationTime = 0.45f, BeforeTargetLevel = 0.5f;

    public required Animator cloudsAnimator;
    public required FluidViewPool<CampaignMapLevelOverlay> levelOverlayPool;
    public required FluidViewPool<CampaignMapPip> pipsPool;
    public required RectTransform levelOverlaysContainer, pipsContainer;
    public required CampaignChapterProgress chapterProgress;
    public required FluidImage characterImage;
    public required FluidButton back, close;

    CampaignUtilities.ChapterOverview[] chapterOverviews = [];
    /// <summary>
    /// Is -1 while no chapter is set; Chapter throws then, so code that may run after a cleanup
    /// checks HasChapter first.
    /// </summary>
    int entryIndex = -1;
    /// <summary>
    /// Null until OnMapLoaded has copied the template, and again after CleanupSubObjects.
    /// </summary>
    WorldCampaignMap? campaignMap;

    /// <summary>The level whose dialog opens together with the screen.</summary>
    public CampaignUtilities.LevelOverview? TargetLevel { get; set; }

    public bool HasChapter => entryIndex >= 0;
    public ChapterRow Chapter => chapterOverviews[entryIndex].Chapter;
    public bool MapLoaded => campaignMap is not null;

    public void SetData(CampaignUtilities.ChapterOverview[] overviews, int index)
    {
        // Has to run before the assignment, because it resets both fields. OnPipClicked passes in
        // the field's own array, which survives since the parameter still holds it.
        CleanupSubObjects();
        (chapterOverviews, entryIndex) = (overviews, index);
        AudioManager.Instance?.PlayUIAudio(new ClipData(Chapter.Look.AudioClip));
    }

    public static void ShowLevelInfoDialog(CampaignUtilities.LevelOverview level) =>
        Menu.Open<CampaignLevelInfoDialog>(dialog =>
            dialog.SetData(level.Level, CampaignMapLevelOverlay.StarsOf(level.Level), level.IsLocked));

    protected override void InitViews()
    {
        back.Clicked.Add(Close);
        close.Clicked.Add(GameMenu.ExitToFortOrKingdoms);
    }

    protected override void OnPush()
    {
        SetCloudsShowing(true, immediate: true);
        ConfigureSubObjects();
        // its signs would hang in the air over the chapter
        KingdomMapHideUI.SendMessage(false);
        base.OnPush();
    }

    protected override void OnPop()
    {
        KingdomMapHideUI.SendMessage(true);
        base.OnPop();
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        GameMenu.SafeAreaInverse(levelOverlaysContainer);
        // The map may have loaded while the screen wasn't shown, or LeaveMap turned it off when
        // the screen was hidden.
        if (campaignMap is not null) EnterMap();
        if (TargetLevel is not { } level) return;
        // Cleared so that the dialog opens once and not each time the screen is shown again. The
        // lambda keeps its own reference to the level.
        TargetLevel = null;
        After(CloudsAnimationTime + BeforeTargetLevel, () => ShowLevelInfoDialog(level));
    }

    /// <summary>
    /// Finds no overlays if the map is still loading; OnMapLoaded then makes the same call.
    /// </summary>
    protected override void OnShowEnd() => OpenWaitingVault();

    protected override void OnHideBegin()
    {
        base.OnHideBegin();
        LeaveMap();
    }

    protected override void OnRemoved()
    {
        // Destroys the copy of the map before its assets are unloaded.
        CleanupSubObjects();
        OnDemandAssetLoadOp.Instance?.UnloadCampaignMap();
    }

    void SetCloudsShowing(bool show, bool immediate)
    {
        cloudsAnimator.SetBool("Show", show);
        cloudsAnimator.SetBool("Immediate", immediate);
    }

    void ConfigureSubObjects()
    {
        chapterProgress.SetData(Chapter);
        characterImage.Sprite = Sprites.Find("parts/" + Chapter.Look.ForegroundImage);
        for (var i = 0; i < chapterOverviews.Length; i++)
        {
            var pip = pipsPool.Acquire(pipsContainer);
            pip.SetData(i, chapterOverviews[i], i == entryIndex);
            // CleanupSubObjects removes this listener when it releases the pip. Without that, a
            // pip used again would report one click twice.
            pip.OnClickEvent.AddListener(OnPipClicked);
        }
        // Input stays blocked until the load calls back. It is released before OnMapLoaded, whose
        // early returns therefore can't leave the player stuck.
        var tied = Hands.Tie();
        OnDemandAssetLoadOp.Instance.LoadCampaignMap(HasChapter ? Chapter.Look.MapTemplate : "", () =>
        {
            tied.Dispose();
            OnMapLoaded();
        });
    }

    void OnMapLoaded()
    {
        SetCloudsShowing(false, immediate: false);
        // The load can end after CleanupSubObjects has reset the index to -1.
        if (!HasChapter) return;
        if (Templates.Find(Chapter.Look.MapTemplate) is not { } template) return;
        campaignMap = Templates.Copy(template).Get<WorldCampaignMap>()!;
        Hear(campaignMap.ambience);
        foreach (var place in campaignMap.Levels)
        {
            // A house whose level isn't in the chapter is hidden and gets no overlay, as the
            // overlay's SetData relies on finding the level.
            place.SceneObject.SetActive(Chapter.Find(place.LevelId) is not null);
            if (place.SceneObject.ActiveSelf) levelOverlayPool.Acquire(levelOverlaysContainer).SetData(Chapter, place);
        }
        if (!IsInShownState)
        {
            campaignMap.SceneObject.SetActive(false);
            return;
        }
        EnterMap();
        OpenWaitingVault();
    }

    /// <summary>Each land sounds its own way.</summary>
    void Hear(AmbienceType land)
    {
        // Chapters with the same ambience let it play on without a restart.
        if (land == ambience) return;
        if (IsInShownState && AudioManager.Instance is { } audio)
        {
            audio.StopAmbience(ambience);
            audio.PlayAmbience(land);
        }
        ambience = land;
    }

    /// <summary>One at a time; the next one follows when the player is back.</summary>
    void OpenWaitingVault() => levelOverlayPool.Allocated.FirstOrDefault(level => level.HasVault)?.OpenVault();

    void EnterMap()
    {
        // Callers make sure that the map is loaded.
        campaignMap!.SceneObject.SetActive(true);
        // the chapter's vault may have been opened meanwhile
        foreach (var level in levelOverlayPool.Allocated) level.RefreshIsNext();
        // those in front are pressed first, and the next level before all others
        foreach (var level in levelOverlayPool.Allocated.OrderBy(level => level.IsNext).ThenByDescending(level => level.MapPosition.Y))
            level.Transform.SetAsLastSibling();
        // Comes after RefreshIsNext, because LightUp remembers the house's highlight, turns it off
        // and restores it at the end.
        LightWays();
        CameraEventEnableCameraAndConfigure.SendMessage(CameraBehaviorID.CampaignMap, false, false, camera =>
            ((CampaignMapCameraBehavior)camera!).SetData(campaignMap, levelOverlayPool.Allocated));
        // The mask has only bit 11 set, so the world camera draws nothing but the map's layer.
        CameraEventSetWorldCameraLayerVisibility.SendMessage(1u << WorldCampaignMap.Layer);
    }

    /// <summary>The way that has opened since the player was here lights up before his eyes.</summary>
    void LightWays()
    {
        var seenBefore = $"CampaignWaysLit{Chapter.Id}";
        var lit = campaignMap!.CreateCampaignPaths(levelOverlayPool.Allocated);
        // The first level has no way, so the count of lit ways is also the index of the newest
        // house: with 3 lit ways it is Levels[3]. If the count rose from 1 to 3, only that last
        // way is played, and the other is simply lit.
        if (lit > Preferences.GetInt(seenBefore) && campaignMap.Levels[lit] is { way: { } newest } house)
            newest.Start(newest.LightUp(house));
        Preferences.SetInt(seenBefore, lit);
    }

    void LeaveMap()
    {
        // The screen can be hidden before its map has loaded.
        if (campaignMap is null) return;
        campaignMap.SceneObject.SetActive(false);
        CameraEventResetToStateDefault.SendMessage();
        CameraEventResetWorldCameraLayerVisibility.SendMessage();
    }

    void CleanupSubObjects()
    {
        (chapterOverviews, entryIndex) = ([], -1);
        // Overlays let go of their houses before the map that holds them is destroyed.
        levelOverlayPool.ReleaseAll(level => level.Leave());
        pipsPool.ReleaseAll(pip => pip.OnClickEvent.RemoveListener(OnPipClicked));
        if (campaignMap is not null) Scene.Destroy(campaignMap.SceneObject);
        campaignMap = null;
    }

    void OnPipClicked(int index)
    {
        if (index < 0 || index >= chapterOverviews.Length || index == entryIndex) return;
        SetCloudsShowing(true, immediate: false);
        // Waits until the clouds have closed, so that the old map disappears unseen. OnMapLoaded
        // opens them again.
        After(CloudsAnimationTime, () =>
        {
            SetData(chapterOverviews, index);
            ConfigureSubObjects();
        });
    }

    /// <summary>The player can't press anything until then.</summary>
    async void After(float seconds, Action action)
    {
        using (Hands.Tie()) await Wait.Seconds(seconds);
        // Input is free again by now. The action is dropped if the screen was hidden during the
        // wait.
        if (IsInShownState) action();
    }
}

/// <summary>A button that opens another chapter.</summary>
public sealed class CampaignMapPip : Component
{
    public required FluidButton button;
    public required FluidText number;
    public required SceneObject locked;

    int entryIndex;

    public TolmCommon.Core.BaseEvent<int> OnClickEvent { get; } = new();

    public void SetData(int index, CampaignUtilities.ChapterOverview? chapter, bool highlighted)
    {
        entryIndex = index;
        SceneObject.SetActive(chapter is not null);
        // The pattern is false for null as well as for a locked chapter.
        button.Interactable = chapter is { IsLocked: false };
        number.Text = $"{index + 1}";
        number.SceneObject.SetActive(chapter is { IsLocked: false });
        locked.SetActive(chapter is { IsLocked: true });
        var look = button.SceneObject.Get<ButtonLook>()!;
        (look.Chosen, look.Faces) = (highlighted, Ui.Faces(highlighted ? "blue" : "night"));
    }

    /// <summary>
    /// Reads the index at the time of the click, so a pip reused for another chapter sends its new
    /// one.
    /// </summary>
    protected override void OnWake() => button.Clicked.Add(() => OnClickEvent.SendMessage(entryIndex));
}
