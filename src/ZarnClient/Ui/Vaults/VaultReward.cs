using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>
/// What the screen says about a reward whose card is shown in the world. When all are out, it shows the reward itself among the others.
/// </summary>
public sealed class VaultReward : Component
{
    /// <summary>The animator has a state for each of these.</summary>
    public enum AnimationState { Reveal, Dismiss, Present, Shake, Juiced, Unjuiced }

    /// <summary>The slower animation for epic and legendary cards, instead of <see cref="AnimationState.Reveal"/>.</summary>
    public const string SlowReveal = "SlowReveal";

    const float InSightFrom = 0.5f;

    static readonly Color BoostColor = "#C58BFF";

    public required CardPicture card;

    /// <summary>The picture of a reward that isn't a card.</summary>
    public required FluidImage thing;

    public required FluidText nameText, rarityText, countText, countBelow, juicedCountText;
    public required SceneObject newIndicator, topScoreBonusText;

    /// <summary>Beside the reward while it is alone, and below it when it lies among the others.</summary>
    public required WonCopies wonCopies, copiesBelow;

    public required FluidImage glow;
    public required ParticleSystem sparks;
    public required Animator animator;
    public required ClipData[] cardClipData;
    public required ClipData moneyClipData, juicedClipData;

    readonly Vector3Tween offsetTweener = new();
    WorldVaultReward? worldVaultReward;
    CardRow? wonCard;
    int soundCardIndex;

    public Reward Reward { get; private set; } = null!;

    /// <summary>The number of additional cards that the player has bought.</summary>
    public int JuicedCount { get; set; }

    /// <summary>Whether the service has already given the vault's content to the player.</summary>
    public bool IsInProfile { get; set; }

    public bool IsCard => Reward.Type is RewardType.Card or RewardType.PlayBoost;

    public AnimationState State
    {
        get;
        set
        {
            field = value;
            animator.Play(StateName);
            if (value == AnimationState.Present && wonCard is not null) copiesBelow.Show(wonCard, Reward.Count, isOwned: IsInProfile);
            if (value == AnimationState.Reveal) worldVaultReward?.Reveal(IsPrecious ? WorldVaultReward.HeldBack : 0);
            else if (value == AnimationState.Dismiss) worldVaultReward?.Dismiss();
        }
    }

    /// <summary>Setting it to true skips the animation.</summary>
    public bool AnimationFinished
    {
        get => animator.IsIn(StateName) && animator.NormalizedTime >= 1;
        set
        {
            animator.Play(StateName, 0, value ? 1 : 0);
            if (value) worldVaultReward?.Finish();
        }
    }

    /// <summary>Whether the reward can be recognised, although it may still be moving.</summary>
    public bool IsInSight => animator.IsIn(StateName) && animator.NormalizedTime >= InSightFrom;

    string StateName => State == AnimationState.Reveal && IsPrecious ? SlowReveal : State.ToString();
    bool IsPrecious { get; set; }

    /// <param name="soundIndex">Selects the sound. Each card has the next one, and after the last the first follows again.</param>
    public void SetData(Reward reward, WorldVaultReward? inWorld, Vault vault, int soundIndex)
    {
        worldVaultReward = inWorld;
        (Reward, JuicedCount, IsInProfile, soundCardIndex) = (reward, 0, false, soundIndex % cardClipData.Length);
        offsetTweener.Stop();
        RectTransform.AnchoredPosition = new(0, VaultRewardsScreen.RevealHeight);
        Transform.LocalScale = Vector3.One;
        Transform.LocalEulerAngles = default;
        var isCard = reward.Type == RewardType.Card;
        wonCard = isCard ? Tables.Cards.Find(reward.TypeId) : null;
        var rarity = wonCard?.Rarity ?? CardRarity.Common;
        IsPrecious = rarity >= CardRarity.Epic;
        card.SceneObject.SetActive(isCard);
        thing.Transform.Parent!.SceneObject.SetActive(!isCard);
        card.Show(reward.TypeId);
        glow.Color = isCard ? CardLooks.ColorOf(rarity) : "#FFB454";
        (rarityText.Text, rarityText.Color) = (isCard ? CardLooks.NameOf(rarity) : "", CardLooks.ColorOf(rarity));
        (thing.Sprite, nameText.Text) = isCard ? (null, CardLooks.NameOf(reward.TypeId)) : LookOf(reward);
        countText.Text = countBelow.Text = reward.Type == RewardType.Gold
            ? reward.Count.ToString("N0", StringTableComponent.CultureInfo)
            : Times(reward.Type == RewardType.PlayBoost ? 1 : reward.Count);
        if (reward.Type == RewardType.PlayBoost) (rarityText.Text, rarityText.Color) = ("$PLAYBOOST_BOOST", BoostColor);
        juicedCountText.Text = "";
        newIndicator.SetActive(isCard && LocalPlayer.LocalProfile.GetPlayerCard(reward.TypeId) is not { Level: > 0 });
        wonCopies.SceneObject.SetActive(wonCard is not null);
        copiesBelow.SceneObject.SetActive(wonCard is not null);
        if (wonCard is not null) wonCopies.SetUpgradeProgress(wonCard, reward.Count);
        topScoreBonusText.SetActive(isCard && IsTopScoreBonus(reward, vault));
        State = AnimationState.Reveal;
    }

