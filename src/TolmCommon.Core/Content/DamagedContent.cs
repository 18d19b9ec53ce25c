namespace TolmCommon.Core;

/// <summary>
/// Tells the player which bundle can't be read. He can only start again, because anything may be missing now. One that was fetched is
/// deleted, so that the next start fetches it anew.
/// </summary>
public static class DamagedContent
{
    static readonly HashSet<string> Told = [];

    public static void Report(string bundle, Exception damage)
    {
        lock (Told)
            if (!Told.Add(bundle)) return;
        Log.Error($"The bundle {bundle} is damaged: {damage.Message}");
        var name = Path.GetFileName(bundle);
        if (bundle.StartsWith(UserData.Folder, StringComparison.Ordinal))
        {
            File.Delete(bundle);
            if (name.LastIndexOf('-') is > 0 and var hash) name = name[..hash];
        }
        LastAlert.ShowDamage(name);
    }
}
