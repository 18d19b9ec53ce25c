using System.Text;

namespace TolmCommon.Core;

/// <summary>Text files that are written whole or not at all, even when the program is killed meanwhile.</summary>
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
    /// What <paramref name="parse"/> makes of the text; none without a file. A file that doesn't parse counts as missing: it is
    /// kept aside and logged.
    /// </summary>
    public static T? Read<T>(string path, Func<string, T?> parse) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            var text = File.ReadAllText(path, StrictUtf8);
            return text.Contains('\0') ? throw new InvalidDataException("it holds zeros") : parse(text);
        }
        catch (Exception failure) when (failure is not (IOException or UnauthorizedAccessException))
        {
            File.Move(path, path + ".damaged", overwrite: true);
            Log.Error($"{path} is damaged and was kept aside as {path}.damaged: {failure.Message}");
            return null;
        }
    }
}
