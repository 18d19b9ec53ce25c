using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient.UI;

/// <summary>What is at stake in a battle on the kingdom map: the loot of an outpost, or the health of a gatekeeper.</summary>
public sealed class KingdomsAttackUIInfo
{
    public required SceneObject crystalResourceGroup, goldResourceGroup, bossResourceGroup, playerBossDamage;
    public required FluidText crystalObjectiveCount, goldObjectiveCount, bossHealth, bossName, playerBossDamageText;
    public required FluidImage bossHealthBar, bossPortrait;

    int lastBossHealth = -1, maximum;

    /// <summary>The gatekeeper's health when this battle began.</summary>
    public int StartingBossHealth { get; set; }

    public static KingdomAttackType? AttackType => Current?.AttackType;

    public static string BossNameKey =>
        AttackType == KingdomAttackType.GateKeeper ? "$TEXT_BOSS_GK_COMBATNAME" : "$TEXT_BOSS_GK2_COMBATNAME";

    static CombatStats? Boss => ZarnCore.Accessors.CombatSim?.TargetingManager.Boss?.CombatStats;

    public void DisableAllKingdomsGroups()
    {
        foreach (var group in (SceneObject[])[crystalResourceGroup, goldResourceGroup, bossResourceGroup, playerBossDamage])
            group.SetActive(false);
    }

    public void EnableCrystalGroup() => ShowLoot(crystalResourceGroup, crystalObjectiveCount, "crystalCave", crystals: true);
    public void EnableGoldGroup() => ShowLoot(goldResourceGroup, goldObjectiveCount, "camp", crystals: false);

    public void EnableGateKeeperGroup()
    {
        bossName.Text = BossNameKey;
        bossPortrait.Sprite = Sprites.Find(
            AttackType == KingdomAttackType.GateKeeper ? "portraits/threshing-gate" : "portraits/mother-ninepin");
        StartingBossHealth = Boss?.Health ?? 0;
        lastBossHealth = -1;
        bossResourceGroup.SetActive(true);
        playerBossDamage.SetActive(true);
    }

    public void Update()
    {
        if (Current is not { IsGateKeeper: true }) return;
        // once he has fallen, the battle doesn't know him any more
        var health = Boss?.Health ?? 0;
        maximum = Boss?.MaxHealth ?? maximum;
        if (health == lastBossHealth) return;
        lastBossHealth = health;
        bossHealth.Text = string.Create(StringTableComponent.CultureInfo, $"{health:N0}/{maximum:N0}");
        bossHealthBar.FillAmount = maximum == 0 ? 0 : (float)health / maximum;
        playerBossDamageText.Text = (StartingBossHealth - health).ToString("N0", StringTableComponent.CultureInfo);
    }

    static void ShowLoot(SceneObject group, FluidText count, string encounter, bool crystals)
    {
        var (gold, crystal) = (0, 0);
        KingdomOutpostRewardDataFacade.Instance.GetRewards(encounter, DefendingPlayer.Instance?.Profile?.Level ?? 1, ref gold, ref crystal);
        count.Text = (crystals ? crystal : gold).ToString("N0", StringTableComponent.CultureInfo);
        group.SetActive(true);
    }
}
