/*
 * Looks up registered hatches by cell, giving null if none matches, and sends a message when their
 * count changes.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed class HatchPlacementRegister : BuildItemRegister<HatchPlacementRegister, IHatch, HatchInstantiationEvent>
{
    public IHatch? FindWithGridPos(Int2 gridPos) => register.Find(hatch => hatch.GridPos == gridPos);

    private protected override void CountChanged() => HatchPlacementCountChanged.SendMessage();
}
