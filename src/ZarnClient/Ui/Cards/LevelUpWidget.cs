using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player is told of a new level, so his purse counts what it brings.</summary>
public sealed class LevelAnnounced : StaticBaseEvent<LevelAnnounced>;

/// <summary>
/// Announces the player's new level, with the features that it unlocks and the limits that it raises. A level that is reached in the middle
/// of something else, such as a battle, is announced at the next rest. Several levels are announced one after the other.
/// </summary>
public sealed class LevelUpWidget : Window
{
    /// <summary>The features that are unlocked at some level: that level, the icon and the name.</summary>
    static readonly (Func<UnlocksTuning, int> Opens, string Icon, string Text)[] Features =
    [
        (unlocks => unlocks.BuildMode, "build", "$LEVEL_UP_BUILDING"),
        (unlocks => unlocks.Raids, "raid", "$LEVEL_UP_RAIDS"),
        (unlocks => unlocks.Spells, "trap", "$LEVEL_UP_TRAPS"),
        (unlocks => unlocks.DailyMissions, "missions", "$LEVEL_UP_ERRANDS"),
        (unlocks => unlocks.KingdomMap, "kingdom", "$LEVEL_UP_KINGDOM"),
        (unlocks => unlocks.GateKeeper, "gatekeeper", "$LEVEL_UP_GATEKEEPER"),
        (unlocks => unlocks.Guilds, "guild", "$LEVEL_UP_GUILD"),
        (unlocks => unlocks.WorldGames, "kingdom", "$LEVEL_UP_WORLD_GAMES"),
        (unlocks => unlocks.WeeklyTour, "season", "$LEVEL_UP_WEEKLY_TOUR"),
        (unlocks => unlocks.PEP, "spirit", "$LEVEL_UP_PEP"),
        (unlocks => unlocks.Stone, "stone", "$LEVEL_UP_STONE"),
        (unlocks => unlocks.GateKeeper2, "ninepin", "$LEVEL_UP_GATEKEEPER_2"),
        (unlocks => unlocks.Challenge, "flag", "$LEVEL_UP_CHALLENGE"),
    ];

    /// <summary>As many rows as have a place. What opens and what is given comes first.</summary>
    const int MostStats = 10;

    /// <summary>What a level raises. Nobody is told of a currency that he hasn't seen yet.</summary>
    static readonly (Func<PlayerLevelRow, int> Value, string Icon, string Text, Func<UnlocksTuning, int> KnownFrom)[] Limits =
    [
        (level => level.MaxMightPoints, "points-might", "$LEVEL_UP_MIGHT_POINTS", _ => 0),
        (level => level.MaxFortressPoints, "points-room", "$LEVEL_UP_FORTRESS_POINTS", _ => 0),
        (level => level.MaxBattleGoldPerDay, "gold", "$LEVEL_UP_GOLD_LIMIT", _ => 0),
        (level => level.MaxBattleCrystalsPerDay, "crystals", "$LEVEL_UP_CRYSTAL_LIMIT", unlocks => unlocks.Crystals),
        (level => level.MaxBattlePEPPerDay, "spirit", "$LEVEL_UP_PEP_LIMIT", unlocks => unlocks.PEP),
    ];

    public required FluidText oldLevelText, newLevelText;
    public required Transform statsContainer;
    public required FluidViewPool<LevelUpStat> statPool;
    public required FluidButton continueButton;
    public required Animator animator;

    /// <summary>The player's best heroes. They celebrate with him.</summary>
    public required Fluid3DObject[] friends;
    public required ParticleSystem sparks;

    bool isShowing;

    /// <summary>The last level that the player has been told about.</summary>
    static int SeenLevel
    {
        get => Preferences.GetInt(nameof(SeenLevel), int.MaxValue);
        set => Preferences.SetInt(nameof(SeenLevel), value);
    }

    public static bool HasNext => SeenLevel < LocalPlayer.LocalProfile.Level;

    /// <summary>How much of a currency those levels have brought that the player hasn't been told about.</summary>
    public static int GiftsUntold(PlayerProfile player, RewardType currency) =>
        Tables.PlayerLevels.Rows.Where(row => row.Level > SeenLevel && row.Level <= player.Level)
            .SelectMany(row => row.Rewards).Where(gift => gift.Type == currency).Sum(gift => gift.Count);

    public BaseEvent LevelUpAnimationCompleted { get; } = new();

    /// <summary>Levels that the player reaches from now on are new to him, even if he has seen higher ones and then begun anew.</summary>
    public static void Begin() => SeenLevel = Math.Min(SeenLevel, LocalPlayer.LocalProfile.Level);

