/*
 * Shows the gift of one day in the week of login gifts. SetData chooses the picture and the text
 * by the kind of reward, and the look by where the day stands to today. Collect later changes
 * today's item to the collected look without new data. The press on its button is handled by
 * DailyLoginBonusDialog.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The gift of one day: collected, ready to collect, or for a later day.</summary>
public sealed class DailyLoginBonusItem : Component
{
    /// <summary>
    /// How much larger than other pictures a vault is drawn.
    /// </summary>
    const float VaultSize = 1.5f;

    public required FluidText dayText, countText;
    public required FluidImage rewardIcon;
    public required CardPicture card;
    public required FluidButton collectButton;
    public required CanvasGroup present;
    public required SceneObject ready, claimed;

    /// <param name="when">Negative for days before today, 0 for today, positive for later days.</param>
    public void SetData(int day, Reward reward, int when)
    {
        var (texts, type) = (StringTableComponent.Instance!, reward.Type);
        dayText.Text = texts.LocalizeFormat("$TEXT_DAILYLOGIN_DAY", day);
        // The type of a card follows from its id, so a card with nothing but the id is enough to
        // ask.
        var isHero = type == RewardType.Card && new Card { CardId = reward.TypeId }.CardType == CardType.Hero;
        // The hero is tested before other cards, as he is a card too and would get a count instead
        // of his name. Currencies end in the last case: 1500 is shown as 1,500 where the culture
        // groups with commas.
        countText.Text = type == RewardType.UnlockedVault ? ""
            : type == RewardType.Avatar ? NameOfFace(reward.TypeId)
            : isHero ? CardLooks.NameOf(reward.TypeId)
            : type is RewardType.Card or RewardType.PlayBoost ? texts.LocalizeFormat("$TEXT_COUNT", reward.Count)
            : reward.Count.ToString("N0", StringTableComponent.CultureInfo);
        card.SceneObject.SetActive(type == RewardType.Card);
        rewardIcon.SceneObject.SetActive(type != RewardType.Card);
        // Cards have their own view. Rewards without a picture of their own get the back of a
        // card.
        if (type == RewardType.Card) card.Show(reward.TypeId);
        else rewardIcon.Sprite = RewardLooks.PictureOf(reward) ?? Sprites.Find("parts/card-back");
        // Set for other rewards too, so that an item which showed a vault returns to its normal
        // size.
        rewardIcon.Transform.LocalScale = new(type == RewardType.UnlockedVault ? VaultSize : 1);
        collectButton.Interactable = when == 0;
        ready.SetActive(when == 0);
        ShowClaimed(when < 0);
    }

    public void Collect()
    {
        ready.SetActive(false);
        ShowClaimed(true);
    }

    /// <summary>
    /// Empty for an avatar that the table doesn't have.
    /// </summary>
    static string NameOfFace(int avatarId) =>
        Tables.Avatars.Find(avatarId) is { } face
            ? StringTableComponent.Instance!.Localize(face.Name)
            : "";

    void ShowClaimed(bool isClaimed)
    {
        claimed.SetActive(isClaimed);
        // A collected gift is dimmed, and gets its full strength back when the item is filled
        // again.
        present.Alpha = isClaimed ? 0.4f : 1;
    }
}
