using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player wants to return from the collection to his fortress.</summary>
public sealed class ExitCollectionsToYourFortress : StaticBaseEvent<ExitCollectionsToYourFortress>;

/// <summary>The player has got this card for the first time.</summary>
public sealed class CardUnlocked : StaticBaseEvent<CardUnlocked, Card>;

/// <summary>The player has got this hero for the first time. The event has the hero's name.</summary>
public sealed class HeroUnlocked : StaticBaseEvent<HeroUnlocked, string>;

/// <summary>Shows all cards that can be collected, with a tab for each type.</summary>
public sealed class CollectionsScreen : GameScreen
{
    static readonly string[] SortingNames = ["$SORTING_BY_LEAGUE", "$SORTING_BY_RARITY", "$SORTING_BY_LEVEL", "$SORTING_BY_NAME"];

    /// <summary>One for each tab.</summary>
    public required FluidToggle[] tabButtons;

    public required CollectionsTab[] tabs;
    public required FluidText cardCountText;
    public required FluidButton sortingButton, exitButton;
    public required TopLevelCurrencyWidget currencyTray;

    int currentTab;
    CardSortingType sortingType;
    Card? targetCard;

    /// <summary>Call it only before the screen is shown.</summary>
    public void SetActiveTab(CardType type)
    {
        if (!IsInHiddenState || Array.FindIndex(tabs, tab => tab.type == type) is not (>= 0 and var wanted)) return;
        currentTab = wanted;
        for (var i = 0; i < tabs.Length; i++) tabButtons[i].SetQuietly(i == wanted);
    }

    /// <summary>Opens the card's details when the screen is next shown. An ability is shown with its hero.</summary>
    public void ShowCardDetail(Card card)
    {
        if (card.CardType == CardType.Ability)
        {
            if (Tables.Cards.Find(CardUtilities.GetHeroIDFromTriggeredAbility(card.TargetId), CardType.Hero) is not { } hero) return;
            card = new() { CardId = hero.Id };
        }
        SetActiveTab(card.CardType);
        targetCard = card;
    }

    public void ForceSortingRefresh(CardType type, CardSortingType order)
    {
        SetSorting(order);
        Array.Find(tabs, tab => tab.type == type)?.Show(order);
    }

    protected override void InitViews()
    {
        for (var i = 0; i < tabButtons.Length; i++)
        {
            var index = i;
            tabButtons[i].Changed.Add(on => OnTabChanged(index, on));
        }
        tabButtons[currentTab].SetQuietly(true);
        sortingButton.Clicked.Add(NextSorting);
        exitButton.Clicked.Add(Leave);
        SetSorting(CardSortingType.ByLeague);
    }

    protected override void OnPush()
    {
        CardsOrganized.AddListener(this, ShowTab);
        foreach (var tab in tabs) tab.scroll.VerticalNormalizedPosition = 1;
        base.OnPush();
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        var purse = currencyTray.CurrencyResources;
        purse.TurnOffAllCurrencyDisplay();
        purse.SetCurrencyVisibility(RewardType.Gold, true);
        purse.SetCurrencyVisibility(RewardType.PEP, LocalPlayer.LocalProfile.PEPUnlocked);
        ShowTab();
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, LevelUpWidget.OnProfileUpdated);
        if (targetCard is null) return;
        var wanted = targetCard.CardId;
        targetCard = null;
        // the cards have their positions only at the end of the frame
        FrameTasks.After(this, Wait.FrameEnd, () => tabs[currentTab].Open(wanted));
    }

    protected override bool OnBackButtonPressed()
    {
        Leave();
        return true;
    }

    void OnTabChanged(int tab, bool on)
    {
        if (!on) return;
        currentTab = tab;
        ShowTab();
        tabs[tab].scroll.VerticalNormalizedPosition = 1;
    }

    void ShowTab()
    {
        for (var i = 0; i < tabs.Length; i++) tabs[i].SceneObject.SetActive(i == currentTab);
        var shown = tabs[currentTab];
        shown.Show(sortingType);
        OrganizedPlayerCards.Instance!.GetOwnedCounts(shown.type, out var owned, out var total);
        cardCountText.Text = $"{owned}/{total}";
    }

    void NextSorting()
    {
        SetSorting((CardSortingType)(((int)sortingType + 1) % (int)CardSortingType.Count));
        ShowTab();
    }

    void SetSorting(CardSortingType order)
    {
        sortingType = order;
        sortingButton.SetText(SortingNames[(int)order]);
    }

    static void Leave()
    {
        if (KingdomsStateContainer.IsInKingdoms) GameModeStateMachineContainer.SetNextState(typeof(GameModeKingdoms));
        else ExitCollectionsToYourFortress.SendMessage();
    }
}
