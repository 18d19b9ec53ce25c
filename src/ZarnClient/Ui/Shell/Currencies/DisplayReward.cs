/*
 * Shows one reward either as a specific card or as a generic picture, with an amount. Both SetData
 * overloads fill their own picture and end in Show, which toggles the two pictures, records the
 * count and chance and writes the texts; the TrySetData overloads translate reward records into
 * those calls. Apart from this, there is a row of stars read by index and a lookup of icon numbers
 * for texts.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A reward with its amount, and its chance if it isn't certain.</summary>
public sealed class DisplayReward : Component
{
    /// <summary>
    /// The order matters: the values index sprites, and the four rarities must stay first because
    /// they also index the card tints and are computed from a rarity number.
    /// </summary>
    public enum DisplayType
    {
        RandomCardRarity0, RandomCardRarity1, RandomCardRarity2, RandomCardRarity3, Crowns, Gold, RandomCards, Pep, Stone,
    }

    public required CardPicture displayCard;
    public required FluidImage rewardImage;
    public required FluidText countText;

    /// <summary>Only where amounts can stand above the picture.</summary>
    public FluidText? countTextAbove;

    /// <summary>The sign with the reward's chance.</summary>
    public SceneObject? percentChance;

    public FluidText? percentChanceText;

    /// <summary>One for each display type.</summary>
    public required Sprite?[] sprites;

    [Offered]
    public int Count { get; private set; }

    [Offered]
    public int PercentChance { get; private set; } = 100;

    public void SetData(DisplayType type, int count, bool countBelow = true)
    {
        rewardImage.Sprite = sprites[(int)type];
        rewardImage.Color = type <= DisplayType.RandomCardRarity3 ? CardPicture.Tints[(int)type] : Color.White;
        Show(type, isCard: false, count, countBelow, chance: 100);
    }

    public void SetData(int cardId, int count, int chance, bool countBelow = true)
    {
        displayCard.Show(cardId);
        // The type is only a filler here: the generic picture is hidden, and a rarity makes the
        // amount use the count format instead of the money format.
        Show(DisplayType.RandomCardRarity0, isCard: true, count, countBelow, chance);
    }

    /// <returns>False for kinds of rewards that have no picture.</returns>
    public bool TrySetData(PredeterminedReward reward)
    {
        // Only cards pass on their chance; gold and crowns are shown as certain whatever the
        // record says.
        if (reward.Type == RewardType.Card) SetData(reward.TypeId, reward.Count, reward.PercentChance);
        else if (reward.Type == RewardType.Gold) SetData(DisplayType.Gold, reward.Count);
        else if (reward.Type == RewardType.Crowns) SetData(DisplayType.Crowns, reward.Count);
        else return false;
        return true;
    }

    public bool TrySetData(RandomCardReward reward)
    {
        // Rarity 1 becomes RandomCardRarity0 and rarity 4 becomes RandomCardRarity3; a 5 would
        // land on Crowns.
        SetData((DisplayType)((int)reward.Rarity - 1), reward.Count);
        return true;
    }

    void Show(DisplayType type, bool isCard, int count, bool countBelow, int chance)
    {
        (Count, PercentChance) = (count, chance);
        displayCard.SceneObject.SetActive(isCard);
        rewardImage.SceneObject.SetActive(!isCard);

        var texts = StringTableComponent.Instance;
        percentChance?.SetActive(chance != 100);
        if (percentChanceText is not null) percentChanceText.Text = texts?.LocalizeFormat("$TEXT_TRIAL_REWARD_PERCENTAGE", chance) ?? "";

        // With countBelow false, the amount is shown only if countTextAbove is set.
        countText.SceneObject.SetActive(countBelow);
        countTextAbove?.SceneObject.SetActive(!countBelow);
        var isMoney = type is DisplayType.Crowns or DisplayType.Gold or DisplayType.Pep or DisplayType.Stone;
        (countBelow ? countText : countTextAbove)?.Text = isMoney
            ? count.ToString("N0", StringTableComponent.CultureInfo)
            : texts?.LocalizeFormat("$TEXT_COUNT", count) ?? "";
    }
}

/// <summary>A row of stars. Other classes decide which of them are lit.</summary>
[Offered]
public sealed class StarDisplayObject : Component
{
    public required FluidImage[] stars;

    public int StarCount => stars.Length;
    public FluidImage this[int index] => stars[index];
}

/// <summary>The numbers of the reward icons in texts.</summary>
public static class SpriteAtlasHelper
{
    /// <summary>
    /// An unsupported type, crystals for example, logs an error and yields 0 rather than throwing.
    /// </summary>
    public static int GetInlineIconSpriteId(RewardType type)
    {
        switch (type)
        {
            case RewardType.Crowns: return 10;
            case RewardType.Gold: return 20;
            case RewardType.Stone: return 31;
            case RewardType.PEP: return 32;
            default:
                Log.Error($"Failed to get sprite id, invalid reward type: {type}");
                return 0;
        }
    }
}
