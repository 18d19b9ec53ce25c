/*
 * Steps through the card ids given to SetData and shows a page for each hero, with currentHero as
 * the place in the list. The close button and the back button both lead to ShowNext, which shows
 * the next hero or, after the last one, closes the screen and calls onComplete. A hero's 3D model
 * may still have to be loaded, so it can appear later than the rest of the page.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Presents new heroes and their abilities, one hero after another.</summary>
public sealed class PostVaultHeroUnlockScreen : GameScreen
{
    public const string Enter = "Enter";

    public required Fluid3DObject champion;
    public required FluidText championName, rarityText;
    public required DisplayCard heroCard;
    public required DisplayCard[] abilityCards;
    public required FluidText[] abilityNames;
    public required FluidButton closeScreenButton;

    /// <summary>These parts get the colour of the hero's rarity.</summary>
    public required Graphic[] tinted;

    public required ParticleSystem vfx;

    /// <summary>Plays <see cref="Enter"/> for each hero.</summary>
    public required Animator animator;

    public required ClipData fanfare;

    int[] unlockedHeroes = [];
    int currentHero;
    Action? onComplete;

    /// <param name="heroes">The ids of the heroes' cards.</param>
    public void SetData(int[] heroes, Action? onCompleteAction) =>
        (unlockedHeroes, currentHero, onComplete) = (heroes, 0, onCompleteAction);

    protected override void InitViews() => closeScreenButton.Clicked.Add(ShowNext);

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        // SetData has to come first, with at least one id, because ShowHero reads the current
        // entry without a check.
        ShowHero();
    }

    protected override bool OnBackButtonPressed()
    {
        ShowNext();
        return true;
    }

    protected override void OnRemoved() => OnDemandAssetLoadOp.Instance?.Unload3DUI();

    void ShowNext()
    {
        if (++currentHero < unlockedHeroes.Length)
        {
            ShowHero();
            return;
        }
        Close();
        onComplete?.Invoke();
    }

    void ShowHero()
    {
        var card = new Card { CardId = unlockedHeroes[currentHero], Level = 1 };
        championName.Text = CardLooks.NameOf(card.CardId);
        var color = CardLooks.ColorOf(card.Rarity);
        (rarityText.Text, rarityText.Color) = (CardLooks.NameOf(card.Rarity), color);
        // Each part keeps its own transparency and takes over only the hue.
        foreach (var graphic in tinted) graphic.Color = color.WithAlpha(graphic.Color.A);
        heroCard.SetData(card);
        heroCard.ShowActionPoints = true;

        List<Card> abilities = [];
        CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, card.TargetId, abilities, 1);
        // The slots set the limit: with four slots and two abilities the last two are hidden, and
        // abilities beyond the slots are left out. Each card needs a name at the same index.
        for (var i = 0; i < abilityCards.Length; i++)
        {
            abilityCards[i].SceneObject.SetActive(i < abilities.Count);
            abilityNames[i].Text = i < abilities.Count ? CardLooks.NameOf(abilities[i].CardId) : "";
            if (i >= abilities.Count) continue;
            abilityCards[i].SetData(abilities[i]);
            abilityCards[i].ShowActionPoints = true;
        }

        var model = Models.At(Tables.Characters[card.TargetId].Look, 1);
        // A model that isn't there yet is hidden, so that the previous hero doesn't stand beside
        // the new name.
        if (Templates.Exists(model)) ShowChampion();
        else champion.SceneObject.SetActive(false);
        var shown = currentHero;
        OnDemandAssetLoadOp.Instance?.Load3DUI(card, () =>
        {
            // The player may have moved on while the model was loading. If hero 0 finishes loading
            // when currentHero is 1, its model is ignored.
            if (shown == currentHero && !champion.SceneObject.ActiveSelf) ShowChampion();
        });
        animator.Play(Enter);
        vfx.Play();
        AudioManager.Instance?.PlayUIAudio(fanfare);

        void ShowChampion()
        {
            champion.RenderTemplate = Templates.Find(model);
            champion.SceneObject.SetActive(true);
        }
    }
}
