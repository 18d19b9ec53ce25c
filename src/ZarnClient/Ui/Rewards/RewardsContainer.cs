using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>What a battle has brought: a vault stands behind, everything else lies side by side.</summary>
public sealed class RewardsContainer : Component
{
    const float Apart = 218, MostAtFullSize = 3;

    /// <summary>A small board with a picture, a card and an amount.</summary>
    public required SceneObject tileTemplate;

    public required FluidImage vault;

    readonly List<SceneObject> tiles = [];

    public void DisplayRewards(IReadOnlyCollection<Reward> rewards)
    {
        Clear();
        var won = rewards.FirstOrDefault(RewardLooks.IsVault);
        vault.SceneObject.SetActive(won is not null);
        if (won is not null) vault.Sprite = RewardLooks.VaultOf(won.TypeId);

        Reward[] shown = [.. rewards.Where(reward => RewardLooks.IconOf((RewardType)reward.Type) is not null || reward.Type == (int)RewardType.Card)
            .GroupBy(reward => (reward.Type, reward.TypeId), (kind, all) => new Reward { Type = kind.Type, TypeId = kind.TypeId, Count = all.Sum(one => one.Count) })];
        var size = Math.Min(1, MostAtFullSize / shown.Length);
        for (var i = 0; i < shown.Length; i++)
        {
            var tile = Templates.Copy(tileTemplate, Transform);
            tile.RectTransform.AnchoredPosition += new System.Numerics.Vector2((i - (shown.Length - 1) / 2f) * Apart * size, 0);
            tile.Transform.LocalScale = new(size);
            tile.Get<RewardTile>()!.Show(shown[i], RewardLooks.IconOf((RewardType)shown[i].Type));
            tiles.Add(tile);
        }
    }

    public void Clear()
    {
        foreach (var tile in tiles) Scene.Destroy(tile);
        tiles.Clear();
        vault.SceneObject.SetActive(false);
    }
}

public sealed class RewardTile : Component
{
    const float CountSeconds = 0.6f;

    public required FluidImage image;
    public required CardPicture card;
    public required FluidText count;

    int amount;
    float counted;

    public void Show(Reward reward, string? icon)
    {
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
