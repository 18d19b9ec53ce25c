using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows the map of one chapter, with buttons for the other chapters.</summary>
public sealed class CampaignMapScreen : GameScreen
{
    public required SceneObject mapContainer;
    public required CampaignChapterProgress chapterProgress;
    public required FluidImage characterImage;
    public required FluidButton back, close;
    public required CampaignMapPip[] pips;

    CampaignUtilities.ChapterOverview[] chapterOverviews = [];
    int entryIndex = -1;
    SceneObject? map;

    /// <summary>The level whose dialog opens together with the screen.</summary>
    public CampaignUtilities.LevelOverview? TargetLevel { get; set; }

    public bool HasChapter => entryIndex >= 0;
    public int ChapterIndex => chapterOverviews[entryIndex].ChapterIndex;

    public void SetData(CampaignUtilities.ChapterOverview[] overviews, int index)
    {
        (chapterOverviews, entryIndex) = (overviews, index);
        if (IsRunning) ConfigureSubObjects();
    }

    public static void ShowLevelInfoDialog(CampaignUtilities.LevelOverview level)
    {
        var dialog = GameMenu.Instance!.GetLayout<CampaignLevelInfoDialog>();
        dialog.SetData(
            level.ChapterIndex, level.LevelIndex, CampaignMapLevelOverlay.StarsOf(level.ChapterIndex, level.LevelIndex), level.IsLocked);
        GameMenu.Instance.GetStack(GameMenuLayoutCollectionID.Dialog).PushLayout(dialog);
    }

    protected override void InitViews()
    {
        back.Clicked.Add(PopThisLayout);
        close.Clicked.Add(BattleHUBScreen.Leave);
        foreach (var pip in pips) pip.OnClickEvent.AddListener(OnPipClicked);
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        ConfigureSubObjects();
        if (TargetLevel is { } level) ShowLevelInfoDialog(level);
        TargetLevel = null;
    }

    protected override bool OnBackButtonPressed()
    {
        PopThisLayout();
        return true;
    }

    void ConfigureSubObjects()
    {
        if (map is not null) Scene.Destroy(map);
        var client = CampaignStructureClientDataFacade.Instance;
        chapterProgress.SetData(ChapterIndex);
        characterImage.Sprite = Sprites.Find("parts/" + client.GetForegroundImage(ChapterIndex));
        for (var i = 0; i < pips.Length; i++) pips[i].SetData(i, chapterOverviews.ElementAtOrDefault(i), i == entryIndex);

        map = Templates.Copy(Templates.Find(client.GetMapTemplateName(ChapterIndex))!, mapContainer.Transform);
        var world = map.Get<WorldCampaignMap>()!;
        CampaignMapLevelOverlay[] overlays = [.. world.Levels.Select(level => level.SceneObject.GetAbove<CampaignMapLevelOverlay>()!)];
        for (var i = 0; i < overlays.Length; i++) overlays[i].SetData(ChapterIndex, i);
        world.CreateCampaignPaths(overlays);
    }

    void OnPipClicked(int index)
    {
        if (index >= 0 && index < chapterOverviews.Length && index != entryIndex) SetData(chapterOverviews, index);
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
        button.Interactable = chapter is { IsLocked: false };
        number.Text = $"{index + 1}";
        number.SceneObject.SetActive(chapter is { IsLocked: false });
        locked.SetActive(chapter is { IsLocked: true });
        var look = button.SceneObject.Get<ButtonLook>()!;
        (look.Chosen, look.Faces) = (highlighted, Ui.Faces(highlighted ? "blue" : "night"));
    }

    protected override void OnWake() => button.Clicked.Add(() => OnClickEvent.SendMessage(entryIndex));
}
