/*
 * Derives the language code from the machine's language, fills the string table and goes on to the
 * device check, all in one Update. The code has to be set first, since the table and the stored
 * preference both take it from LanguageSelection.
 */
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.GameModes;

/// <summary>Chooses the machine's language, or English.</summary>
public sealed class GameModeSelectLanguage : StartUpStep
{
    protected override void Update(float seconds)
    {
        SetLanguageSelection();
        StringTableComponent.Instance?.Populate(LanguageSelection.Instance.ISOCode);
        SetNextState();
    }

    static void SetLanguageSelection()
    {
        var language = Machine.Current.Device.Language.TwoLetterISOLanguageName;
        // The first code that begins with the two letters wins, so the order of Languages decides
        // between regional variants. "en" would match "en-us".
        LanguageSelection.Instance.ISOCode =
            StringTableComponent.Languages.FirstOrDefault(code => code.StartsWith(language, StringComparison.Ordinal)) ?? "en-us";
    }

    static void SetNextState()
    {
        const string Key = LanguageSelection.PlayerPrefKeySessionSelectedLanguage;
        var code = LanguageSelection.Instance.ISOCode;
        // Compares with the code stored by an earlier start, so the event goes out only after a
        // change.
        if (Preferences.GetString(Key) != code)
        {
            Preferences.SetString(Key, code);
            Breadcrumbs.Add($"Selected language changed: {code}", alwaysLog: true);
            EventManager.Instance.SendEvent(new SelectedLanguageChanged());
        }
        GoTo<ZarnCore.GameModes.GameModeSupportedDeviceCheck>();
    }
}
