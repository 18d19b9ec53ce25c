using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>Creates overlays for everything in the fortress, so that the player can touch it while a screen is shown.</summary>
public sealed class RoomOverlayPool(RoomOverlay? template = null) : FluidViewPool<RoomOverlay>(template)
{
    const string OverlayRootName = "RoomOverlaysParent";

    public static RoomOverlayPool? Instance { get; private set; }

    /// <summary>The parent of the overlays. It covers the whole screen behind everything else.</summary>
    public RectTransform? Parent { get; private set; }

    /// <param name="touchable">Whether rooms and hatches or spells can be touched. The others are only shown.</param>
    public void Populate(Transform parent, CardType touchable)
    {
        Instance = this;
        Parent ??= MakeParent(parent);
        foreach (var room in RoomPlacementRegister.Instance)
            if (room.Rules.IsSelectable) Acquire(room, touchable == CardType.Room);
        foreach (var hatch in HatchPlacementRegister.Instance) Acquire(hatch, touchable == CardType.Room);
        foreach (var spell in SpellPlacementRegister.Instance) Acquire(spell, touchable == CardType.Spell);
    }

    public void Depopulate()
    {
        ReleaseAll(static overlay => overlay.SetData(null, false));
        if (Instance == this) Instance = null;
    }

    public void Acquire(IBuildItem item, bool touchable) => Acquire(Parent!, overlay => overlay.SetData(item, touchable));

    public RoomOverlay? GetRoomOverlay(IBuildItem? item) => Allocated.FirstOrDefault(overlay => overlay.BuildItem == item);

    static RectTransform MakeParent(Transform parent)
    {
        var root = new SceneObject(OverlayRootName, new RectTransform());
        root.Transform.SetParent(parent);
        root.Transform.SetAsFirstSibling();
        return root.RectTransform.Stretch();
    }
}
