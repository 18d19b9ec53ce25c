/*
 * Fills the card places from the top of the combat deck and, when the start button is pressed or
 * the countdown ends, exchanges the marked cards and enters the attack after a short delay.
 * OnShowBegin has to run first, since it clears the state of the last visit and gives each place
 * its card. MulliganCard keeps the mark and the faces, while the swapped cards go to
 * GameModeMulliganState.BurnCards in one call.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the first hand before the battle starts, and lets the player swap cards.</summary>
public sealed class MulliganScreen : FluidLayout
{
    const float MoveToAttackDelay = 1.25f;

    public required FluidButton startButton, surrenderButton;
    public required FluidText mulliganTimer;
    public required MulliganCard[] handCardContainers;

    Countdown countdown = null!;
    float moveTimer;
    /// <summary>
    /// Set once the hand is final. It blocks a second start, by button or countdown, and lets
    /// OnUpdate run down moveTimer.
    /// </summary>
    bool movingToAttack;

    static CombatDeckManager Deck => ZarnCore.Accessors.CombatSim!.CombatDeckManager;

    protected override void InitViews()
    {
        countdown = new(mulliganTimer);
        startButton.Clicked.Add(OnStartButtonClicked);
        surrenderButton.Clicked.Add(() => Surrender.AskBeforeBattle(this));
    }

    protected override void OnShowBegin()
    {
        movingToAttack = false;
        countdown.Stop();
        surrenderButton.SceneObject.SetActive(FTUECombatConfigModifiersComponent.Current is not { DisableSurrender: true });
        // Place i shows the card at index i of the deck, which is why replacements start at index
        // handCardContainers.Length.
        for (var i = 0; i < handCardContainers.Length; i++) handCardContainers[i].SetData(Deck.PeekAt(i));
    }

    protected override void OnShowEnd()
    {
        // The countdown also starts when Current is null, because the pattern matches only a
        // component that disables the timers.
        if (FTUECombatConfigModifiersComponent.Current is not { DisablePreAttackTimers: true })
            countdown.Start(Tuning.Game.SecondsToSwapCards);
    }

    protected override bool OnBackButtonPressed()
    {
        Surrender.AskBeforeBattle(this);
        return true;
    }

    protected override void OnUpdate()
    {
        if (countdown.Step()) OnStartButtonClicked();
        // Once the delay has run out, moveTimer stays at or below zero, so the intro is entered
        // only once.
        if (!movingToAttack || moveTimer <= 0) return;
        moveTimer -= GameTime.Delta;
        if (moveTimer <= 0) CombatEntryExitComponent.EnterAttackModeIntro();
    }

    /// <summary>Swapped cards are replaced by the next ones of the draw pile.</summary>
    void OnStartButtonClicked()
    {
        if (movingToAttack) return;
        var burned = new List<Card>();
        foreach (var place in handCardContainers)
        {
            if (!place.Selected || place.Card is not { } card) continue;
            // Counting the earlier swaps gives each place its own replacement. With 3 places and
            // the first and last marked, they get cards 3 and 4, so burned must grow after this
            // line.
            place.Replace(Deck.PeekAt(handCardContainers.Length + burned.Count));
            burned.Add(card);
        }
        GameModeMulliganState.BurnCards(burned);
        countdown.Stop();
        (movingToAttack, moveTimer) = (true, MoveToAttackDelay);
    }
}

/// <summary>A card of the first hand. A press marks it to be swapped, and another press keeps it.</summary>
public sealed class MulliganCard : DisplayCardContainer
{
    public const string Marked = "Selection", Drawn = "Draw";

    public required Animator animator;
    public required FluidText cardName, description;
    public required DisplayCard replacement;

    public bool Selected { get; private set; }

    public override void SetData(Card? card)
    {
        // Removing first keeps a single listener however often the screen is shown; two would undo
        // each other's toggle.
        displayCard.OnClick.RemoveListener(Toggle);
        displayCard.OnClick.AddListener(Toggle);
        Show(displayCard, card);
        animator.Rebind();
        // Comes after Show and Rebind, because it reads the new card's name and sets the
        // animator's flag.
        ToggleSelected(false);
    }

    public void ToggleSelected(bool on)
    {
        Selected = on;
        animator.SetBool(Marked, on);
        cardName.Text = on ? "$TEXT_NEW_CARD" : displayCard.DisplayName;
        cardName.Color = on ? "#FFB454" : Ui.Cream;
        description.Text = on ? "" : DescriptionOf(displayCard);
    }

    public void Replace(Card? card)
    {
        Show(replacement, card);
        // The choice is final now, so a press must no longer toggle. SetData adds the listener
        // again.
        displayCard.OnClick.RemoveListener(Toggle);
        animator.SetTrigger(Drawn);
        cardName.Text = replacement.DisplayName;
        cardName.Color = Ui.Cream;
        description.Text = DescriptionOf(replacement);
    }

    static string DescriptionOf(DisplayCard face) => face.Card is { } card ? CardLooks.DescriptionOf(card.CardId) : "";

    static void Show(DisplayCard face, Card? card)
    {
        face.SetData(card);
        face.ShowActionPoints = face.ShowLevel = true;
        face.ShowCount = false;
    }

    void Toggle() => ToggleSelected(!Selected);
}
