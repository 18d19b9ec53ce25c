using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Shows the animation for newly unlocked ground.</summary>
public sealed class PlayFortressUnlockAnimation : StaticBaseEvent<PlayFortressUnlockAnimation, int>;

public sealed class FortressUnlockAnimationFinished : StaticBaseEvent<FortressUnlockAnimationFinished>;

/// <summary>Objects that are shown and hidden together.</summary>
public sealed record EnabledSceneObjectsList(params SceneObject?[] SceneObjectList);

/// <summary>
/// Changes the land around the fortress with the owner's progress: houses on the hills by his level, and the flags of his league.
/// </summary>
public sealed class FortressProgression : Component
{
    int displayedPlayerLevel = -1, displayedLeagueLevel = -1, cachePlayerLeague;
    bool displayingFakePlayerLevelFromFTUE, updatingLeagueLevel;
    FortressUnlockLeagueProps? leagueProps;
    SceneObject? leagueObject;
    Animator? playingUnlockAnimation;

    public static FortressProgression? Instance { get; private set; }

    /// <summary>Entry i is visible from player level i + 1 on.</summary>
    public EnabledSceneObjectsList[] sceneObjectsEnabledPerPlayerLevel { get; init; } = [];

    /// <summary>Entry i is visible up to player level i - 1.</summary>
    public EnabledSceneObjectsList[] sceneObjectsDisabledPerPlayerLevel { get; init; } = [];

    /// <summary>By unlock level; each plays the state of the same index.</summary>
    public SceneObject[] fortressUnlockModels { get; init; } = [];
    public string[] fortressUnlockClips { get; init; } = [];

    /// <summary>The names of templates, beginning with league level 1.</summary>
    public string[]? leagueLevelModels { get; init; }

    public int DisplayedUnlockLevel { get; set; }

    static PlayerProfile? Owner =>
        FortressJSONSerialization.IsLocalPlayer ? LocalPlayer.Instance?.Profile : DefendingPlayer.Instance?.Profile;

    /// <summary>Updates the objects for the same player and grid as before.</summary>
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
        // objects that couldn't be found before are searched again
        if (leagueLevelModels?.ElementAtOrDefault(Math.Max(0, level - 1)) is not { } model || Templates.Find(model) is not { } template)
            return;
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
            EventManager.Instance.AddListener<FortressJSONPreDeserialize>(this, ShowOwner);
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
        if (playingUnlockAnimation is null || playingUnlockAnimation.NormalizedTime < 1) return;
        displayingFakePlayerLevelFromFTUE = false;
        playingUnlockAnimation = null;
        ShowOwner();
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

    /// <summary>While an opponent's fortress is shown, changes of the player's own profile don't matter.</summary>
    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        if (DefendingPlayer.Instance is null) UpdateLevels(update.Current);
    }

    void OnGameStateDeserialized()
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

    /// <summary>A tutorial can show a higher level than that of the profile until the ground is unlocked.</summary>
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

/// <summary>Shows those children of a league's objects that fit the size of the owner's ground.</summary>
public sealed class FortressUnlockLeagueProps : Component
{
    public EnabledSceneObjectsList[] enabledSceneObjectsPerUnlockLevel { get; init; } = [];

    /// <summary>Levels beyond the last entry use that entry.</summary>
    public void UpdateUnlockLevel(int unlockLevel)
    {
        if (enabledSceneObjectsPerUnlockLevel is not [.., _] lists) return;
        var shown = lists[Math.Min(unlockLevel, lists.Length - 1)].SceneObjectList;
        foreach (var child in Transform.Children) child.SceneObject.SetActive(shown.Contains(child.SceneObject));
    }
}
