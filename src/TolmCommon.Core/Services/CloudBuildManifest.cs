/*
 * Passes the text of the build manifest to Versioning, or turns to an alert when the file can't be
 * read. Read makes null of input and access failures only; others, such as a failure while
 * parsing, end in the catch of Create and are just logged.
 */
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Reads from the packed content which build this is. Without that file the content can't be read at all.</summary>
public sealed class CloudBuildManifest : IGameComponent
{
    const string FileName = "CloudBuildManifest.json";

    public void Create()
    {
        try
        {
            var manifest = Read();
            AppState.Instance.DeviceStorageInaccessible = manifest is null;
            if (manifest is null)
            {
                LastAlert.ShowNoContent();
                // Comes after Read has logged its error, whose text carries a mark that
                // CrashReports looks for, so that one can still be reported.
                CrashReports.IsOn = false;
                return;
            }
            Versioning.Instance.ParseCloudBuildManifest(manifest);
            var build = Versioning.Instance.BuildManifest;
            Log.Message($"Versioning: scmCommitId:{build.scmCommitId}, buildNumber:{build.buildNumber}");
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "Reading the build manifest");
        }
    }

    static string? Read()
    {
        try
        {
            return File.ReadAllText(PackedContent.PathOf(FileName));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Cloud Build Manifest Load Failed: {failure.Message} -vozorizi -zuv");
            return null;
        }
    }
}
