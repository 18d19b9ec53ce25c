namespace TolmCommon.Core;

/// <summary>The folder with everything that the game stores on this machine; <c>--data DIR</c> sets another one.</summary>
public static class UserData
{
    public static string Folder { get; private set; } = FolderOfThisUser();

    public static void UseFolder(string folder) => Folder = Path.GetFullPath(folder);

    /// <summary>The system's folder for such things may not be there yet.</summary>
    public static string FolderOfThisUser()
    {
        const Environment.SpecialFolder shared = Environment.SpecialFolder.LocalApplicationData;
        return Path.Combine(Environment.GetFolderPath(shared, Environment.SpecialFolderOption.DoNotVerify), "Halvane");
    }

    public static string PathOf(string name) => Path.Combine(Folder, name);
}
