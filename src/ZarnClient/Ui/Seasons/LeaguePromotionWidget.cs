using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Tells the player that he has changed to another league, and which cards it unlocks.</summary>
public sealed class LeaguePromotionWidget : LeagueInfoBase
{
    const string SeenLeague = "SeenLeague";

    public required FluidText leagueDeltaText, oldLeagueText, newLeagueText;
    public required FluidImage oldLeagueBadge, newLeagueBadge;
    public required FluidButton continueButton;
    public required Engine.SceneObject cards;

    /// <returns>Whether the league has changed since the last call.</returns>
    public static bool ShowChange()
    {
        var (now, before) = (LocalPlayer.LocalProfile.LeagueLevel, Preferences.GetInt(SeenLeague, -1));
        if (now == before) return false;
        Preferences.SetInt(SeenLeague, now);
        // Who has begun anew was never in the league that was seen last.
        if (before < 0 || before > LocalPlayer.LocalProfile.HighestLeagueLevel) return false;
        Menu.Open<LeaguePromotionWidget>(widget => widget.TriggerPromotionEvent(now, before));
        return true;
    }

    public void TriggerPromotionEvent(int newLeague, int oldLeague)
    {
        var isPromotion = newLeague > oldLeague;
        leagueDeltaText.Text = isPromotion ? "$LEAGUE_UPGRADE" : "$LEAGUE_DOWNGRADE";
        (oldLeagueText.Text, newLeagueText.Text) = ($"$FULL_LEAGUE_{oldLeague}", $"$FULL_LEAGUE_{newLeague}");
        oldLeagueBadge.Sprite = LeaguesHelperComponent.GetLeagueBadge(oldLeague);
        newLeagueBadge.Sprite = LeaguesHelperComponent.GetLeagueBadge(newLeague);
        cards.SetActive(isPromotion);
        if (isPromotion) DisplayRewardCards(newLeague);
    }

    protected override void InitViews() => continueButton.Clicked.Add(Leave);

    protected override bool OnBackButtonPressed()
    {
        Leave();
        return true;
    }

    /// <summary>Whoever is in a hurry still sees the new badge.</summary>
    void Leave()
    {
        if (IsInShownState) Close();
    }
}
