/*
 * Holds one language code for the whole process, which stays "en-us" until set.
 */
namespace TolmCommon.Core;

/// <summary>The language of the game.</summary>
public sealed class LanguageSelection : Singleton<LanguageSelection>
{
    public const string PlayerPrefKeySessionSelectedLanguage = "SessionSelectedLanguage";

    public string ISOCode { get; set; } = "en-us";
}
