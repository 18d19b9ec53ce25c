/*
 * Registers spells through the shared base class and sends a message from CountChanged.
 */
using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed class SpellPlacementRegister : BuildItemRegister<SpellPlacementRegister, ISpell, SpellInstantiationEvent>
{
    private protected override void CountChanged() => SpellPlacementCountChanged.SendMessage();
}
