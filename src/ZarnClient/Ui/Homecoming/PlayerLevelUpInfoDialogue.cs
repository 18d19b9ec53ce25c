/*
 * Shows the next level: the progress towards it, the features that it opens and the limits that it
 * raises. UpdateDisplay fills the window when it is made and again after each change of the
 * profile. It takes the list from NewsOf, which compares the tuning and the level table with the
 * level asked for. At the highest level other content is shown and NewsOf isn't called.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>Shows what the player's next level will bring, and how much experience he still needs for it.</summary>
public sealed class PlayerLevelUpInfoDialogue : Window
{
    /// <summary>
    /// The level that opens each feature, and the text for it. The order here is the order in the
    /// list. The level is read by a function, so it comes from the tuning that holds when NewsOf
    /// runs, not from the one at the start of the program.
    /// </summary>
    static readonly (Func<UnlocksTuning, int> Opens, string Text)[] Features =
    [
        (unlocks => unlocks.KingdomMap, "$LEVEL_UP_KINGDOM"),
        (unlocks => unlocks.CrystalCaves, "$UNLOCK_MESSAGE_CRYSTALCAVE"),
        (unlocks => unlocks.Crystals, "$UNLOCK_MESSAGE_CRYSTAL"),
        (unlocks => unlocks.BuildMode, "$UNLOCK_MESSAGE_BUILDMODE"),
        (unlocks => unlocks.Spells, "$UNLOCK_MESSAGE_SPELLS"),
        (unlocks => unlocks.Raids, "$UNLOCK_MESSAGE_PVP"),
        (unlocks => unlocks.GuildCreation, "$UNLOCK_MESSAGE_GUILDCREATION"),
        (unlocks => unlocks.Guilds, "$UNLOCK_MESSAGE_GUILDMEMBERSHIP"),
        (unlocks => unlocks.Challenge, "$UNLOCK_MESSAGE_GODDESS"),
        (unlocks => unlocks.DailyMissions, "$UNLOCK_MESSAGE_DAILYMISSION"),
        (unlocks => unlocks.Stone, "$UNLOCK_MESSAGE_STONE"),
        (unlocks => unlocks.PEP, "$UNLOCK_MESSAGE_PEPUPGRADES"),
        (unlocks => unlocks.WeeklyTour, "$UNLOCK_MESSAGE_WEEKLYTOUR"),
        (unlocks => unlocks.WorldGames, "$UNLOCK_MESSAGE_WORLDGAMES"),
        (unlocks => unlocks.GateKeeper, "$UNLOCK_MESSAGE_KINGDOMGUARDIANS"),
        (unlocks => unlocks.GateKeeper2, "$LEVEL_UP_GATEKEEPER_2"),
    ];

    /// <summary>What a level raises. Nobody is told of what he doesn't know yet.</summary>
    static readonly (Func<PlayerLevelRow, int> Value, string Text, Func<UnlocksTuning, int> KnownFrom)[] Limits =
    [
        (level => level.MaxFortressPoints, "$INCREASE_MESSAGE_FORTRESSPOINT", _ => 0),
        (level => level.MaxMightPoints, "$INCREASE_MESSAGE_SPELLPOINT", unlocks => unlocks.Spells),
        (level => level.MaxKingdomCardPoints, "$INCREASE_MESSAGE_KINGDOMPOINT", unlocks => unlocks.KingdomMap),
        (level => level.MaxBattleCrystalsPerDay, "$INCREASE_MESSAGE_CRYSTALRAID", unlocks => unlocks.Crystals),
        (level => level.MaxBattleGoldPerDay, "$INCREASE_MESSAGE_GOLDRAID", _ => 0),
        (level => level.MaxBattlePEPPerDay, "$INCREASE_MESSAGE_PEPRAID", unlocks => unlocks.PEP),
    ];

    public required FluidText title, currentLevelText, nextLevelText, xpText;
    public required FluidImage expBarFill;
    public required FluidButton exitButton;
    public required SceneObject notMaxContent, maxContent;
    public required FluidViewPool<LevelNews> entries;
    public required Transform list;

    public static void Open() =>
        Menu.Open<PlayerLevelUpInfoDialogue>();

    /// <summary>The texts in the order in which the list shows them.</summary>
    public static IEnumerable<string> NewsOf(int nextLevel)
    {
        // The method is an iterator: nothing runs until somebody goes through the result, and the
        // tables are read at that time.
        var texts = StringTableComponent.Instance!;
        var unlocks = Tuning.Unlocks;
        // Without a grid or its levels there is no news about a new area.
        if (Grid.Instance?.PlayerUnlockLevels?.Contains(nextLevel) == true) yield return texts.Localize("$UNLOCK_MESSAGE_AREAUNLOCK");
        foreach (var (opens, text) in Features)
            if (opens(unlocks) == nextLevel) yield return texts.Localize(text);

        // The first level in the list opens the boosts, and each later one adds one more. With 5,
        // 9 and 14, level 5 gives the unlock text and level 9 the increase by 1. The first is
        // skipped below so that it isn't told twice.
        var boosts = Tuning.Game.PlayBoostUnlockLevels;
        if (boosts.Length > 0 && boosts[0] == nextLevel) yield return texts.Localize("$UNLOCK_MESSAGE_PLAYBOOST");
        if (boosts.Skip(1).Contains(nextLevel)) yield return texts.LocalizeFormat("$INCREASE_MESSAGE_PLAYBOOST", 1);

        // Both rows must exist, so nextLevel has to be one that follows another level.
        // UpdateDisplay makes sure of the upper end by leaving at the highest level.
        var (now, next) = (Tables.PlayerLevels[nextLevel - 1], Tables.PlayerLevels[nextLevel]);
        // A limit counts as known from the very level that opens its feature. It is told if it
        // grows by 1 or more: from 40 to 45 gives the text with 5, while an equal or lower value
        // gives none.
        foreach (var (value, text, knownFrom) in Limits)
            if (knownFrom(unlocks) <= nextLevel && value(next) - value(now) is >= 1 and var more)
                yield return texts.LocalizeFormat(text, more);
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        // Experience or a level can come in while the window is open.
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, UpdateDisplay);
        UpdateDisplay();
    }

    void UpdateDisplay()
    {
        var profile = LocalPlayer.LocalProfile;
        var texts = StringTableComponent.Instance!;
        var isMax = profile.IsAtMaxLevel;
        maxContent.SetActive(isMax);
        notMaxContent.SetActive(!isMax);
        // Before the check for the highest level, so that a player who reaches it doesn't keep the
        // old entries.
        entries.ReleaseAll();
        if (isMax)
        {
            title.Text = "$TEXT_MAXLEVEL";
            return;
        }
        // The row of the present level holds what is needed to leave it.
        var needed = Tables.PlayerLevels[profile.Level].XpToNextLevel;
        // The cast keeps the fraction: 30 of 120 fills a quarter. A level that needs nothing shows
        // a full bar instead of a division by zero.
        expBarFill.FillAmount = needed > 0 ? (float)profile.NextLevelXp / needed : 1;
        xpText.Text = texts.LocalizeFormat("$TEXT_RATIO", profile.NextLevelXp, needed);
        title.Text = texts.LocalizeFormat("$NEXT_LEVEL_TITLE", profile.Level + 1);
        (currentLevelText.Text, nextLevelText.Text) = ($"{profile.Level}", $"{profile.Level + 1}");
        foreach (var news in NewsOf(profile.Level + 1)) entries.Acquire(list).text.Text = news;
    }
}

/// <summary>
/// One line in the list of news, filled directly by UpdateDisplay.
/// </summary>
public sealed class LevelNews : Component
{
    public required FluidText text;
}
