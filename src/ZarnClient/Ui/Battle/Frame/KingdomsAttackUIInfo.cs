/*
 * Fills the display of what a kingdom battle is about. The owner switches the groups off, enables
 * the one that fits the battle, and then calls Update repeatedly. Outposts show loot from a table
 * and the count of destroyed objectives; gatekeepers show their health and the damage done since
 * EnableGateKeeperGroup. Boss health is read from the running simulation each time, and the texts
 * are rewritten only when it changes.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient.UI;

/// <summary>What is at stake in a battle on the kingdom map: the loot of an outpost, or the health of a gatekeeper.</summary>
public sealed class KingdomsAttackUIInfo
{
    /// <summary>What all of it brings, and how many of the places where it lies are taken.</summary>
    public sealed record Loot(SceneObject Group, FluidText Amount, FluidText Taken);

    public required Loot crystals, gold;
    public required SceneObject bossResourceGroup, playerBossDamage;
    public required FluidText bossHealth, bossName, playerBossDamageText;
    public required FluidImage bossHealthBar, bossPortrait;

    /// <summary>
    /// The -1 differs from any health from 0 up, so the first Update writes the texts. The maximum
    /// is remembered for when the boss is gone.
    /// </summary>
    int lastBossHealth = -1, maximum;

    /// <summary>The gatekeeper's health when this battle began.</summary>
    public int StartingBossHealth { get; set; }

    public static KingdomAttackType? AttackType => Current?.AttackType;

    /// <summary>
    /// Anything but GateKeeper gets the second name, even when there is no current battle.
    /// </summary>
    public static string BossNameKey =>
        AttackType == KingdomAttackType.GateKeeper ? "$TEXT_BOSS_GK_COMBATNAME" : "$TEXT_BOSS_GK2_COMBATNAME";

    static CombatStats? Boss => ZarnCore.Accessors.CombatSim?.TargetingManager.Boss?.CombatStats;

    public void DisableAllKingdomsGroups()
    {
        foreach (var group in (SceneObject[])[crystals.Group, gold.Group, bossResourceGroup, playerBossDamage])
            group.SetActive(false);
    }

    /// <summary>
    /// Show formats both amounts of the table row, and each caller picks the one its group
    /// displays.
    /// </summary>
    public void EnableCrystalGroup() => crystals.Amount.Text = Show(crystals, OutpostEncounter.crystalCave).Crystals;
    public void EnableGoldGroup() => gold.Amount.Text = Show(gold, OutpostEncounter.camp).Gold;

    public void EnableGateKeeperGroup()
    {
        bossName.Text = BossNameKey;
        bossPortrait.Sprite = Sprites.Find(
            AttackType == KingdomAttackType.GateKeeper ? "portraits/threshing-gate" : "portraits/mother-ninepin");
        // Damage is counted from this value, so the boss has to be in the simulation already when
        // this is called.
        StartingBossHealth = Boss?.Health ?? 0;
        lastBossHealth = -1;
        bossResourceGroup.SetActive(true);
        playerBossDamage.SetActive(true);
    }

    public void Update()
    {
        if (Current is not { IsGateKeeper: true })
        {
            // Both counters get the same text, whichever group is visible.
            if (ZarnCore.Accessors.CombatSim?.VictoryConditions.CombatResults is { } results)
                crystals.Taken.Text = gold.Taken.Text = $"{results.ObjectivesDestroyed}/{results.ObjectivesPossible}";
            return;
        }
        // once he has fallen, the battle doesn't know him any more
        var health = Boss?.Health ?? 0;
        // For a boss with a maximum of 8000 that began at 5000 and has fallen, health becomes 0
        // while the maximum stays 8000: the bar is empty and the damage reads 5000.
        maximum = Boss?.MaxHealth ?? maximum;
        if (health == lastBossHealth) return;
        lastBossHealth = health;
        bossHealth.Text = string.Create(StringTableComponent.CultureInfo, $"{health:N0}/{maximum:N0}");
        // The cast prevents integer division: 2000 of 8000 gives 0.25 instead of 0. Before any
        // maximum is known, the bar stays empty.
        bossHealthBar.FillAmount = maximum == 0 ? 0 : (float)health / maximum;
        playerBossDamageText.Text = (StartingBossHealth - health).ToString("N0", StringTableComponent.CultureInfo);
    }

    static (string Gold, string Crystals) Show(Loot loot, OutpostEncounter kind)
    {
        // Without a profile the loot of level 1 is used, and without a table row a new, unfilled
        // one.
        var held = Tables.OutpostLoot.Find(kind, DefendingPlayer.Instance?.Profile?.Level ?? 1) ?? new();
        loot.Group.SetActive(true);
        return (held.Gold.ToString("N0", StringTableComponent.CultureInfo), held.Crystals.ToString("N0", StringTableComponent.CultureInfo));
    }
}
