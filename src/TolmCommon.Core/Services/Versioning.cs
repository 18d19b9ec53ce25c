/*
 * Keeps version data: a bundle version that is handed in, the fields of a build manifest in JSON,
 * and a table of versions by name. ParseCloudBuildManifest fills BuildManifest and, through its
 * local function Take, adds the same values to Text as readable lines. The static members use none
 * of this state: one turns the assembly's version into a date, the other splits an engine version.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace TolmCommon.Core;

/// <summary>The version of this build, and those that other parts of the game register by name.</summary>
public sealed partial class Versioning : Singleton<Versioning>
{
    /// <summary>What the build service writes into the package; the names are the keys of its JSON.</summary>
    public record struct Manifest(
        string scmCommitId, string buildNumber, string buildStartTime, string projectId,
        string bundleId, string engineVersion, string xcodeVersion, string cloudBuildTargetName);

    readonly Dictionary<string, string> versions = [];

    public string AppVersion { get; private set; } = "";
    public Manifest BuildManifest { get; private set; } = new("0", "0", "", "", "", "", "", "");
    public string Text { get; private set; } = $"APP VERSION: {Environment.NewLine}";

    public bool IsVersionStamped => BuildManifest.scmCommitId != "0";

    public string this[string key]
    {
        // A name that wasn't registered gives an empty string, not an exception.
        get => versions.GetValueOrDefault(key, "");
        set => versions[key] = value;
    }

    public void SetAppBundleVersion(string version) => AppVersion = version;

    public string ParseCloudBuildManifest(string json)
    {
        // Malformed JSON throws here, before BuildManifest or Text has changed.
        using var document = JsonDocument.Parse(json);
        var manifest = document.RootElement;
        BuildManifest = new(
            Take("scmCommitId"), Take("buildNumber"), Take("buildStartTime"), Take("projectId"),
            Take("bundleId"), Take("engineVersion"), Take("xcodeVersion"), Take("cloudBuildTargetName"));
        return Text;

        string Take(string key)
        {
            // A missing key becomes an empty string. Text only grows, so a second manifest adds
            // its lines below the first.
            var value = manifest.TryGetProperty(key, out var found) ? found.ToString() : "";
            Text += $"{key}: {value}{Environment.NewLine}";
            return value;
        }
    }

    /// <summary>The build writes the days since 2000 and half the seconds since midnight into the program's version.</summary>
    public static string BuildTimeStamp
    {
        get
        {
            var stamp = (Assembly.GetEntryAssembly() ?? Assembly.GetExecutingAssembly()).GetName().Version!;
            // Build 366 and revision 1800 give 1 January 2001, 01:00:00, written in the format of
            // the current culture.
            return new DateTime(2000, 1, 1).AddDays(stamp.Build).AddSeconds(stamp.Revision * 2).ToString(CultureInfo.CurrentCulture);
        }
    }

    public static bool ParseEngineVersionMajorMinor(string version, out int major, out int minor)
    {
        // The pattern isn't anchored but needs three numbers: 6000.0.23f1 gives 6000 and 0, while
        // 2022.3 returns false and leaves both at -1.
        major = minor = -1;
        return ThreePartVersion().Match(version) is { Success: true } match
            && int.TryParse(match.Groups[1].ValueSpan, out major)
            && int.TryParse(match.Groups[2].ValueSpan, out minor);
    }

    [GeneratedRegex(@"([0-9]+)\.([0-9]+)\.([0-9]+)")]
    private static partial Regex ThreePartVersion();
}
