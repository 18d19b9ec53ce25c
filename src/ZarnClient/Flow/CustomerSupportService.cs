using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Opens the help pages in the browser. The game doesn't restart when the player comes back from reading.</summary>
public static class CustomerSupportService
{
    /// <summary>Whether there are help pages at all.</summary>
    public static bool HasHelpCentre => HelpCentre.Length > 0;

    static string HelpCentre => ConfigIniDataFacade.Instance.GetStringValue("HelpCentreURL");

    public static void ShowFaq() => Open("/hc");

    /// <summary>There is only one article, about the player's data.</summary>
    public static void ShowPrivacyPolicy() => Open("/hc/en-us/articles/360005287513-Privacy-Policy");

    public static void SetNormalSoftAppResetDuration() => AppState.Instance.SetNormalSoftCloseDuration();

    static void Open(string page)
    {
        if (!HasHelpCentre) return;
        SetNormalSoftAppResetDuration();
        if (!AppResetStateController.IsBlocked) AppResetStateController.Block();
        Machine.Current.OpenAddress(HelpCentre + page);
        AppResetStateController.UnBlock(2);
    }
}
