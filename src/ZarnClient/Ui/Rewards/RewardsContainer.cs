using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the rewards of a battle side by side, with a vault behind them.</summary>
public sealed class RewardsContainer : Component
{
    const float Apart = 218, MostAtFullSize = 3;

    /// <summary>A tile with a picture or card and an amount.</summary>
    public required SceneObject tileTemplate;

    public required FluidImage vault;
    public required FluidText vaultName;
    public required ClipData rewardClip;

    readonly List<SceneObject> tiles = [];

    /// <param name="summary">What else changed by the battle; it stands before the rewards.</param>
    /// <param name="ofBattle">Whether to tell the player that he has reached a daily limit or that his storage is full.</param>
    public void DisplayRewards(IReadOnlyCollection<Reward> rewards, IReadOnlyList<CombatSummaryItem>? summary = null, bool ofBattle = true)
    {
        Clear();
        summary ??= [];
        var won = rewards.FirstOrDefault(RewardLooks.IsVault);
        vault.SceneObject.SetActive(won is not null);
        if (won is not null)
        {
            (vault.Sprite, vaultName.Text) = (RewardLooks.VaultOf(won.TypeId), $"$VAULT_NAME_{won.TypeId}");
            AudioManager.Instance?.PlayUIAudio(rewardClip);
        }

        Reward[] shown = [.. rewards.Where(reward => !RewardLooks.IsVault(reward))
            .GroupBy(reward => (reward.Type, reward.TypeId), (kind, all) =>
                new Reward { Type = kind.Type, TypeId = kind.TypeId, Count = all.Sum(one => one.Count) })
            .Where(reward => IsShown(reward, ofBattle))];
        var count = summary.Count + shown.Length;
        var size = Math.Min(1, MostAtFullSize / Math.Max(1, count));
        for (var i = 0; i < count; i++)
        {
            var tile = Templates.Copy(tileTemplate, Transform);
            tile.RectTransform.AnchoredPosition += new System.Numerics.Vector2((i - (count - 1) / 2f) * Apart * size, 0);
            tile.Transform.LocalScale = new(size);
            tiles.Add(tile);
            if (i < summary.Count) tile.Get<RewardTile>()!.Show(summary[i]);
            else if (shown[i - summary.Count] is var reward)
                tile.Get<RewardTile>()!.Show(reward, RewardLooks.PictureOf(reward), ofBattle ? NoteOf(reward) : "");
        }
    }

    /// <summary>The tile of a part of the summary.</summary>
    public RectTransform PlaceOf(int summaryItem) => tiles[summaryItem].RectTransform;

    public void Clear()
    {
        foreach (var tile in tiles) Scene.Destroy(tile);
        tiles.Clear();
        vault.SceneObject.SetActive(false);
    }

    /// <summary>
    /// Currencies that the player hasn't unlocked are hidden. Rewards of 0 are shown only if there is a note that explains them.
    /// </summary>
    static bool IsShown(Reward reward, bool ofBattle)
    {
        var player = LocalPlayer.LocalProfile;
        return reward.Type switch
        {
            RewardType.PEP when !player.PEPUnlocked => false,
            RewardType.Crystals when !player.CrystalsUnlocked => false,
            _ => reward.Count != 0 || ofBattle && NoteOf(reward).Length > 0,
        };
    }

    static string NoteOf(Reward reward)
    {
        var (player, currency) = (LocalPlayer.LocalProfile, (CurrencyType)reward.Type);
        if (!CoreUtilities.RaidableCurrencies.Contains(currency)) return "";
        if (CombatMetadataComponent.Instance is { IsCampaign: false } && player.DailyAccumulators is { } today)
        {
            var row = Tables.PlayerLevels[player.Level];
            var (won, most) = currency switch
            {
                CurrencyType.Gold => (today.RaidGold, row.MaxBattleGoldPerDay),
                CurrencyType.Crystals => (today.RaidCrystals, row.MaxBattleCrystalsPerDay),
                CurrencyType.PEP => (today.RaidPEP, row.MaxBattlePEPPerDay),
                _ => (0, int.MaxValue),
            };
            if (won >= most) return "$DAILYLIMIT_RESULT";
        }
        return reward.Count != 0 ? TourBonusOf(currency)
            : CoreUtilities.GetFreeCapacity(player, currency) == 0 ? "$HARVESTER_FULL"
            : "";
    }

    /// <summary>How much more gold the player's title in the weekly tour has brought.</summary>
    static string TourBonusOf(CurrencyType currency)
    {
        var battle = KingdomBattleInfo.Current;
        if (currency != CurrencyType.Gold
            || CombatMetadataComponent.Instance is not { } metadata
            || battle?.AttackType is KingdomBattleInfo.KingdomAttackType.Camp or KingdomBattleInfo.KingdomAttackType.CrystalCave)
        {
            return "";
        }
        var titles = WeeklyTourDataFacade.Instance;
        var row = titles.GetIndex(LocalPlayer.LocalProfile.SeasonTourBracket.Title);
        if (row < 0) return "";
        var boost = metadata.IsCampaign ? titles.GetTrialsBoost(row)
            : battle is not null ? titles.GetKingdomsBoost(row)
            : titles.GetRaidsBoost(row);
        return boost > 0
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_TOUR_REWARD_PERCENT", boost, titles.GetInLineSpriteId(row))
            : "";
    }
}

/// <summary>A figure that a battle changed, and what a press on it explains.</summary>
public sealed record CombatSummaryItem(string Icon, int Count, string Explanation);

public sealed class RewardTile : Component
{
    const float CountSeconds = 0.6f;

    public required FluidImage image;
    public required CardPicture card;
    public required FluidText count;

    /// <summary>Explains why the player didn't get more.</summary>
    public required FluidText note;

    public required FluidButton button;

    int amount;
    float counted;

    public void Show(CombatSummaryItem item)
    {
        Show(new Reward { Count = item.Count }, Sprites.Find("icons/" + item.Icon), "");
        button.Interactable = true;
        button.Clicked.Add(() => GameMenu.Instance?.ToolTip(RectTransform.Position, item.Explanation));
    }

    /// <param name="picture">Null for a card.</param>
    public void Show(Reward reward, Sprite? picture, string why)
    {
        note.Text = why;
        image.SceneObject.SetActive(picture is not null);
        card.SceneObject.SetActive(picture is null);
        if (picture is not null) image.Sprite = picture;
        else card.Show(reward.TypeId);
        (amount, counted) = (reward.Count, 0);
    }

    protected override void OnUpdate()
    {
        counted = Math.Min(1, counted + GameTime.RealDelta / CountSeconds);
        count.Text = string.Format(StringTableComponent.CultureInfo, "{0:+#,0;-#,0;0}", (int)(amount * counted));
    }
}