    /// <summary>Moves the reward from the middle of the screen to its place among the others.</summary>
    public void SetOffset(Vector2 offset, float scale, float seconds) =>
        offsetTweener.Start(new(RectTransform.AnchoredPosition, Transform.LocalScale.X), new(offset, scale), seconds, Easings.CubicOut);

    /// <summary>Called by the animation when the card's front becomes visible.</summary>
    public void PlayRevealClip()
    {
        sparks.Play();
        if (wonCopies.SceneObject.ActiveSelf) wonCopies.StartTimedFill();
        AudioManager.Instance?.PlayUIAudio(Reward.Type == RewardType.Gold ? moneyClipData : cardClipData[soundCardIndex]);
    }

    /// <summary>Called by the animation for additional cards.</summary>
    public void UpdateBaseCountWithJuicingCount()
    {
        countBelow.Text = Times(Reward.Count + JuicedCount);
        if (wonCard is not null) copiesBelow.Show(wonCard, 0, isOwned: true);
        juicedCountText.Text = $"+{JuicedCount}";
        sparks.Play();
        AudioManager.Instance?.PlayUIAudio(juicedClipData);
    }

    /// <summary>The picture of a reward that isn't a card.</summary>
    public static Sprite? PictureOf(Reward reward) => LookOf(reward).Picture;

    protected override void OnUpdate()
    {
        if (!offsetTweener.IsRunning) return;
        offsetTweener.Advance(GameTime.RealDelta);
        var at = offsetTweener.Value;
        (RectTransform.AnchoredPosition, Transform.LocalScale) = (new(at.X, at.Y), new(at.Z));
    }

    static string Times(int count) => StringTableComponent.Instance!.LocalizeFormat("$TEXT_COUNT", count);

    static (Sprite? Picture, string Name) LookOf(Reward reward) => reward.Type switch
    {
        RewardType.PlayBoost when Tables.Boosts.Find(reward.TypeId) is { } boost => (RewardLooks.PictureOf(reward), boost.Name),
        RewardType.Avatar when Tables.Avatars.Find(reward.TypeId) is { } avatar => (CardLooks.Avatar(avatar.Texture), avatar.Name),
        var type when RewardLooks.NameOf(type) is { } name => (RewardLooks.PictureOf(reward), name),
        _ => Unexpected(reward),
    };

    static (Sprite? Picture, string Name) Unexpected(Reward reward)
    {
        Log.Error($"Should not receive {reward.Type} reward from vault");
        return (null, "");
    }

    /// <summary>Whether the card is one that only the best ranks of a season get.</summary>
    static bool IsTopScoreBonus(Reward reward, Vault vault)
    {
        if (vault.Type != VaultType.League
            || vault.AdditionalData is not { } won
            || SeasonDataComponent.Instance?.GetSeasonFromId(won.SeasonId) is not { } season)
        {
            return false;
        }
        var prize = season.PrizeData.Find(group => group.Title == won.Title && group.LowRank <= won.Rank && won.Rank <= group.HighRank);
        return prize?.UniqueCards?.Exists(card => card.CardId == reward.TypeId) == true;
    }
}
