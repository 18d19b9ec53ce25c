using Engine;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public enum DisplayCardImageMode
{
    Color,
    Greyscale,

    /// <summary>The part above a line is dark. The line rises with the player's points until he can pay for the card.</summary>
    Fillable,
}

/// <summary>
/// Draws a card: its picture and frame, its cost, level and name, a lock if the player can't have it yet, and the copies for the next
/// level.
/// </summary>
public class DisplayCard : Component, ICardHolder, IPointerClick
{
    /// <summary>The part of the picture's window that the card covers. The values are shares of the window's height.</summary>
    const float Bottom = 8f / 320, Height = 280f / 320;

    // set by templates
    public CardPicture picture = null!;
    public SceneObject costBadge = null!, levelBadge = null!, cardName = null!;
    public FluidImage lockSign = null!;
    public CopiesBar copies = null!;

    /// <summary>The dark cover over the picture while the player has too few points, and the line at its lower edge.</summary>
    public RectTransform? missing, risingLine;

    public bool enableClickSfx = true;

    DisplayCardImageMode mode;
    bool greyOverride, isHarmless;
    float fill = 1;

    public Card? Card { get; private set; }
    public bool HasCardData => Card is not null;
    public BaseEvent OnClick { get; } = new();
    public string DisplayName { get; private set; } = "";
    public int DisplayLevel => Card?.DisplayLevel ?? 0;

    /// <summary>In hundredths of a point.</summary>
    public int ActionPointCost { get; private set; }

    public DisplayCardImageMode DisplayCardImageMode
    {
        get => mode;
        set
        {
            if (mode == value) return;
            mode = value;
            ShowMode();
        }
    }

    /// <summary>The share of the card's cost that the player has.</summary>
    public float Fill
    {
        get => mode == DisplayCardImageMode.Fillable ? fill : 1;
        set
        {
            fill = Math.Clamp(value, 0, 1);
            if (missing is null || risingLine is null) return;
            var edge = Bottom + Height * fill;
            missing.AnchorMin = missing.AnchorMin with { Y = edge };
            (risingLine.AnchorMin, risingLine.AnchorMax) = (new(0, edge), new(1, edge));
        }
    }

    /// <summary>Whether the player has too few points for the card.</summary>
    public bool GreyOverride
    {
        get => mode == DisplayCardImageMode.Fillable && greyOverride;
        set
        {
            if (greyOverride == value) return;
            greyOverride = value;
            ShowMode();
        }
    }

    public bool FrameGreyscale
    {
        get => picture.Inner.Material is not null;
        set => picture.Inner.Material = picture.Outer.Material = value ? Ui.Asleep : null;
    }

    public bool ShowActionPoints
    {
        get => costBadge.ActiveSelf;
        set
        {
            costBadge.SetActive(value && ActionPointCost > 0);
            costBadge.Part<FluidText>().Text = $"{ActionPointCost / 100}";
        }
    }

    public bool ShowLevel
    {
        get => levelBadge.ActiveSelf;
        set
        {
            levelBadge.SetActive(value);
            levelBadge.Part<FluidText>().Text = value ? $"{DisplayLevel}" : "";
        }
    }

    /// <summary>Whether the bar of copies has a text.</summary>
    public bool ShowCount { get => copies.text.SceneObject.ActiveSelf; set => copies.text.SceneObject.SetActive(value); }

    /// <summary>Whether cards that the player has show the bar of copies.</summary>
    public bool ShowUpgradeOption
    {
        get;
        set
        {
            field = value;
            ShowCopies();
        }
    }

    public bool ShowName { get => cardName.ActiveSelf; set => cardName.SetActive(value); }
    public bool ShowLockImage { get => lockSign.SceneObject.ActiveSelf; set => lockSign.SceneObject.SetActive(value); }
    public bool RaycastTarget { get => picture.Inner.CatchesTouches; set => picture.Inner.CatchesTouches = value; }

    /// <summary>Shows the badge for the card's type of damage, but no level on it.</summary>
    public void ShowTypeOnly()
    {
        levelBadge.SetActive(!isHarmless);
        levelBadge.Part<FluidText>().Text = "";
    }

    /// <summary>For cards that need no copies for an upgrade.</summary>
    public void SetNonCountUpgradeStatus(bool isVisible, bool canAfford)
    {
        if (isVisible) copies.ShowReady(canAfford);
        else ShowUpgradeOption = false;
        ShowCount = isVisible;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        OnClick.SendMessage();
        if (enableClickSfx) AudioManager.Instance?.PlayUIAudio(UIAudioClipID.ButtonClick4);
    }

    public virtual void SetData(Card? card)
    {
        Card = card;
        picture.SceneObject.Find("card")!.SetActive(card is not null);
        ActionPointCost = card is null ? 0 : CardUtilities.GetCombatCost(card);
        DisplayName = card is null ? "" : CardLooks.NameOf(card.CardId);
        cardName.Text.Text = DisplayName;
        if (card is null) return;
        picture.Show(card.CardId);
        var harm = Utility.GetDamageType(card);
        isHarmless = harm == DamageType.None;
        levelBadge.Image.Sprite = CardLooks.SignOf(harm);
        if (ShowLevel) ShowLevel = true;
        ShowLockImage = card.Level == 0 && LocalPlayer.Instance?.Profile is { } player && player.LeagueLevel < CardLooks.LeagueOf(card);
        if (mode != DisplayCardImageMode.Fillable) mode = card.Level == 0 ? DisplayCardImageMode.Greyscale : DisplayCardImageMode.Color;
        ShowMode();
        if (card.CardType == CardType.Ability) ShowUpgradeOption = false;
        else ShowCopies();
    }

    void ShowCopies()
    {
        copies.SceneObject.SetActive(false);
        if (!ShowUpgradeOption || Card is not { Level: > 0 } card) return;
        if (card.NextLevel is { } next)
            copies.Show(card.Count, next.Copies, LocalPlayer.LocalProfile.Gold >= next.Gold);
        else copies.ShowGrown();
    }

    void ShowMode()
    {
        var grey = mode == DisplayCardImageMode.Greyscale;
        picture.Greyed = grey;
        costBadge.Image.Material = levelBadge.Image.Material = grey ? Ui.Asleep : null;
        var dark = mode == DisplayCardImageMode.Fillable && greyOverride;
        missing?.SceneObject.SetActive(dark);
        risingLine?.SceneObject.SetActive(dark);
    }
}
