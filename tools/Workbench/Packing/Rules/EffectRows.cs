using ZarnCore;

namespace Workbench.Packing.Rules;

static class EffectRows
{
    public static VFXDataFacade.MappedRows Of(Entry effect) => new()
    {
        vfxid = effect.Name,
        template = effect.Words("shows")!,
        bone = effect.Words("at") ?? "",
        options = effect.Flags<VFXOptions>(),
    };

    /// <summary>"statuses TEMPLATE: Stun, Fear" makes one effect for each of these statuses.</summary>
    public static IEnumerable<VFXDataFacade.MappedRows> OfStatuses(Entry family) =>
        from status in Enum.GetValues<StatusBehaviorID>()
        where family.Has(status.ToString())
        select new VFXDataFacade.MappedRows
        {
            vfxid = $"Status_{status}",
            template = family.Name,
            options = VFXOptions.Track | VFXOptions.IgnoreAllRotation | VFXOptions.HideOnProjectiles,
        };
}
