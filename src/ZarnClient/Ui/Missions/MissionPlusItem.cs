/*
 * Draws one mission of the list and handles its three buttons. SetData stores the mission with its
 * rule row and works out where the bar starts and ends; OnUpdate then raises currentProgress from
 * 0 to 1, and ShowProgress derives the bar, the text and the visible buttons from it. Collect and
 * Replace go through the service, while GoToMission hands the rules to DailyMissionPlusLoader.
 * Items are pooled, so SetData has to set again whatever an earlier mission left behind.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnCore.MissionPlusRequirementType;

namespace ZarnClient.UI;

/// <summary>
/// A mission with its progress and reward. A button collects the reward, or opens the place where the mission can be completed.
/// </summary>
public sealed class MissionPlusItem : Component
{
    /// <summary>
    /// At 0.5 per second, the bar takes two seconds for new progress, however large the step.
    /// </summary>
    const float FillsPerSecond = 0.5f, VaultSize = 1.35f, ReplaceRoom = 98;

    /// <summary>
    /// A requirement that is missing here gets the "raid" picture in SetData.
    /// </summary>
    static readonly Dictionary<MissionPlusRequirementType, string> Icons = new()
    {
        [Stars] = "star-full", [CollectBattleStars] = "star-full", [Destroy] = "room", [DestroyWithCategory] = "room",
        [UseHeroWithRange] = "hero", [UseHeroWithCategory] = "hero", [UpgradeCard] = "upgrade", [ChangeFortress] = "build",
        [SaveFortressWithDoubleRoom] = "build", [OpenVault] = "vault", [DefeatMinions] = "attack", [KillTroopsInAttack] = "attack",
        [AdvanceRankInSeason] = "season", [WatchReplay] = "replay", [CollectMedals] = "medals", [FortressChallenge] = "protection",
        [OutpostRaid] = "kingdom", [FinishAllActivities] = "missions",
    };

    public required FluidText title, description, completion, reward, bonusReward;
    public required FluidImage icon, rewardIcon, progressBar;
    public required SceneObject progressContainer, checkmarkImage, ready;
    public required FluidButton collectButton, goButton;

    /// <summary>Buys another mission in place of this one.</summary>
    public required UpgradeButton replaceButton;

    PlusMission mission = new();
    /// <summary>
    /// The shares of the bar before and after the new progress, and how far the animation between
    /// them has come. It starts at 1, so OnUpdate does nothing before SetData.
    /// </summary>
    float startProgress, endProgress, currentProgress = 1;
    MissionRow rules = new();

    public RewardType RewardType => mission.RewardType;

    /// <summary>The position from which a collected reward flies.</summary>
    public System.Numerics.Vector3 RewardPosition => new(rewardIcon.RectTransform.ScreenRect.Center, 0);

    /// <summary>The mission that needs all others to be completed has no place of its own to open.</summary>
    bool CanGo => rules.Requirement != FinishAllActivities;

    /// <summary>Those that everybody has every day can't be replaced.</summary>
    bool CanReplace => rules.Status == MissionStatus.Normal;

    /// <summary>
    /// Worked out on each call from the whole seconds left today, so the question in Replace may
    /// name another price than the button, which got its label in SetData.
    /// </summary>
    static int PriceOfAnother => Tables.MissionPrices.GetCrownCosts((int)LocalPlayer.LocalProfile.LeftOfToday.TotalSeconds);

    public void SetData(PlusMission data)
    {
        // The fields are assigned first because ShowReward, CanGo and CanReplace read them.
        var texts = StringTableComponent.Instance!;
        (mission, rules) = (data, Tables.Missions[data.MissionId]);
        title.Text = rules.Title;
        description.Text = texts.LocalizeFormat(rules.Description, rules.Count);
        // A target card with a harvester takes precedence: the item then shows the harvester's
        // currency instead of the picture for the requirement.
        icon.Sprite = HarvestOf(rules.TargetId) is { } currency
            ? RewardLooks.PictureOf(new() { Type = currency })
            : Sprites.Find("icons/" + Icons.GetValueOrDefault(rules.Requirement, "raid"));
        ShowReward(rules.RewardAt(LocalPlayer.LocalProfile.Level, data.RewardType));
        bonusReward.Text = texts.LocalizeFormat("$BONUS_POINTS_PREFIX", Tuning.Game.BonusPointsPerMission);

        replaceButton.SpriteNumber = SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Crowns);
        replaceButton.SetPrice(PriceOfAnother, RewardType.Crowns, isFree: false);

        endProgress = Share(data.Progress);
        // With 10 required, progress 6 and 2 of it new, the bar runs from 0.4 to 0.6. Without new
        // progress both ends are equal, and currentProgress starts at 1 to skip the animation.
        startProgress = Share(data.Progress - data.TrackedProgressSinceReset);
        currentProgress = data.TrackedProgressSinceReset == 0 ? 1 : 0;
        ShowProgress();
    }

    /// <summary>Once a reward is collected, the next mission moves up under the pointer.</summary>
    protected override void OnWake() => goButton.TakesDoubleClickAsOne = true;

    protected override void OnEnable()
    {
        collectButton.Clicked.Add(this, Collect);
        goButton.Clicked.Add(this, GoToMission);
        replaceButton.Clicked.Add(this, Replace);
    }

    protected override void OnUpdate()
    {
        if (currentProgress >= 1) return;
        // Capped at 1, the value on which ShowProgress switches from the bar to the collect
        // button.
        currentProgress = Math.Min(1, currentProgress + FillsPerSecond * GameTime.Delta);
        ShowProgress();
    }

    /// <summary>
    /// Progress beyond the goal counts as full, so 7 of 5 gives 1. A goal of zero also gives 1,
    /// which avoids the division.
    /// </summary>
    float Share(int done) => rules.Count > 0 ? Math.Clamp((float)done / rules.Count, 0, 1) : 1;

    /// <summary>Animates new progress. A completed mission shows its reward only after that.</summary>
    void ShowProgress()
    {
        // While the bar grows, neither flag lets a button show: collecting needs isDone, and going
        // or replacing needs both to be false.
        var (isGrowing, isDone) = (currentProgress < 1, mission.Completed && currentProgress >= 1);
        var fill = float.Lerp(startProgress, endProgress, currentProgress);
        progressBar.FillAmount = fill;
        // The number counts up with the bar: halfway from 0.4 to 0.6 with 10 required, it shows 5.
        // The small addition keeps rounding in the float product from turning a whole 7 into 6.
        completion.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$TEXT_RATIO", (int)MathF.Floor(fill * rules.Count + 0.001f), rules.Count);
        progressContainer.SetActive(!isDone);
        foreach (var mark in (SceneObject[])[checkmarkImage, ready, collectButton.SceneObject]) mark.SetActive(isDone);
        goButton.SceneObject.SetActive(!isDone && !isGrowing && CanGo);
        replaceButton.Showing = !isDone && !isGrowing && CanReplace;
        // Depends on CanReplace and not on whether the button is showing, so the go button has the
        // same width during the animation and after it.
        goButton.RectTransform.OffsetMax = goButton.RectTransform.OffsetMax with { X = CanReplace ? -ReplaceRoom : 0 };
    }

    void ShowReward(int count)
    {
        var isVault = mission.RewardType == RewardType.UnlockedVault;
        rewardIcon.Sprite = RewardLooks.PictureOf(new() { Type = mission.RewardType, TypeId = mission.VaultTier });
        // The scale is set in both cases, or a reused item would keep the larger size of a vault.
        // A vault also shows no amount.
        rewardIcon.Transform.LocalScale = new(isVault ? VaultSize : 1);
        reward.Text = isVault ? "" : count.ToString("N0", StringTableComponent.CultureInfo);
    }

    /// <summary>The currency of the harvester that belongs to the card.</summary>
    static RewardType? HarvestOf(int cardId) =>
        Tables.Cards.Find(cardId) is { } card && Tables.Harvesters.Find(card.TargetId, 1) is { } row
            ? (RewardType)row.Currency
            : null;

    void GoToMission() => DailyMissionPlusLoader.LoadLocation(rules);

    async void Replace()
    {
        // The id is taken before the question opens, because the item may be given another mission
        // while the player decides.
        var (replaced, texts) = (mission.InternalId, StringTableComponent.Instance!);
        var question = texts.LocalizeFormat("$DAILY_MISSIONS_REPLACE_BODY", texts.SafeLocalize(title.Text), PriceOfAnother);
        // Nothing is redrawn here. The screen fills its list again when a profile update brings
        // different mission ids.
        if (await Menu.Ask("$DAILY_MISSIONS_REPLACE", question, "$BTN_OK"))
            await House.WhileHandsAreTied(service => service.RerollMission(replaced));
    }

    async void Collect()
    {
        // Kept in a local for the same reason: after the wait, the event and the vault search must
        // concern the mission that was collected.
        var collected = mission;
        var answer = await House.WhileHandsAreTied(service => service.CollectMission(collected.InternalId));
        // On an error the item stays as it is, and the player can press again.
        if (answer.BaseResponse is { HasErrors: true }) return;
        TelemetryCompletePlusMission.SendMessage(collected);
        // The vault is sought in the profile by type and tier after the service has answered. If
        // one is found, the item is removed through the callback of the vault screen; for other
        // rewards, or if none is found, it is removed at once.
        var vault = collected.RewardType == RewardType.UnlockedVault
            ? LocalPlayer.LocalProfile.Vaults.Find(vault =>
                vault.Type == VaultType.DailyMission && vault.Tier == collected.VaultTier)
            : null;
        if (vault is null) RemoveSelf();
        else VaultRewardsScreen.BeginOpenVault(vault, RemoveSelf);
    }

    void RemoveSelf() => GameMenu.Instance!.GetLayout<DailyMissionScreen>().RemovePlusMission(this);
}
