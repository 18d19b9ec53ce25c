using Engine;
using ZarnClient.UI;
using ZarnCore.FortressMap;

namespace ZarnClient;

public static class BuildItemUtilities
{
    public static bool InBuildMode => BuildItemPlacerComponent.Instance is not null;

    /// <summary>What moves with the item: its model, or for a spell the object that represents it.</summary>
    public static Transform? GetRootModelTransform(IBuildItem? item) => item switch
    {
        IRoom room => RoomsRenderer.Instance?.GetRenderObjectFor(room)?.RootTransform,
        IHatch hatch => HatchesRenderer.Instance?.GetRenderObjectFor(hatch)?.RootTransform,
        ISpell => RoomOverlayPool.Instance?.GetRoomOverlay(item)?.RootTransform,
        _ => null,
    };
}
