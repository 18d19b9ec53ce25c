/*
 * Two helpers turn profile and raid data into button markers. The mission helper recalculates both
 * of its flags on each profile update, so they go out by themselves once the profile holds no such
 * vaults or rewards. The profile helper only sets its flag, after a login with recent attacks or
 * when a raid is reported, and doesn't clear it.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Sets the markers for missions with rewards that can be collected.</summary>
public sealed class CTAHelperMissions : IGameComponent
{
    static readonly CTAKey Key = new(CTACategory.MissionRootButton);

    public static bool CheckHasUncollectedMissionPlusRewards(PlayerProfile profile) =>
        profile.MissionsPlus.Exists(mission => mission is { Completed: true, Collected: false });
    public static bool CheckHasMissionVault(PlayerProfile profile) => profile.Vaults.Exists(IsMissionVault);
    /// <summary>
    /// A bonus vault belongs to missions only if its ContextualData is 0; with any other value it
    /// doesn't light the button.
    /// </summary>
    public static bool IsMissionVault(Vault vault) =>
        vault.Type == VaultType.DailyMission || vault is { Type: VaultType.Bonus, ContextualData: 0 };

    public void Create() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);

    static void OnProfileUpdated()
    {
        // Without a store or a profile the flags stay as they were.
        if (CTAComponent.Instance is not { } store || LocalPlayer.Instance?.Profile is not { } player) return;
        store.Toggle(Key, (int)CTATypeMission.UnopenedMissionVaults, CheckHasMissionVault(player), sessionOnly: true);
        store.Toggle(
            Key, (int)CTATypeMission.UncollectedMissionPlusRewards, CheckHasUncollectedMissionPlusRewards(player), sessionOnly: false);
    }
}

/// <summary>Sets the marker for raids on the player's fortress that he hasn't looked at.</summary>
public sealed class CTAHelperPlayerProfile : IGameComponent
{
    static readonly CTAKey Key = new(CTACategory.PlayerProfileWidgetButton);

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, () =>
        {
            if (RecentActivityComponent.Existing().RecentAttacks.Count > 0) Call();
        });
        HoldRaided.AddListener(this, _ => Call());
    }

    static void Call() => CTAComponent.Instance?.Set(Key, (int)CTATypePlayerProfile.NewDefenseLogs, sessionOnly: false);
}
