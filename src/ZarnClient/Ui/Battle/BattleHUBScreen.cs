using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Where a raid begins: whom to visit, and who goes.</summary>
public sealed class BattleHUBScreen : GameScreen
{
    public required FluidButton close;
    public required CampaignChapterSelector[] chapters;

    /// <summary>The heroes of the raid party, then its spells.</summary>
    public required DisplayCard[] heroes, spells;

    public static void Leave() => GameModeStateMachineContainer.SetNextState(typeof(GameModeYourFortressState));

    public void SelectChapter(int chapterIndex) =>
        Array.Find(chapters, chapter => chapter.SceneObject.ActiveSelf && chapter.ChapterIndex == chapterIndex)?.OnClicked();

    protected override void InitViews() => close.Clicked.Add(Leave);

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        var overviews = CampaignUtilities.GetAvailableChapterOverviews();
        for (var i = 0; i < chapters.Length; i++)
        {
            chapters[i].SceneObject.SetActive(i < overviews.Length);
            if (i < overviews.Length) chapters[i].SetData(overviews, i);
        }
        Card[] party = [.. LocalPlayer.LocalProfile.CurrentRaidParty?.Cards.OfType<Card>() ?? []];
        Show(heroes, [.. party.Where(card => card.CardType == CardType.Hero)]);
        Show(spells, [.. party.Where(card => card.CardType == CardType.Spell)]);
    }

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
