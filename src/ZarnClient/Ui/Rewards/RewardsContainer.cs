using Engine;
using Engine.Graphics;
using TolmCommon.Client;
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

    readonly List<SceneObject> tiles = [];

    /// <param name="ofBattle">Whether to tell the player that he has reached a daily limit or that his storage is full.</param>
    public void DisplayRewards(IReadOnlyCollection<Reward> rewards, bool ofBattle = true)
    {
        Clear();
        var won = rewards.FirstOrDefault(RewardLooks.IsVault);
        vault.SceneObject.SetActive(won is not null);
        if (won is not null) vault.Sprite = RewardLooks.VaultOf(won.TypeId);

        Reward[] shown = [.. rewards.Where(reward =>
                RewardLooks.IconOf((RewardType)reward.Type) is not null || reward.Type == (int)RewardType.Card)
            .GroupBy(reward => (reward.Type, reward.TypeId), (kind, all) =>
                new Reward { Type = kind.Type, TypeId = kind.TypeId, Count = all.Sum(one => one.Count) })
            .Where(reward => IsShown(reward, ofBattle))];
        var size = Math.Min(1, MostAtFullSize / Math.Max(1, shown.Length));
        for (var i = 0; i < shown.Length; i++)
        {
            var tile = Templates.Copy(tileTemplate, Transform);
            tile.RectTransform.AnchoredPosition += new System.Numerics.Vector2((i - (shown.Length - 1) / 2f) * Apart * size, 0);
            tile.Transform.LocalScale = new(size);
            tile.Get<RewardTile>()!.Show(shown[i], RewardLooks.IconOf((RewardType)shown[i].Type), ofBattle ? NoteOf(shown[i]) : "");
            tiles.Add(tile);
        }
    }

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
        return (RewardType)reward.Type switch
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
            var levels = PlayerLevelProgressionDataFacade.Instance;
            var row = levels.GetIndex(player.Level, nameof(RewardsContainer));
            var (won, most) = currency switch
            {
                CurrencyType.Gold => (today.RaidGold, levels.GetMaxBattleGoldPerDay(row)),
                CurrencyType.Crystals => (today.RaidCrystals, levels.GetMaxBattleCrystalsPerDay(row)),
                CurrencyType.PEP => (today.RaidPEP, levels.GetMaxBattlePEPPerDay(row)),
                _ => (0, int.MaxValue),
            };
            if (won >= most) return "$DAILYLIMIT_RESULT";
        }
        return reward.Count == 0 && CoreUtilities.GetFreeCapacity(player, currency) == 0 ? "$HARVESTER_FULL" : "";
    }
}

public sealed class RewardTile : Component
{
    const float CountSeconds = 0.6f;

    public required FluidImage image;
    public required CardPicture card;
    public required FluidText count;

    /// <summary>Explains why the player didn't get more.</summary>
    public required FluidText note;

    int amount;
    float counted;

    public void Show(Reward reward, string? icon, string why)
    {
        note.Text = why;
        image.SceneObject.SetActive(icon is not null);
        card.SceneObject.SetActive(icon is null);
        if (icon is not null) image.Sprite = Sprites.Find("icons/" + icon);
        else card.Show(reward.TypeId);
        (amount, counted) = (reward.Count, 0);
    }

    protected override void OnUpdate()
    {
        counted = Math.Min(1, counted + GameTime.RealDelta / CountSeconds);
        count.Text = string.Format(StringTableComponent.CultureInfo, "{0:+#,0;-#,0;0}", (int)(amount * counted));
    }
}
