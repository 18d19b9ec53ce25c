using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using TolmCommon.Core.Records;
using ZarnCore;

namespace Workbench.Battles;

sealed class RecordingRefusedException(string message) : Exception(message);

/// <summary>
/// A recorded battle: both sides, the version of the rules, and the players' inputs. A checksum in the first line shows whether the file is
/// complete. A second file has the checksum of every turn, for comparison with a replay.
/// </summary>
sealed record Recording(string Rules, int Seed, Fighter Attacker, Fighter Defender, string Battle)
{
    /// <summary>The checksum of every turn, if that file exists.</summary>
    public static string[] Checksums(string file) => File.Exists(BesideOf(file)) ? File.ReadAllLines(BesideOf(file)) : [];

    public static void Save(string file, Match match, IEnumerable<string> checksums)
    {
        var battle = Convert.ToBase64String(match.Battle.TakeRecording());
        var content = JsonSerializer.Serialize(
            new Recording(RulesNow, match.Seed, match.Attacker, match.Defender, battle));
        File.WriteAllText(file, $"{SumOf(content)}\n{content}");
        File.WriteAllLines(BesideOf(file), checksums);
    }

    public static Recording Load(string file)
    {
        if (!File.Exists(file)) throw new RecordingRefusedException("there is no such file");
        if (File.ReadAllText(file).Split('\n') is not [var sum, var content] || sum != SumOf(content))
            throw new RecordingRefusedException("the recording is cut short or was altered");
        var recording = JsonSerializer.Deserialize<Recording>(content)!;
        return recording.Rules == RulesNow ? recording : throw new RecordingRefusedException("the battle was fought under other rules");
    }

    /// <summary>The battle as it begins anew, with the inputs of then.</summary>
    public Match Replay()
    {
        try
        {
            return Match.Replay(Convert.FromBase64String(Battle), Attacker, Defender, Seed);
        }
        catch (RecordException damage)
        {
            throw new RecordingRefusedException(damage.Message);
        }
    }

    static string BesideOf(string file) => file + ".ticks";

    static string RulesNow => ZarnRulesDataKeysRegistry.Instance.GenerateSimVersions();

    static string SumOf(string content) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(content)));
}
