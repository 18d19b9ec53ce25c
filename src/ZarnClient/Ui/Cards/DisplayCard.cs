using Engine;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public interface ICardHolder
{
    bool HasCardData { get; }
    Card? Card { get; }
}

public enum DisplayCardImageMode
{
    Color,
    Greyscale,

    /// <summary>Dark above a line that rises as the points for the card come in.</summary>
    Fillable,
}

/// <summary>The face of a card: its picture and frame, and over them what it costs, its level, its name and how many there are.</summary>
public class DisplayCard : Component, ICardHolder, IPointerClick
{
    /// <summary>The part of the window over the picture that the card itself takes up, from below.</summary>
    const float Bottom = 8f / 320, Height = 280f / 320;

    public required CardPicture picture;
    public required SceneObject costBadge, levelBadge, countBadge, cardName;

    /// <summary>What lies over the picture while points are missing, and the line on its lower edge.</summary>
    public required RectTransform missing, risingLine;

    DisplayCardImageMode mode;
    bool greyOverride, isHarmless;
    float fill = 1;

    public Card? Card { get; private set; }
    public bool HasCardData => Card is not null;
    public BaseEvent OnClick { get; } = new();
    public string DisplayName { get; private set; } = "";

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

    /// <summary>The share of the card's price that is there.</summary>
    public float Fill
    {
        get => mode == DisplayCardImageMode.Fillable ? fill : 1;
        set
        {
            fill = Math.Clamp(value, 0, 1);
            var edge = Bottom + Height * fill;
            missing.AnchorMin = missing.AnchorMin with { Y = edge };
            (risingLine.AnchorMin, risingLine.AnchorMax) = (new(0, edge), new(1, edge));
        }
    }

    /// <summary>The card can't be paid yet.</summary>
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
        set => picture.Inner.Material = picture.Outer.Material = value ? Ui.Greyed : null;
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
            levelBadge.Part<FluidText>().Text = value ? $"{Card?.DisplayLevel ?? 0}" : "";
        }
    }

    public bool ShowCount
    {
        get => countBadge.ActiveSelf;
        set
        {
            countBadge.SetActive(value);
            countBadge.Part<FluidText>().Text = $"{Card?.Count ?? 0}";
        }
    }

    public bool ShowName { get => cardName.ActiveSelf; set => cardName.SetActive(value); }

    /// <summary>The sign of the harm that the card does, without a level on it.</summary>
    public void ShowTypeOnly()
    {
        levelBadge.SetActive(!isHarmless);
        levelBadge.Part<FluidText>().Text = "";
    }

    public void OnPointerClick(PointerEvent pointer) => OnClick.SendMessage();

    public virtual void SetData(Card? card)
    {
        Card = card;
        picture.SceneObject.Find("card")!.SetActive(card is not null);
        ActionPointCost = card is null ? 0 : CardUtilities.GetCombatCost(card);
        DisplayName = card is null ? "" : CardLooks.NameOf(card.CardId);
        cardName.Text.Text = DisplayName;
        if (card is null) return;
        picture.Show(card.CardId);
        var harm = HarmOf(card);
        isHarmless = harm == DamageType.None;
        levelBadge.Image.Sprite = Sprites.Find(isHarmless ? "parts/level" : $"icons/{harm.ToString().ToLowerInvariant()}");
        if (ShowLevel) ShowLevel = true;
        if (mode != DisplayCardImageMode.Fillable) mode = card.Level == 0 ? DisplayCardImageMode.Greyscale : DisplayCardImageMode.Color;
        ShowMode();
    }

    static DamageType HarmOf(Card card)
    {
        var (spells, abilities, heroes) = (SpellDataFacade.Instance, AbilitySimDataFacade.Instance, CharacterSimDataFacade.Instance);
        var ability = card.CardType switch
        {
            CardType.Hero when heroes.IndexFromID(card.TargetId) is >= 0 and var hero => heroes.GetBasicAbilityID(hero, true),
            CardType.Ability => card.TargetId,
            CardType.Spell => spells.GetBasicAbilityID(spells.IndexFromID(card.TargetId), true),
            _ => 0,
        };
        return abilities.GetIndexOfAbilityID(ability) is >= 0 and var row ? abilities.DamageType(row) : DamageType.None;
    }

    void ShowMode()
    {
        var grey = mode == DisplayCardImageMode.Greyscale;
        picture.Greyed = grey;
        costBadge.Image.Material = levelBadge.Image.Material = grey ? Ui.Greyed : null;
        var dark = mode == DisplayCardImageMode.Fillable && greyOverride;
        missing.SceneObject.SetActive(dark);
        risingLine.SceneObject.SetActive(dark);
    }
}

/// <summary>A place for a card.</summary>
public class DisplayCardContainer : Component, ICardHolder
{
    public required DisplayCard displayCard;

    public DisplayCard DisplayCard => displayCard;
    public virtual Card? Card => displayCard.Card;
    public virtual bool HasCardData => displayCard.HasCardData;

    public virtual void SetData(Card? card) => displayCard.SetData(card);

    /// <summary>Lies exactly over another rectangle. The face keeps the size it was drawn in and is scaled instead.</summary>
    public void Reposition(RectTransform over)
    {
        var rect = RectTransform;
        rect.AnchorMin = rect.AnchorMax = new(0.5f);
        (rect.Position, rect.Rotation, rect.LocalScale) = (over.Position, over.Rotation, over.LocalScale * (over.Size.X / rect.Size.X));
    }
}
