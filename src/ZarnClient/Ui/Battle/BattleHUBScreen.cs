using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The screen on which a raid begins: its target and the raid party.</summary>
public sealed class BattleHUBScreen : GameScreen
{
    public required FluidButton close, editRaidParty, comingVaults;
    public required RaidWay neighbour;

    /// <summary>All of them side by side: the neighbour, then the chapters.</summary>
    public required FluidScrollRect ways;

    public required FluidViewPool<CampaignChapterSelector> chapters;

    /// <summary>The vault that the next victory over a neighbour brings.</summary>
    public required FluidImage nextVault;

    /// <summary>Says that it won't, because all places are taken.</summary>
    public required SceneObject noRoom;

    /// <summary>The heroes of the raid party, then its spells.</summary>
    public required DisplayCard[] heroes, spells;

    public required PlayBoostSlotGroup boosts;

    /// <summary>The player has come for a raid on a neighbour, so that stands out.</summary>
    public bool IsForRaid { get; set; }

    /// <summary>The width of the place for the next vault when it says why there is none.</summary>
    const float WithWords = 212;

    static RaidDeckConfigComponent Decks => GameComponentFactory.Instance.GetComponent<RaidDeckConfigComponent>();

    public static void Leave() => GameMenu.ExitToFortOrKingdoms();

    public void SelectChapter(ChapterRow wanted) =>
        chapters.Allocated.FirstOrDefault(chapter => chapter.Chapter == wanted)?.OnClicked();

    protected override void InitViews()
    {
        close.Clicked.Add(Leave);
        neighbour.button.Clicked.Add(CombatEntryEventStartAttackBattle.SendMessage);
        comingVaults.Clicked.Add(() => Menu.Open<BattleRewardTimelineDialog>());
        editRaidParty.Clicked.Add(() => Menu.Open<BattleScreenGlobal>());
    }

    protected override void OnPush()
    {
        base.OnPush();
        Decks.AutoFillPartialRaidParties(pvePartyOverride: true);
        if (!Decks.AutoFillTriggered) return;
        for (var i = 0; i < LocalPlayer.LocalProfile.RaidParties.Count; i++) DeckEdited.SendMessage(i, null, Decks.CardSelectedForEdit);
        Decks.AutoFillTriggered = false;
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        ShowWays();
        Decks.AutoFillPartialRaidParties(pvePartyOverride: true);
        var party = Decks.SelectedRaidPartyData;
        boosts.SceneObject.SetActive(LocalPlayer.LocalProfile.PlayBoostInfo.IsUnlocked);
        boosts.Show(LocalPlayer.LocalProfile.PlayBoostInfo.Slots);
        Show(heroes, [.. party.HeroSummaries.Select(summary => summary.Hero).OfType<Card>()]);
        Show(spells, [.. party.Spells.OfType<Card>()]);
        nextVault.Sprite = VaultLooks.PictureOf(BattleRewardTimelineDialog.Upcoming(LocalPlayer.LocalProfile).First().Tier);
        noRoom.SetActive(!LocalPlayer.LocalProfile.HasRoomForVault);
        nextVault.Material = noRoom.ActiveSelf ? Ui.Greyed : null;
        comingVaults.SceneObject.Get<LayoutElement>()!.PreferredWidth = noRoom.ActiveSelf ? WithWords : 0;
    }

    /// <summary>One way is golden: along the road while there is a new level, or else to a neighbour.</summary>
    void ShowWays()
    {
        var overviews = CampaignUtilities.GetAvailableChapterOverviews();
        var isForRaid = RaidWay.IsOpen && (IsForRaid || !Array.Exists(overviews, HasNewLevel));
        neighbour.Show(standsOut: isForRaid);
        // the player is in the last chapter that is open
        var current = Array.FindLastIndex(overviews, chapter => !chapter.IsLocked);
        chapters.ReleaseAll();
        for (var i = 0; i < overviews.Length; i++)
        {
            var card = chapters.Acquire(ways.Content!);
            card.SceneObject.Name = $"chapter-{i + 1}";
            card.SetData(overviews, i, standsOut: i == current && !isForRaid);
        }
        // with many chapters, the current one may lie outside
        ways.HorizontalNormalizedPosition = isForRaid || current <= 0 ? 0 : current / (overviews.Length - 1f);
    }

    static bool HasNewLevel(CampaignUtilities.ChapterOverview chapter) => !chapter.IsLocked
        && Array.Exists(chapter.Chapter.Levels, level => CampaignUtilities.GetOverview(level) is { IsLocked: false, IsCompleted: false });

    protected override bool OnBackButtonPressed()
    {
        Leave();
        return true;
    }

    static void Show(DisplayCard[] faces, Card[] cards)
    {
        for (var i = 0; i < faces.Length; i++)
        {
            faces[i].SceneObject.SetActive(i < cards.Length);
            if (i >= cards.Length) continue;
            faces[i].SetData(cards[i]);
            (faces[i].ShowLevel, faces[i].ShowActionPoints, faces[i].ShowCount) = (true, false, false);
        }
    }
}
