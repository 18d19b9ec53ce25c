namespace TolmCommon.Core;

/// <summary>Tells the player which bundle can't be read. He can only start again, because anything may be missing now.</summary>
public static class DamagedContent
{
    static readonly HashSet<string> Told = [];

    public static void Report(string bundle, Exception damage)
    {
        lock (Told)
            if (!Told.Add(bundle)) return;
        Log.Error($"The bundle {bundle} is damaged: {damage.Message}");
        LastAlert.ShowDamage(Path.GetFileName(bundle));
    }
}
