using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The ground that an unlock level has opened shall be seen to open.</summary>
public sealed class PlayFortressUnlockAnimation : StaticBaseEvent<PlayFortressUnlockAnimation, int>;

public sealed class FortressUnlockAnimationFinished : StaticBaseEvent<FortressUnlockAnimationFinished>;

/// <summary>Scenery that comes or goes together.</summary>
public sealed record EnabledSceneObjectsList(params SceneObject?[] SceneObjectList);

/// <summary>Lets the country around the fortress grow with its owner: houses on the hills by his level, the colours of his league at his door.</summary>
public sealed class FortressProgression : Component
{
    int displayedPlayerLevel = -1, displayedLeagueLevel = -1, cachePlayerLeague;
    bool displayingFakePlayerLevelFromFTUE, updatingLeagueLevel;
    FortressUnlockLeagueProps? leagueProps;
    SceneObject? leagueObject;
    Animator? playingUnlockAnimation;

    public static FortressProgression? Instance { get; private set; }

    /// <summary>The entry at i is seen from player level i + 1 on.</summary>
    public EnabledSceneObjectsList[] sceneObjectsEnabledPerPlayerLevel { get; init; } = [];

    /// <summary>The entry at i is seen up to player level i - 1.</summary>
    public EnabledSceneObjectsList[] sceneObjectsDisabledPerPlayerLevel { get; init; } = [];

    /// <summary>By unlock level, with the state that each plays.</summary>
    public SceneObject[] fortressUnlockModels { get; init; } = [];
    public string[] fortressUnlockClips { get; init; } = [];

    /// <summary>Templates, from league level 1.</summary>
    public string[]? leagueLevelModels { get; init; }

    public int DisplayedUnlockLevel { get; set; }

    static PlayerProfile? Owner => FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;

    /// <summary>For one and the same player, on one and the same ground.</summary>
    public void UpdateLevels(PlayerProfile profile)
    {
        UpdatePlayerLevel(profile.Level);
        UpdateLeagueLevel(profile.LeagueLevel);
    }

    public void UpdatePlayerLevel(int level)
    {
        if (displayingFakePlayerLevelFromFTUE || level == displayedPlayerLevel) return;
        displayedPlayerLevel = level;
        UpdateSceneObjects(sceneObjectsEnabledPerPlayerLevel, level, static (index, level) => index < level);
        UpdateSceneObjects(sceneObjectsDisabledPerPlayerLevel, level, static (index, level) => index > level);
    }

    public void UpdateLeagueLevel(int level)
    {
        if (level == displayedLeagueLevel) return;
        (cachePlayerLeague, updatingLeagueLevel) = (level, true);
        if (leagueObject is not null) Scene.Destroy(leagueObject);
        (leagueObject, leagueProps) = (null, null);
        // what isn't there yet is looked for again
        if (leagueLevelModels?.ElementAtOrDefault(Math.Max(0, level - 1)) is not { } model || Templates.Find(model) is not { } template) return;
        (updatingLeagueLevel, displayedLeagueLevel) = (false, level);
        leagueObject = Templates.Copy(template);
        leagueProps = leagueObject.Get<FortressUnlockLeagueProps>();
        leagueProps?.UpdateUnlockLevel(DisplayedUnlockLevel);
    }

    public static void UpdateSceneObjects(EnabledSceneObjectsList[] lists, int level, Func<int, int, bool> isShown)
    {
        for (var i = 0; i < lists.Length; i++)
            foreach (var thing in lists[i].SceneObjectList) thing?.SetActive(isShown(i, level));
    }

    protected override void OnWake()
    {
        if (EventManager.Instance.IsActive)
        {
            EventManager.Instance.AddListener<FortressJSONPreDeserialize>(this, OnNewFortress);
            EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
            EventManager.Instance.AddListener<GameStateDeserialized>(this, OnGameStateDeserialized);
        }
        UpdateFortressProgression.AddListener(this, OnUnlockLevel);
        UpdateFortressProgressionPlayerLevel.AddListener(this, OnImposedLevel);
        PlayFortressUnlockAnimation.AddListener(this, OnPlayUnlockAnimation);
        LoadFortressDependenciesComplete.AddListener(this, UpdateLeagueLevel);
        Instance = this;
        ShowOwner();
    }

    protected override void OnUpdate()
    {
        if (updatingLeagueLevel && AppResetStateController.IsIdle) UpdateLeagueLevel(cachePlayerLeague);
        if (playingUnlockAnimation is null || playingUnlockAnimation.NormalizedTime() < 1) return;
        displayingFakePlayerLevelFromFTUE = false;
        playingUnlockAnimation = null;
        FortressUnlockAnimationFinished.SendMessage();
    }

    protected override void OnDestroy()
    {
        if (Instance == this) Instance = null;
        if (leagueObject is not null) Scene.Destroy(leagueObject);
    }

    void ShowOwner()
    {
        if (Owner is { } owner) UpdateLevels(owner);
    }

    void OnNewFortress(object? sender, EventArgs arguments) => ShowOwner();

    /// <summary>While an opponent is there, what happens to the player's own profile isn't seen.</summary>
    void OnProfileUpdated(object? sender, EventArgs arguments)
    {
        if (DefendingPlayer.Instance is null) UpdateLevels(((PlayerProfileUpdated)sender!).Current);
    }

    void OnGameStateDeserialized(object? sender, EventArgs arguments)
    {
        var previous = DisplayedUnlockLevel;
        DisplayedUnlockLevel = Grid.Instance.FortressUnlockLevel;
        if (leagueProps is null) ShowOwner();
        if (previous != DisplayedUnlockLevel) leagueProps?.UpdateUnlockLevel(DisplayedUnlockLevel);
    }

    void OnUnlockLevel(int unlockLevel)
    {
        DisplayedUnlockLevel = unlockLevel;
        leagueProps?.UpdateUnlockLevel(unlockLevel);
    }

    /// <summary>The tutorial runs ahead of the profile, until the ground has opened.</summary>
    void OnImposedLevel(int playerLevel)
    {
        UpdatePlayerLevel(playerLevel);
        displayingFakePlayerLevelFromFTUE = true;
    }

    void OnPlayUnlockAnimation(int unlockLevel)
    {
        var model = fortressUnlockModels[unlockLevel];
        model.SetActive(true);
        playingUnlockAnimation = model.Get<Animator>();
        playingUnlockAnimation?.Play(fortressUnlockClips[unlockLevel]);
    }
}

/// <summary>On a league's scenery: which of its children belong to how much ground the owner has.</summary>
public sealed class FortressUnlockLeagueProps : Component
{
    public EnabledSceneObjectsList[] enabledSceneObjectsPerUnlockLevel { get; init; } = [];

    /// <summary>Beyond the last entry the last one stays.</summary>
    public void UpdateUnlockLevel(int unlockLevel)
    {
        if (enabledSceneObjectsPerUnlockLevel is not [.., _] lists) return;
        var shown = lists[Math.Min(unlockLevel, lists.Length - 1)].SceneObjectList;
        foreach (var child in Transform.Children) child.SceneObject.SetActive(shown.Contains(child.SceneObject));
    }
}
