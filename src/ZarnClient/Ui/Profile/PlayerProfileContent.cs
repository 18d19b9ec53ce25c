/*
 * Fills the profile page for the local player or anybody else. Show is the single way in: it
 * stores the profile and rewrites the views, hiding what only the owner may use. While the
 * component is enabled, events lead back to Show, either with the local profile or, through
 * Requery, with a fresh one from the service. Profile says whose page is open, and the event
 * handlers and late answers are checked against it.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player whose profile is shown may have changed, so his profile is to be requested again.</summary>
public sealed class RequeryPlayerProfileScreen : StaticBaseEvent<RequeryPlayerProfileScreen>;

/// <summary>Shows a player's name, level and results, and the cards of his raid party and fortress.</summary>
public sealed class PlayerProfileContent : Component
{
    /// <summary>
    /// Card costs are counted in hundredths of a point, so 350 means 3.5. BesideParty is the width
    /// left free to the right of the raid party.
    /// </summary>
    const float HundredthsPerPoint = 100, BesideParty = 314;

    public required FluidText playerName, playerTag, level;
    public required FluidText raidsWon, defenseWon, heroesKilled, cardCount, highestMedals, weeklyTour, tourBonus, raidPartyCost;
    public required FluidImage avatar, experienceFill;
    public required HoldPicture hold;
    public required FluidText experience;
    public required SceneObject experienceBar;
    public required FluidButton editButton, levelInfoButton;
    public required ProfileScreenGuildInfoWidget guildInfo;
    public required ProfileScreenGuildAdminToolsWidget guildAdminTools;
    public required LeagueSummary league;
    public required VaultPassWidget vaultPass;
    public required RectTransform party;
    public required Transform raidParty, fortressDeck;
    public required FluidViewPool<DisplayCard> cardPool;

    /// <summary>Null while no profile is shown.</summary>
    public PlayerProfile? Profile { get; private set; }

    public void Show(PlayerProfile profile)
    {
        Profile = profile;
        var isOwn = profile.PlayerId == LocalPlayer.LocalProfile.PlayerId;
        playerName.Text = profile.PlayerName ?? "";
        playerTag.Text = string.IsNullOrEmpty(profile.Tag) ? "" : "#" + profile.Tag;
        avatar.Sprite = CardLooks.Avatar(profile.Avatar ?? "");
        editButton.SceneObject.SetActive(isOwn);
        hold.IsOwn = isOwn;
        ShowLevel(profile, isOwn);

        guildInfo.SetData(profile);
        guildAdminTools.SetData(profile);
        league.SetSummaryData(profile);
        vaultPass.SceneObject.SetActive(isOwn);
        var hasCompany = isOwn || ProfileScreenGuildAdminToolsWidget.CanShow(profile);
        // The right edge moves 314 inwards if the player's own widgets or the guild admin tools
        // need the room. Otherwise the party takes the full width.
        party.OffsetMax = party.OffsetMax with { X = hasCompany ? -BesideParty : 0 };

        // A profile without statistics shows zeros.
        raidsWon.Text = Number(profile.Stats?.RaidsWon ?? 0);
        defenseWon.Text = Number(profile.Stats?.DefenseWon ?? 0);
        heroesKilled.Text = Number(profile.Stats?.HeroesKilled ?? 0);
        // Cards at level 0 are in the collection but do not count.
        cardCount.Text = Number(profile.PlayerCards.Count(card => card.Level > 0));
        highestMedals.Text = Number(profile.HighestMedals);
        var title = Tables.Titles.Find(profile.SeasonTourBracket.Title);
        weeklyTour.Text = title?.Name ?? "";
        // A boost of 0.15 is shown as +15 with the percent sign of the culture. A missing title or
        // a boost of zero leaves the text empty.
        tourBonus.Text = title?.RaidsBoost is > 0 and var more ? "+" + more.ToString("P0", StringTableComponent.CultureInfo) : "";
        ShowCards(profile);
    }

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        RequeryPlayerProfileScreen.AddListener(this, Requery);
        editButton.Clicked.Add(this, Edit);
        levelInfoButton.Clicked.Add(this, PlayerLevelUpInfoDialogue.Open);
    }

    protected override void OnDisable()
    {
        cardPool.ReleaseAll();
        // This also makes Requery drop an answer that arrives after the page was closed.
        Profile = null;
    }

    void ShowLevel(PlayerProfile profile, bool isOwn)
    {
        level.Text = Number(profile.Level);
        experienceBar.SetActive(isOwn);
        levelInfoButton.Interactable = isOwn;
        // The table is not asked for a row at the highest level. A need of 0 then gives the full
        // bar and the text for the highest level, and avoids a division by zero.
        var needed = profile.IsAtMaxLevel ? 0 : Tables.PlayerLevels[profile.Level].XpToNextLevel;
        experience.Text = needed > 0
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", profile.NextLevelXp, needed)
            : "$TEXT_MAXLEVEL";
        // The cast keeps the fraction: 30 of 120 fills 0.25, where whole numbers would give 0.
        experienceFill.FillAmount = needed > 0 ? Math.Clamp((float)profile.NextLevelXp / needed, 0, 1) : 1;
    }

    void ShowCards(PlayerProfile profile)
    {
        // Show runs again on every update of the profile, so the old cards have to go first.
        cardPool.ReleaseAll();
        var party = profile.CurrentCoreRaidParty.Cards.OfType<Card>()
            .Where(card => card.CardType is CardType.Hero or CardType.Spell).ToList();
        foreach (var card in party) ShowCard(raidParty, card, showsCost: card.CardType == CardType.Spell);
        foreach (var card in profile.FortressDeck ?? []) ShowCard(fortressDeck, card, showsCost: false);

        // the average cost includes the heroes' abilities, not the heroes
        var played = party.FindAll(card => card.CardType == CardType.Spell);
        // FindAll has made a new list, so the abilities added here neither appear among the cards
        // shown nor disturb the loop over party.
        foreach (var hero in party.Where(card => card.CardType == CardType.Hero))
            CombatDependencyBuilder.AddAbilityCardsForHero(profile, hero.TargetId, played, 1);
        // Average throws on an empty list, hence the test. Costs of 200, 300 and 400 give 300,
        // shown as 3.0.
        raidPartyCost.Text = played.Count == 0
            ? ""
            : (played.Average(CardUtilities.GetCombatCost) / HundredthsPerPoint).ToString("F1", StringTableComponent.CultureInfo);
    }

    /// <summary>
    /// A pooled card may have served elsewhere before, so its flags are set each time, including
    /// those that are false.
    /// </summary>
    void ShowCard(Transform row, Card card, bool showsCost) => cardPool.Acquire(row, face =>
    {
        face.SetData(card);
        (face.ShowActionPoints, face.ShowLevel, face.enableClickSfx) = (showsCost, true, false);
    });

    void OnProfileUpdated()
    {
        if (Profile?.PlayerId == LocalPlayer.LocalProfile.PlayerId) Show(LocalPlayer.LocalProfile);
    }

    void OnGuildUpdated()
    {
        if (Profile is null) return;
        // The player's own profile is at hand. Another player's must be requested, and only if he
        // shares the local player's guild, since other profiles are not touched by this event.
        if (Profile.PlayerId == LocalPlayer.LocalProfile.PlayerId) Show(LocalPlayer.LocalProfile);
        else if (Profile.Guild?.Hash is { } guild && guild == GuildUtilities.LocalPlayerGuild?.Hash) Requery();
    }

    async void Requery()
    {
        if (Profile?.PlayerId is not { } asked) return;
        var answer = await House.Service.GetAnyPlayerProfile(asked);
        // While the request ran, the page may have been closed or turned to another player. The
        // answer is shown only if the same player is still open.
        if (answer is { BaseResponse.HasErrors: false, PlayerProfile: { } profile } && Profile?.PlayerId == asked) Show(profile);
    }

    static void Edit() => Menu.Open<EditPlayerProfileModalWindow>();

    static string Number(int amount) => amount.ToString("N0", StringTableComponent.CultureInfo);
}
