using TolmCommon.Core;

namespace ZarnCore;

/// <summary>Takes combatants from fixed pools and gives them ids.</summary>
public sealed class CombatantFactory
{
    public const int InvalidId = 0;

    readonly Pool<Combatant>[] pools =
    [
        MakePool(CombatantType.Stationary, 65, () => new StationaryCombatant()),
        MakePool(CombatantType.Projectile, 40, () => new Combatant()),
        MakePool(CombatantType.Character, 105, () => new CombatCharacter()),
        MakePool(CombatantType.Spell, 25, () => new SpellCombatant()),
    ];
    int idGenerator;

    /// <summary>Whether all combatants were returned.</summary>
    public bool IsWhole => Array.TrueForAll(pools, pool => pool.IsWhole);

    public int NewId() => ++idGenerator;

    /// <summary>Returns null if too many of this type are alive.</summary>
    public Combatant? CreateCombatant(in CombatantInfo info)
    {
        if (pools[(int)info.Type].GetObject() is not { } combatant)
        {
            Log.Error($"Combatant Factory unable to create new combatant from {info.Type.ToString().ToLowerInvariant()} pool");
            return null;
        }
        try
        {
            combatant.Init(info);
        }
        catch
        {
            Release(combatant);
            throw;
        }
        return combatant;
    }

    public void Release(Combatant combatant) => pools[(int)combatant.Type].ReleaseObject(combatant);

    /// <summary>Starts the ids again. No combatant may be in use.</summary>
    public void Reset() => idGenerator = 0;

    static Pool<Combatant> MakePool(CombatantType type, int size, Func<Combatant> create) => new(size, () =>
    {
        var combatant = create();
        combatant.AllocateMemory(type);
        return combatant;
    });
}
