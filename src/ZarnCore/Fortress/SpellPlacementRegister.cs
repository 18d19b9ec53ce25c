using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed class SpellPlacementRegister : BuildItemRegister<SpellPlacementRegister, ISpell, SpellInstantiationEvent>
{
    public ISpell? FindWithCombatantDataSetIndex(int index) => register.Find(spell => spell.StationaryCombatantDataSetTableIndex == index);

    private protected override void CountChanged() => SpellPlacementCountChanged.SendMessage();
}
