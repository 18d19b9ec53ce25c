using ZarnCore;

namespace ZarnClient;

/// <summary>The components that draw the fortress. They come and go with it.</summary>
public static class FortressViews
{
    public static void Register() => PlayerFortressStateContainer.Views =
    [
        typeof(RoomsRenderer), typeof(HatchesRenderer), typeof(SpellsRenderer), typeof(PortalsRenderer), typeof(PortalsColliders),
        typeof(FortressMapRenderer), typeof(FortressSkinningComponent), typeof(PortalSelectorComponent),
    ];
}
