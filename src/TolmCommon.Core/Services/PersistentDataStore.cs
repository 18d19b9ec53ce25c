namespace TolmCommon.Core;

/// <summary>
/// Text files in a folder for each build project and target, so that different builds don't share files. Errors are logged, and the result
/// is empty.
/// </summary>
public sealed class PersistentDataStore : IGameComponent
{
    public static PersistentDataStore? Instance { get; private set; }

    public string DirectoryPath
    {
        get
        {
            var build = Versioning.Instance.BuildManifest;
            var project = Named(build.projectId, "LocalProjectId");
            var target = Named(build.cloudBuildTargetName, "LocalCloudBuildTargetName");
            return $"{UserData.Folder}/{project}/{target}";

            static string Named(string name, string otherwise) => name == "" ? otherwise : name;
        }
    }

    public void Create()
    {
        CreateDir();
        Instance = this;
    }

    public void Destroy() => Instance = null;

    /// <summary>Creates the folder and those above it; without a name, the store's own folder.</summary>
    public void CreateDir(string? folderName = null)
    {
        var path = PathOf(folderName);
        try
        {
            Log.Message(Directory.Exists(path) ? $"Directory already exists: {path}" : $"Creating directory: {path}");
            Directory.CreateDirectory(path);
        }
        catch (Exception failure)
        {
            Log.Error($"30a147bfe5e64c24a0b3315df359dc44: Failed to create store directory {failure.Message}");
        }
        if (!Directory.Exists(path)) Log.Error("30a147bfe5e64c24a0b3315df359dc44: Directory not created.");
    }

    public string Read(string? fileName) => Read(fileName, text => text) ?? "";

    /// <summary>Returns the result of <paramref name="parse"/>. A file that can't be parsed is renamed and counts as missing.</summary>
    public T? Read<T>(string? fileName, Func<string, T?> parse) where T : class
    {
        if (string.IsNullOrEmpty(fileName)) return null;
        try
        {
            return StoredFile.Read(PathOf(fileName), parse);
        }
        catch (Exception failure)
        {
            Log.Error($"25dec14826914a69beb660872bb6871c: Failed to read store file {fileName}, {failure.Message}");
            return null;
        }
    }

    public bool FileExists(string? fileName) => !string.IsNullOrEmpty(fileName) && File.Exists(PathOf(fileName));

    /// <summary>Returns whether the file now contains the text. An empty text isn't written.</summary>
    public bool Write(string? fileName, string? text)
    {
        if (string.IsNullOrEmpty(fileName) || string.IsNullOrEmpty(text)) return false;
        try
        {
            StoredFile.Write(PathOf(fileName), text);
            return true;
        }
        catch (Exception failure)
        {
            Log.Error($"1b8a4a7c19f744059c60f3139e0fb5d1: Failed to write store directory {failure.Message}");
            return false;
        }
    }

    public void DeleteFile(string? fileName)
    {
        try
        {
            if (FileExists(fileName)) File.Delete(PathOf(fileName));
        }
        catch (Exception failure)
        {
            Log.Error($"7f1eef2a10d6478aa1489c156508c47e: {fileName} Failed to delete store file {failure.Message}");
        }
    }

    /// <summary>Deletes all files in the folder and below it, but not the folders.</summary>
    public void DeleteAll(string? folderName = null)
    {
        var path = PathOf(folderName);
        Breadcrumbs.Add($"dPDS:{path}", alwaysLog: true);
        try
        {
            if (!Directory.Exists(path)) return;
            foreach (var file in Directory.GetFiles(path)) File.Delete(file);
            foreach (var below in Directory.GetDirectories(path)) DeleteAll(Path.GetRelativePath(DirectoryPath, below));
        }
        catch (Exception failure)
        {
            Log.Error($"c7ec2f81e39140af872ebf3a417001ca: Failed to delete store file: {failure.Message}");
        }
    }

    /// <summary>In all its folders.</summary>
    [Offered]
    public int CountFiles()
    {
        try
        {
            return Directory.GetFiles(DirectoryPath, "*", SearchOption.AllDirectories).Length;
        }
        catch (Exception failure)
        {
            Log.Error($"8556f600779440a8ae3aff76904f948f: Failed to read cache size: {failure.Message}");
            return 0;
        }
    }

    string PathOf(string? name) => string.IsNullOrEmpty(name) ? DirectoryPath : $"{DirectoryPath}/{name}";
}
