using System.Security.Cryptography;
using System.Text;

namespace TolmCommon.Core;

/// <summary>
/// The computer's user. The code recognises him again, tells nothing about him, and must not be logged.
/// </summary>
public sealed record MachineAccount(string Name, string Code)
{
    public static MachineAccount OfThisUser { get; } = new(Environment.UserName, CodeOf($"{MachineId()}/{Environment.UserName}"));

    static string CodeOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    static string MachineId()
    {
        const string File = "/etc/machine-id";
        return System.IO.File.Exists(File) ? System.IO.File.ReadAllText(File).Trim() : Environment.MachineName;
    }
}
