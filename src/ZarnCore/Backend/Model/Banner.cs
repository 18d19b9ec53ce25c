/*
 * Describes a guild banner by its images and colours, which can be taken over from another banner
 * or compared with it.
 */
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

/// <summary>A guild banner.</summary>
public class Banner : BaseModel
{
    public string? Frame { get; set; }
    public string? Icon { get; set; }
    public string? BackgroundPrimaryImage { get; set; }
    public FluidColor? IconColor { get; set; }
    public FluidColor BackgroundPrimaryColor { get; set; } = new();
    public FluidColor BackgroundSecondaryColor { get; set; } = new();

    /// <summary>
    /// The id isn't copied, so this banner remains its own record.
    /// </summary>
    public void CopyProperties(Banner other)
    {
        Frame = other.Frame;
        Icon = other.Icon;
        BackgroundPrimaryImage = other.BackgroundPrimaryImage;
        IconColor = other.IconColor;
        BackgroundPrimaryColor = other.BackgroundPrimaryColor;
        BackgroundSecondaryColor = other.BackgroundSecondaryColor;
    }

    /// <summary>Compares the banners by their written form, so that rounding doesn't matter for colours.</summary>
    public bool IsSerializedRepresentationEquivalent(Banner? other) => other is not null && Written(this) == Written(other);

    /// <summary>
    /// Tuples are compared member by member, so one differing text is enough to make banners
    /// unequal. A missing icon colour equals only another missing one. The id is left out, so
    /// separate records that look alike match.
    /// </summary>
    static (string?, string?, string?, string?, string, string) Written(Banner banner) =>
        (banner.Frame, banner.Icon, banner.BackgroundPrimaryImage, banner.IconColor?.ToHex(),
            banner.BackgroundPrimaryColor.ToHex(), banner.BackgroundSecondaryColor.ToHex());
}
