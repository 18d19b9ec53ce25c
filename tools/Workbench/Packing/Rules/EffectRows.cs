/*
 * Makes effect rows, either one from one entry or a whole family that shares a template.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

static class EffectRows
{
    /// <summary>
    /// "shows" is required, whereas a missing "at" leaves the bone empty.
    /// </summary>
    public static EffectRow Of(Entry effect) => new()
    {
        Id = effect.Name,
        Template = effect.Needed("shows"),
        Bone = effect.Words("at") ?? "",
        Options = effect.Flags<VFXOptions>(),
    };

    /// <summary>"statuses TEMPLATE: Stun, Fear" makes one effect for each of these statuses.</summary>
    public static IEnumerable<EffectRow> OfStatuses(Entry family) =>
        from status in Enum.GetValues<StatusBehaviorID>()
        where family.Has(status.ToString())
        select new EffectRow
        {
            // Stun becomes Status_Stun. Rows follow the order of the enumeration, not that of the
            // words in the file.
            Id = $"Status_{status}",
            Template = family.Name,
            Options = VFXOptions.Track | VFXOptions.IgnoreAllRotation | VFXOptions.HideOnProjectiles,
        };
}
