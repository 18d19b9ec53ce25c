/*
 * Splits the damage of a hit between the bearer and someone else. Apply raises the bearer's damage
 * reduction by the percentage in UserData, and DamageRecieved computes the same percentage of the
 * original damage and passes it to the protector or the attacker. Both subclasses can send it with
 * SendByProjectile, which creates a projectile and loads it with a status effect that holds the
 * damage. The tables are read once in Init, which must run before any damage is handled.
 */
namespace ZarnCore.StatusEffects;

/// <summary>The bearer takes only a part of each hit's damage; another combatant gets the rest.</summary>
public abstract class HandedOnDamage(StatusBehaviorID id, StatusTraits traits = StatusTraits.None) : Modifier(id, traits)
{
    int abilityIndex;

    protected ProjectileRow? Carrier { get; private set; }

    public override void Init(int index)
    {
        base.Init(index);
        Carrier = Tables.Projectiles.Find(Constants.TransferProjectileID);
        abilityIndex = Tables.Abilities.Find(Constants.TransferAbilityID)?.Index ?? -1;
    }

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Bonus(combatant, TrackedStatus.DamageReduction, sign * data.UserData);

    /// <summary>The projectile's own damage is 1, which is multiplied by the damage that it carries.</summary>
    protected void SendByProjectile(Combatant from, Combatant to, int damage)
    {
        var sim = Accessors.Sim!;
        // Fetched before anything is created, so that without a free data object no projectile
        // flies without its load.
        if (sim.StatusEffectManager.NewDataObject() is not { } load) return;
        var info = new CombatantInfo
        {
            Id = sim.CombatantFactory.NewId(),
            Level = 1,
            OwnerId = from.Id,
            TeamId = from.TeamId,
            Rules = Carrier!,
            Node = from.Node,
            TargetId = to.Id,
            TargetPosition = to.Position,
        };
        load.StatusType = StatusBehaviorID.NextBasicAttackPowerIncrease;
        load.CreatorId = from.Id;
        load.CreatorTeamId = from.TeamId;
        load.InitialDuration = load.RemainingDuration = 1;
        // A percentage: a damage of 15 is stored as 1500.
        load.UserData = damage * 100;
        load.AbilityIndex = abilityIndex;
        sim.AddToPendingCreation(info, false);
        // The projectile is only pending as well, so the effect is tied to it by the new Id.
        sim.StatusEffectManager.CreatePendingStatusEffect(info.Id, load);
    }
}

/// <summary>The creator takes the rest of the damage. The effect ends when he dies.</summary>
public sealed class DamageTransfer() : HandedOnDamage(StatusBehaviorID.DamageTransfer, StatusTraits.Undispellable)
{
    public override bool HasUnlimitedDuration(StatusEffectData data) => data.InitialDuration < 0;

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        // Also ends when the creator can't be found any more.
        if (CombatUtilities.GetCombatantFromId(effect.CreatorId) is not { IsActive: true }) effect.Data.End();
    }

    public override void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info)
    {
        // Integer division drops fractions: 30 percent of 50 is 15, but 30 percent of 3 is 0, and
        // then nothing is sent.
        var share = effect.UserData * info.OriginalDamage / 100;
        if (share < 1 || CombatUtilities.GetCombatantFromId(effect.CreatorId) is not { IsActive: true } protector) return;
        // A creator who bears his own effect would otherwise be sent damage by himself.
        if (protector == receiver) return;
        // 0 in UserData2 sends a projectile; any other value damages the protector at once.
        if (effect.UserData2 == 0) SendByProjectile(receiver, protector, share);
        else CombatResolution.ResolveCombat(receiver, protector, info with { OriginalDamage = share, ModifiedDamage = share });
    }
}

/// <summary>
/// The attacker himself gets the rest of the damage. Spells can't be damaged, and reflected damage isn't reflected again.
/// </summary>
public sealed class DamageReflect() : HandedOnDamage(StatusBehaviorID.DamageReflect)
{
    public override void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info)
    {
        var share = effect.UserData * info.OriginalDamage / 100;
        if (share < 1 || sender is null || sender.Type == CombatantType.Spell) return;
        // A projectile stands for its owner. The carrier projectile gives null, which stops two
        // reflecting combatants from sending damage to and fro forever.
        if (sender.Type == CombatantType.Projectile) sender = ReferenceEquals(sender.Rules, Carrier) ? null : CreatorOf(sender);
        // An attacker who can't be targeted is replaced by his own creator, if there is one.
        if (sender is { NotTargetable: true }) sender = CreatorOf(sender);
        if (sender is not null) SendByProjectile(receiver, sender, share);
    }

    static Combatant? CreatorOf(Combatant combatant) => CombatUtilities.GetCombatantFromId(combatant.OwnerId);
}
