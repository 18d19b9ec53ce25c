using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.GameModes;

/// <summary>Chooses the machine's language, or English.</summary>
public sealed class GameModeSelectLanguage : StartUpStep
{
    static readonly string[] Spoken = ["fr-fr", "de-de", "it-it", "pt-br", "ru-ru", "es-es", "tr-tr", "zh-cn"];

    protected override void Update(float seconds)
    {
        SetLanguageSelection();
        StringTableComponent.Instance?.Populate(LanguageSelection.Instance.ISOCode);
        SetNextState();
    }

    static void SetLanguageSelection()
    {
        var language = Machine.Current.Device.Language.TwoLetterISOLanguageName;
        LanguageSelection.Instance.ISOCode = Array.Find(Spoken, code => code.StartsWith(language, StringComparison.Ordinal)) ?? "en-us";
    }

    static void SetNextState()
    {
        const string Key = LanguageSelection.PlayerPrefKeySessionSelectedLanguage;
        var code = LanguageSelection.Instance.ISOCode;
        if (Preferences.GetString(Key) != code)
        {
            Preferences.SetString(Key, code);
            Breadcrumbs.Add($"Selected language changed: {code}", false, true);
            EventManager.Instance.SendEvent(new SelectedLanguageChanged());
        }
        GoTo<ZarnCore.GameModes.GameModeSupportedDeviceCheck>();
    }
}
