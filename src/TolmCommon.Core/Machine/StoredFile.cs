using System.Text;

namespace TolmCommon.Core;

/// <summary>Writes text files either completely or not at all, even if the program is killed meanwhile.</summary>
public static class StoredFile
{
    static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    public static void Write(string path, string text)
    {
        var unfinished = path + ".new";
        File.WriteAllText(unfinished, text, StrictUtf8);
        File.Move(unfinished, path, overwrite: true);
    }

    /// <summary>
    /// Reads a file and returns the result of <paramref name="parse"/>, or null if there is no file. A file that can't be parsed is renamed
    /// and logged, and counts as missing.
    /// </summary>
    /// <param name="onDamage">Called with the name that the damaged file has now.</param>
    public static T? Read<T>(string path, Func<string, T?> parse, Action<string>? onDamage = null) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            var text = File.ReadAllText(path, StrictUtf8);
            return text.Contains('\0') ? throw new InvalidDataException("it holds zeros") : parse(text);
        }
        catch (Exception failure) when (failure is not (IOException or UnauthorizedAccessException))
        {
            var aside = path + ".damaged";
            File.Move(path, aside, overwrite: true);
            Log.Error($"{path} is damaged and was kept aside as {aside}: {failure.Message}");
            onDamage?.Invoke(aside);
            return null;
        }
    }
}
