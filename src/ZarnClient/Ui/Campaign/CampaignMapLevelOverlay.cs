using System.Numerics;
using Engine;
using Engine.Input;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Lies over a level's house on the map. Shows the stars or the lock, the vault that can be opened there, and the rewards of the day.
/// </summary>
public sealed class CampaignMapLevelOverlay : FluidButton
{
    public required FluidButton play;
    public required CampaignStars stars;
    public required SceneObject starsRoot, lockedOverlay;
    public required FluidImage vaultImage;

    /// <summary>What a victory brings today, with a sword or a shield beside it.</summary>
    public required DisplayReward dailyReward;

    public required SceneObject dailyRewardRoot, attackSign, defenseSign;
    public required CampaignRewardTooltip firstReward;

    long paysFrom;
    Vault? vault;
    CampaignUtilities.LevelOverview overview = null!;

    public WorldCampaignMapLevel Place { get; private set; } = null!;
    public CampaignLevel Level => overview.Level;
    public int StarCount => stars.Count;
    public bool IsLocked => overview.IsLocked;
    public bool HasVault => vault is not null;

    /// <summary>Where the house is seen on the plane of the map.</summary>
    public Vector2 MapPosition => Place.SceneObject.GetAbove<WorldCampaignMap>()!.ToPlane(Place.Transform.Position);

    /// <summary>Whether the player can win the level next.</summary>
    public bool IsNext => play.SceneObject.ActiveSelf;

    IEnumerable<Vault> WaitingVaults => LocalPlayer.LocalProfile.Vaults.Where(one =>
        one.Type == VaultType.Campaign && Tables.CampaignRewards.Find(one.ContextualData)?.ChapterId == Level.Chapter.Id);

    public void SetData(ChapterRow chapter, WorldCampaignMapLevel marker)
    {
        Place = marker;
        overview = CampaignUtilities.GetOverview(chapter.Find(marker.LevelId)!);
        stars.SetData(StarsOf(Level));
        RefreshRewardCTA();
        RefreshVaultData();
    }

    /// <summary>No level is next while a vault of the chapter waits.</summary>
    public void RefreshIsNext()
    {
        var isNext = !IsLocked && !overview.IsCompleted && !WaitingVaults.Any();
        Place.EnableNewLevelHighlight = isNext;
        play.SceneObject.SetActive(isNext);
    }

    /// <summary>The map is gone, and nothing may hold on to it.</summary>
    public void Leave() => Place = null!;

    public static int StarsOf(CampaignLevel level) =>
        LocalPlayer.LocalProfile.CampaignInfo.Results
            .Find(result => result.ChapterId == level.Chapter.Id && result.LevelId == level.Id)?.Stars
            ?? 0;

    /// <summary>Whoever drags the map from here doesn't open the level.</summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (Vector2.Distance(pointer.Position, pointer.PressPosition) <= Pointers.DragThreshold) base.OnPointerClick(pointer);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Clicked.Add(OnClicked);
        play.Clicked.Add(OnClicked);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (BackendManager.UtcNowServerAdjustedTs >= paysFrom) RefreshRewardCTA();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var (from, to) = Place.ScreenRect;
        ScreenRects.Fill(RectTransform, from, to);
        // the narrower the window, the closer the houses
        var scale = Math.Min(1, ((RectTransform)Transform.Parent!).Size.X / Placing.Board.X);
        Transform.LocalScale = new(scale, scale, 1);
    }

    public void OpenVault()
    {
        if (vault is null || !VaultRewardsScreen.BeginOpenVault(vault)) return;
        vault = null;
        vaultImage.SceneObject.SetActive(false);
    }

    void OnClicked()
    {
        if (HasVault)
        {
            OpenVault();
            return;
        }
        Menu.Open<CampaignLevelInfoDialog>(dialog => dialog.SetData(Level, StarCount, IsLocked));
    }

    /// <summary>
    /// A level gives rewards once a day. The most valuable one is shown if the player has won the level before, and all of them otherwise.
    /// </summary>
    void RefreshRewardCTA()
    {
        dailyRewardRoot.SetActive(false);
        firstReward.Clear();
        paysFrom = long.MaxValue;
        var award = CampaignUtilities.GetAward(Level);
        if (IsLocked || Level.Reward?.After(award?.AwardedCount ?? 0) is not { } next) return;
        if (award is null)
        {
            if (!overview.IsCompleted) firstReward.SetData(next);
            return;
        }
        if (CampaignUtilities.PaysFrom(Level) is var midnight && BackendManager.UtcNowServerAdjustedTs < midnight) paysFrom = midnight;
        else dailyRewardRoot.SetActive(Show(dailyReward, next));
        attackSign.SetActive(!Level.IsDefence);
        defenseSign.SetActive(Level.IsDefence);
    }

    static bool Show(DisplayReward reward, ScriptedRewards rewards) =>
        rewards.Predetermined.Any(reward.TrySetData) || rewards.RandomizedCards.Any(reward.TrySetData);

    void RefreshVaultData()
    {
        vault = WaitingVaults.FirstOrDefault(one => one.ContextualData == Level.Reward?.Id);
        vaultImage.SceneObject.SetActive(vault is not null);
        Place.SetLocked(IsLocked && vault is null);
        lockedOverlay.SetActive(IsLocked && vault is null);
        starsRoot.SetActive(overview.IsCompleted);
    }
}
