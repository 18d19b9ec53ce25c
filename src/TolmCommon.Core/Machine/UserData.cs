namespace TolmCommon.Core;

/// <summary>The folder with everything that the game stores on this machine; <c>--data DIR</c> sets another one.</summary>
public static class UserData
{
    public static string Folder { get; private set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Halvane");

    public static void UseFolder(string folder) => Folder = Path.GetFullPath(folder);

    public static string PathOf(string name) => Path.Combine(Folder, name);
}
