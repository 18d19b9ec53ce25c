using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading.Channels;

namespace TolmCommon.Core;

/// <summary>
/// The story of a game, one event a line, in <c>events.jsonl</c> in the data folder. It never leaves this machine. Nobody waits for the
/// disk: lines are kept until <see cref="Upload"/> is called or many have gathered, and are then written beside the game.
/// </summary>
public static class EventBook
{
    const int MostWaiting = 4096, EnoughToWrite = 256, LongestFile = 8 << 20;

    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);
    static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };
    static readonly Channel<string> Waiting = Channel.CreateBounded<string>(MostWaiting);

    static Task writing = Task.CompletedTask;
    static string user = "";
    static int? dropped;

    public static string FilePath => UserData.PathOf("events.jsonl");

    public static bool HasStarted { get; private set; }
    public static bool IsUploading => !writing.IsCompleted;

    /// <summary>False from the moment when the disk refuses a line until the next start.</summary>
    public static bool CanWrite { get; private set; } = true;

    public static void Start(string userId) => (user, HasStarted, CanWrite) = (userId, true, true);

    /// <summary>Notes an event for one of those who want to know: "analytics", "attribution" or "social".</summary>
    public static void Record(string to, string name, IReadOnlyDictionary<string, object?> parameters)
    {
        if (!CanWrite) return;
        var at = Clock.UtcNow.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture);
        var line = JsonSerializer.Serialize(new { at, to, user, @event = name, dropped, parameters }, Format);
        dropped = Waiting.Writer.TryWrite(line) ? null : (dropped ?? 0) + 1;
        if (Waiting.Reader.Count >= EnoughToWrite) Upload();
    }

    /// <summary>Writes what has gathered, unless it is being written already.</summary>
    public static void Upload()
    {
        if (CanWrite && !IsUploading && Waiting.Reader.Count > 0) writing = Task.Run(Write);
    }

    public static void Stop()
    {
        HasStarted = false;
        Upload();
    }

    /// <summary>For the end of the program: waits until all is written, but not for long.</summary>
    public static void End()
    {
        var deadline = Task.Delay(LongestWait);
        while (Task.WaitAny(writing, deadline) == 0 && CanWrite && Waiting.Reader.Count > 0) Upload();
    }

    static void Write()
    {
        try
        {
            Directory.CreateDirectory(UserData.Folder);
            if (File.Exists(FilePath) && new FileInfo(FilePath).Length > LongestFile)
                File.Move(FilePath, UserData.PathOf("events.previous.jsonl"), overwrite: true);
            using var file = File.AppendText(FilePath);
            while (Waiting.Reader.TryRead(out var line)) file.WriteLine(line);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            CanWrite = false;
            while (Waiting.Reader.TryRead(out _)) { }
            Log.Warning($"No more events are written: {failure.Message}");
        }
    }
}