    /// <summary>During a lesson the player isn't told; then it waits until he rests.</summary>
    /// <returns>Whether the player is told now.</returns>
    public static bool ShowNext()
    {
        if (FTUEComponent.Instance is { HasActiveTutorial: true } || !HasNext) return false;
        ShowScreen(SeenLevel, SeenLevel + 1);
        return true;
    }

    public static void ShowScreen(int oldLevel, int newLevel)
    {
        if (oldLevel == newLevel || GameMenu.Instance is not { } menu) return;
        SeenLevel = newLevel;
        LevelAnnounced.SendMessage();
        Menu.Open<LevelUpWidget>(widget => widget.SetData(oldLevel, newLevel));
    }

    /// <summary>A listener for screens on which the player's level can rise.</summary>
    public static void OnProfileUpdated(PlayerProfileUpdated update)
    {
        if (update.Previous is { } before && before.Level < update.Current.Level) ShowNext();
    }

    /// <summary>True only if the new level is exactly the one that unlocks the feature.</summary>
    public static bool IsFeatureNewlyUnlocked(int oldLevel, int newLevel, int opens) => oldLevel < opens && newLevel == opens;

    public void SetData(int oldLevel, int newLevel)
    {
        (oldLevelText.Text, newLevelText.Text) = ($"{oldLevel}", $"{newLevel}");
        var (before, now) = (Tables.PlayerLevels.Find(oldLevel), Tables.PlayerLevels.Find(newLevel));
        var heroes = LocalPlayer.LocalProfile.PlayerCards.Where(card => card is { CardType: CardType.Hero, Level: > 0 })
            .OrderByDescending(card => card.DisplayLevel);
        foreach (var (hero, place) in heroes.Zip(friends)) place.RenderTemplate = Models.OfHero(hero.CardId);
        statPool.ReleaseAll();
        foreach (var (opens, icon, text) in Features)
            if (IsFeatureNewlyUnlocked(oldLevel, newLevel, opens(Tuning.Unlocks))) statPool.Acquire(statsContainer).SetFeature(icon, text);
        if (before is null || now is null) return;
        foreach (var gift in now.Rewards) statPool.Acquire(statsContainer).SetGift(gift);
        foreach (var (value, icon, text, knownFrom) in Limits)
        {
            var (least, most) = (value(before), value(now));
            var isKnown = newLevel >= knownFrom(Tuning.Unlocks);
            if (isKnown && most != least && statPool.Allocated.Count < MostStats)
                statPool.Acquire(statsContainer).SetLimit(icon, text, least, most);
        }
    }

    /// <summary>Called by the last frame of the closing animation.</summary>
    public void OnLevelUpAnimComplete()
    {
        isShowing = false;
        LevelUpAnimationCompleted.SendMessage();
        Close();
        ShowNext();
    }

    protected override void InitViews() => continueButton.Clicked.Add(Continue);

    protected override void OnShowBegin()
    {
        isShowing = true;
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.LevelUp);
        animator.SetTrigger("Play");
        sparks.Play();
        Fluid3DObjectInitialised.AddListener(this, OnInitialised);
    }

    void OnInitialised(Fluid3DObject view)
    {
        if (friends.Contains(view)) view.RenderObject?.GetBelow<Animator>()?.Play("Celebrate");
    }

    protected override bool OnBackButtonPressed()
    {
        if (isShowing) Continue();
        return isShowing;
    }

    void Continue() => animator.SetTrigger("Continue");
}

/// <summary>A feature or limit that the new level brings.</summary>
public sealed class LevelUpStat : Component
{
    public required FluidImage statImage;
    public required FluidText nameText, increaseText, totalText;
    public required SceneObject newFeature;

    public void SetFeature(string icon, string text) => Show(icon, text, "", "", isNew: true);

    public void SetGift(Reward gift) => Show(
        "gift",
        RewardLooks.NameOf(gift.Type) ?? CardLooks.NameOf(gift.TypeId),
        "",
        $"+{StatFormats.RawValue(gift.Count)}",
        isNew: false);

    public void SetLimit(string icon, string text, int oldPoints, int newPoints) =>
        Show(icon, text, $"+{StatFormats.RawValue(newPoints - oldPoints)}", StatFormats.RawValue(newPoints), isNew: false);

    void Show(string icon, string text, string increase, string total, bool isNew)
    {
        statImage.Sprite = Sprites.Find("icons/" + icon);
        (nameText.Text, increaseText.Text, totalText.Text) = (text, increase, total);
        newFeature.SetActive(isNew);
    }
}
