/*
 * Shows a level's rewards from a pool of views and hides itself when none of them can be shown;
 * SetData clears the previous ones first.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Tells over the roof of a level's house what the first victory there brings.</summary>
public sealed class CampaignRewardTooltip : Component
{
    public required FluidViewPool<DisplayReward> tooltipRewardPool;
    public required SceneObject rewardRoot;

    public void SetData(ScriptedRewards rewards)
    {
        Clear();
        foreach (var reward in rewards.Predetermined) Add(shown => shown.TrySetData(reward));
        foreach (var reward in rewards.RandomizedCards) Add(shown => shown.TrySetData(reward));
        SceneObject.SetActive(tooltipRewardPool.NumAllocated > 0);
    }

    public void Clear()
    {
        tooltipRewardPool.ReleaseAll();
        SceneObject.SetActive(false);
    }

    void Add(Func<DisplayReward, bool> show)
    {
        var reward = tooltipRewardPool.Acquire(rewardRoot.Transform);
        // Only an acquired view can tell whether it shows the reward. Giving back the others keeps
        // NumAllocated at the number shown.
        if (!show(reward)) tooltipRewardPool.Release(reward);
    }
}
