/*
 * Runs the introduction before an attack. OnShowBegin counts the heroes of the attacking party and
 * shows as many slots; each reveal event then fills the next slot, and the last one also brings a
 * line about a random hero. Apart from that, OnUpdate turns the remaining time of the intro state
 * into a countdown. The skip button and the back button send the same message.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Introduces the heroes one after the other while they walk to the fortress.</summary>
public sealed class AttackIntroScreen : GameScreen
{
    public const string Revealed = "Revealed", StartCountDown = "StartCountDown";

    public required FluidButton skipButton;

    /// <summary>One for each possible hero of a party.</summary>
    public required CharacterInfo[] characters;

    /// <summary>What is said about one of the heroes, once all have come.</summary>
    public required FluidText flavor;

    public required Animator flavorAnimator;

    /// <summary>The last seconds before the fight.</summary>
    public required FluidText countDown;

    public required Animator countDownAnimator;
    public float countDownStart = 3;

    /// <summary>
    /// All three start anew in OnShowBegin. secondsLeft is the number last shown, 0 for none.
    /// </summary>
    int revealIndex, numHeroes, secondsLeft;

    protected override void InitViews() => skipButton.Clicked.Add(CombatRendererEventIntroSequenceSkipped.SendMessage);

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        revealIndex = secondsLeft = 0;
        // Needs an attacking player with a chosen raid party; without one this throws.
        numHeroes = AttackingPlayer.Instance!.Profile!.CurrentRaidParty!.Cards.Count(card => card is { CardType: CardType.Hero });
        for (var i = 0; i < characters.Length; i++) characters[i].SceneObject.SetActive(i < numHeroes);
        CombatRendererIntroHeroRevealed.AddListener(this, OnHeroRevealed);
        CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.CloudsWithText | ScreenTransitionType.FindingOpponent);
    }

    protected override void OnUpdate()
    {
        var left = GameModeAttackIntroState.RemainingIntroTime;
        // Rounds up, so 2.4 seconds left show 3. The comparison with the last number lets text and
        // animation start once a second and not on each frame; since left is above 0 here, the
        // first number always differs from 0.
        if (left <= 0 || left > countDownStart || (int)MathF.Ceiling(left) is var seconds && seconds == secondsLeft) return;
        secondsLeft = seconds;
        countDown.Text = $"{seconds}";
        countDownAnimator.SetTrigger(StartCountDown);
    }

    protected override bool OnBackButtonPressed()
    {
        CombatRendererEventIntroSequenceSkipped.SendMessage();
        return true;
    }

    void OnHeroRevealed(CharacterRow hero)
    {
        // Reveals beyond the last slot are ignored.
        if (revealIndex >= characters.Length) return;
        characters[revealIndex++].SetData(hero.Id);
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.AttackIntroHeroBeamIn);
        // Equality holds for one reveal only, so the text is told once, and all slots it may pick
        // from have been through SetData.
        if (revealIndex == numHeroes) TellOf(characters[Luck.Dice.Next(numHeroes)]);
    }

    void TellOf(CharacterInfo hero)
    {
        if (hero.portrait.Card is not { } card) return;
        flavor.Text = CardDetailGroup.GetCardFiction(card.Look);
        flavorAnimator.SetTrigger(Revealed);
    }

    /// <summary>The card and name of a hero; it appears when the hero is set.</summary>
    public sealed class CharacterInfo : Component
    {
        public required DisplayCard portrait;
        public required FluidText heroName;
        public required Animator animator;

        public void SetData(int characterId)
        {
            // An unknown hero leaves the slot without its reveal animation, though OnHeroRevealed
            // has already counted it.
            if (Tables.Cards.Find(characterId, CardType.Hero) is not { } card) return;
            // The level is only a filler and is hidden below with the other numbers.
            portrait.SetData(new() { CardId = card.Id, Level = 1 });
            portrait.ShowActionPoints = portrait.ShowLevel = portrait.ShowCount = false;
            heroName.Text = portrait.DisplayName;
            animator.SetTrigger(Revealed);
        }
    }
}
