using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows what a battle has brought, in one or two rows. A vault comes first.</summary>
public sealed class RewardsContainer : Component
{
    const float Apart = 218, Below = 200, SizeInTwoRows = 0.7f;
    const int MostInOneRow = 4;

    /// <summary>A tile with a picture or card and an amount.</summary>
    public required SceneObject tileTemplate;

    public required ClipData rewardClip;

    readonly List<SceneObject> tiles = [];

    /// <param name="summary">What else changed by the battle; it stands before the rewards.</param>
    public void DisplayRewards(IReadOnlyCollection<Reward> rewards, IReadOnlyList<CombatSummaryItem> summary)
    {
        Clear();
        Reward[] shown = [.. rewards.GroupBy(reward => (reward.Type, reward.TypeId), (kind, all) =>
                new Reward { Type = kind.Type, TypeId = kind.TypeId, Count = all.Sum(one => one.Count) })
            .Where(IsShown).OrderByDescending(RewardLooks.IsVault)];
        if (shown is [var first, ..] && RewardLooks.IsVault(first)) AudioManager.Instance?.PlayUIAudio(rewardClip);
        LayOut(summary.Count + shown.Length);
        for (var i = 0; i < tiles.Count; i++)
        {
            var tile = tiles[i].Get<RewardTile>()!;
            if (i < summary.Count) tile.Show(summary[i]);
            else tile.Show(shown[i - summary.Count], NoteOf(shown[i - summary.Count]));
        }
    }

    /// <summary>The tile of a part of the summary.</summary>
    public RectTransform PlaceOf(int summaryItem) => tiles[summaryItem].RectTransform;

    public void Clear()
    {
        foreach (var tile in tiles) Scene.Destroy(tile);
        tiles.Clear();
    }

    void LayOut(int count)
    {
        var rows = count > MostInOneRow ? 2 : 1;
        var inRow = (count + rows - 1) / rows;
        var size = Math.Min(rows == 1 ? 1 : SizeInTwoRows, RectTransform.Size.X / Apart / Math.Max(1, inRow));
        for (var i = 0; i < count; i++)
        {
            var (row, column) = (i / inRow, i % inRow);
            var last = Math.Min(inRow, count - row * inRow) - 1;
            var tile = Templates.Copy(tileTemplate, Transform);
            tile.RectTransform.AnchoredPosition += new Vector2((column - last / 2f) * Apart, ((rows - 1) / 2f - row) * Below) * size;
            tile.Transform.LocalScale = new(size);
            tiles.Add(tile);
        }
    }

    /// <summary>
    /// Currencies that the player hasn't unlocked are hidden. Rewards of 0 are shown only if there is a note that explains them.
    /// </summary>
    static bool IsShown(Reward reward)
    {
        var player = LocalPlayer.LocalProfile;
        return reward.Type switch
        {
            RewardType.PEP when !player.PEPUnlocked => false,
            RewardType.Crystals when !player.CrystalsUnlocked => false,
            _ => reward.Count != 0 || NoteOf(reward).Length > 0,
        };
    }

    static string NoteOf(Reward reward)
    {
        var (player, currency) = (LocalPlayer.LocalProfile, (CurrencyType)reward.Type);
        if (!CoreUtilities.RaidableCurrencies.Contains(currency)) return "";
        if (CombatMetadataComponent.Instance is { IsCampaign: false, KingdomBattleInfo: null } && CoreUtilities.HasDailyLimit(player)
            && player.DailyAccumulators is { } today)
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
        if (Tables.Titles.Find(LocalPlayer.LocalProfile.SeasonTourBracket.Title) is not { } title) return "";
        var boost = metadata.IsCampaign ? title.TrialsBoost : battle is not null ? title.KingdomsBoost : title.RaidsBoost;
        return boost > 0
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_TOUR_REWARD_PERCENT", boost, title.InLineSpriteId)
            : "";
    }
}

/// <summary>A figure that a battle changed, and what a press on it explains.</summary>
/// <param name="Words">In the place of the figure.</param>
public sealed record CombatSummaryItem(string Icon, int Count, string Explanation, string? Words = null);

public sealed class RewardTile : Component
{
    const float CountSeconds = 0.6f, VaultSize = 1.4f;

    public required FluidImage image;
    public required CardPicture card;
    public required FluidText count;

    /// <summary>Explains why the player didn't get more.</summary>
    public required FluidText note;

    public required FluidButton button;

    /// <summary>There is only one vault, so it has its name where others have their amount.</summary>
    string? words;

    int amount;
    float counted;

    public void Show(CombatSummaryItem item)
    {
        Show(new Reward { Count = item.Count }, Sprites.Find("icons/" + item.Icon), "");
        words = item.Words;
        button.Interactable = true;
        button.Clicked.Add(() => GameMenu.Instance?.ToolTip(RectTransform.Position, item.Explanation));
    }

    public void Show(Reward reward, string why)
    {
        Show(reward, RewardLooks.PictureOf(reward), why);
        if (!RewardLooks.IsVault(reward)) return;
        image.Transform.LocalScale = new(VaultSize);
        words = RewardLooks.NameOf(reward);
    }

    /// <param name="picture">Null for a card.</param>
    void Show(Reward reward, Sprite? picture, string why)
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
        count.Text = words ?? string.Format(StringTableComponent.CultureInfo, "{0:+#,0;-#,0;0}", (int)(amount * counted));
    }
}
