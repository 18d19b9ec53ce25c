using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Replaces a card of the raid party. The player looks at other cards of the same type, and the one that he looked at last takes the place.
/// </summary>
public sealed partial class BattleScreenGlobal
{
    /// <summary>The player has pressed a card that could take the place.</summary>
    public sealed class UpdateSelectedCard : StaticBaseEvent<UpdateSelectedCard, Card>;

    public required SceneObject replacing;
    public required Transform candidates;
    public required FluidViewPool<KingdomRaidDeckConfigSelectCard> candidatePool;
    public required DisplayCard viewed;
    public required FluidText viewedName, viewedDescription;
    public required StatList viewedStats;

    /// <summary>On the kingdom map, heroes can be tired.</summary>
    public required HealthRegenerationBar viewedHealth;

    /// <summary>Leads to the card's page. Nobody has time for that while a raid waits.</summary>
    public required FluidButton viewedInfo;

    Card? cardViewing;

    bool IsReplacing => replacing.ActiveSelf;

    void BeginReplacing(Card card)
    {
        Decks.CardSelectedForEdit = card;
        ShowPartyOrCandidates(replacing: true);
        candidatePool.ReleaseAll();
        candidates.SceneObject.GetAbove<FluidScrollRect>()?.VerticalNormalizedPosition = 1;
        // the one that is to go stands first
        foreach (var other in RaidDeckConfigComponent.GetSortedAvailableCards(card.CardType).OrderBy(other => other.CardId != card.CardId))
        {
            if (other.CardId != card.CardId && (Party.Contains(other) || IsOut(other))) continue;
            candidatePool.Acquire(candidates, view =>
            {
                view.SetData(other);
                view.ShowHealth(editingKingdoms);
            });
        }
        View(card);
    }

    /// <summary>Who flies with a party on the kingdom map can't join another one there.</summary>
    bool IsOut(Card card) => editingKingdoms && RaidDeckConfigComponent.IsBeingUsedInRaid(card);

    /// <summary>A second press on the same card chooses it.</summary>
    void OnNewSelected(Card card)
    {
        if (card.CardId == cardViewing?.CardId) FinishReplacing();
        else View(card);
    }

    void View(Card card)
    {
        cardViewing = card;
        foreach (var view in candidatePool.Allocated) view.ToggleSelectionHighlight(view.Card?.CardId == card.CardId);
        viewed.SetData(card);
        viewed.ShowLevel = viewed.ShowActionPoints = true;
        viewedName.Text = viewed.DisplayName;
        viewedDescription.Text = CardLooks.DescriptionOf(card.CardId);
        viewedStats.SetStats(card, showUpgrade: false);
        viewedInfo.SceneObject.SetActive(DefendingPlayer.Instance is null);
        viewedHealth.Show(card, editingKingdoms);
        viewed.ShowUpgradeOption = !viewedHealth.SceneObject.ActiveSelf;
    }

    void ShowDetails() => CardDetailsScreen.Open(cardViewing!);

    void FinishReplacing()
    {
        var (decks, leaving) = (Decks, Decks.CardSelectedForEdit);
        if (cardViewing is { } coming && leaving is not null && !Party.Contains(coming))
        {
            if (!editingKingdoms) DeckEdited.SendMessage(decks.SelectedRaidPartyDataIndex, leaving, coming);
            decks.Replace(leaving, coming, Party);
            decks.CommitChanges(isAutoFill: false);
        }
        ShowPartyOrCandidates(replacing: false);
        SetRaidPartyCards(showAnimation: true);
    }

    void ShowPartyOrCandidates(bool replacing)
    {
        this.replacing.SetActive(replacing);
        party.SetActive(!replacing);
        exit.SceneObject.SetActive(!replacing);
        ShowWaysOut();
    }
}
