/*
 * Checks how downloaded content is chosen: which build of a bundle fits the program, which
 * manifests are refused, and which variant of an asset is preferred. The cases are written as
 * short texts, which the tests split into the records that Find and Choose work on. The refusal
 * test sends its manifest through JSON first, because Parse does the checking.
 */
using System.Globalization;
using System.Text.Json;
using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;

namespace Core.Tests.Content;

public class ChoiceOfContentTests
{
    static readonly string Hash = new('a', 32);

    /// <param name="builds">With a plus only for programs that are as new; behind @ the version of the program that it is for.</param>
    [Theory]
    [InlineData("90+ 110 120+ 95", 110)]
    [InlineData("90 95 93", 93)]
    [InlineData("90 95@0.2.0", 90)]
    [InlineData("90 95@0.1.7", 95)]
    [InlineData("120+", null)]
    [InlineData("", null)]
    public void TheNewestBuildThatFitsTheProgramIsUsed(string builds, int? expected)
    {
        var entries =
            from build in builds.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            let parts = build.Split('@')
            let number = int.Parse(parts[0].TrimEnd('+'), CultureInfo.InvariantCulture)
            let version = new BundleVersion(number, parts[0].EndsWith('+') ? 1 : 0, 0, 1, "preload", Hash)
            select new VersionsEntry(number, new() { ["rules.hd"] = version }, parts.ElementAtOrDefault(1) ?? "");

        Assert.Equal(expected, new VersionsManifest(1, [.. entries]).Find("rules.hd", program: 100, engine: "0.1.0")?.buildcl);
    }

    [Theory]
    [InlineData("rules.hd", "../../../../../../../../home/owner", 1, false)]
    [InlineData("../rules.hd", "aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", 1, false)]
    [InlineData("rules.hd", null, 1, false)]
    [InlineData("rules.hd", "aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", int.MaxValue, false)]
    [InlineData("rules.hd", "aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", -5, false)]
    [InlineData("rules.hd", "aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", 1, true)]
    public void AListThatCouldLeadOutOfTheFolderOrFillTheMemoryIsRefused(string bundle, string? hash, int size, bool isFine)
    {
        // The crc is the largest uint, so the accepted case also shows that it survives the trip
        // through JSON.
        var version = new BundleVersion(1, 0, uint.MaxValue, size, "preload", hash!);
        var text = JsonSerializer.Serialize(new VersionsManifest(1, [new(1, new() { [bundle] = version })]));

        if (isFine) Assert.Equal(uint.MaxValue, (uint)VersionsManifest.Parse(text).Find(bundle, 1, "")!.crc);
        else Assert.ThrowsAny<JsonException>(() => VersionsManifest.Parse(text));
    }

    /// <summary>
    /// The parts after the name are definition, format and a third one that may be missing. HD
    /// beats SD, ETC2 beats ASTC, and an HD form without a format is taken too. The unknown
    /// "nowhere" rules a form out, even against plain SD.
    /// </summary>
    [Theory]
    [InlineData("A:SD:ETC2 B:HD:ASTC C:HD:ETC2", "C")]
    [InlineData("A:HD B:HD:ETC2", "A")]
    [InlineData("A:SD:ETC2 B:SD:ASTC", "A")]
    [InlineData("A:HD:ETC2:nowhere B:SD", "B")]
    public void TheFormInHighDefinitionIsPreferred(string forms, string expected) =>
        Assert.Equal(expected, AssetBuildVariantSelector.Choose(
            from form in forms.Split(' ')
            let parts = form.Split(':')
            let its = new AssetBuildVariant(parts[1], parts.ElementAtOrDefault(2), parts.ElementAtOrDefault(3))
            select KeyValuePair.Create(parts[0], its)).Key);
}
