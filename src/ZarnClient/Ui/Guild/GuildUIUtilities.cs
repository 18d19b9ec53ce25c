using TolmCommon.Client;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>Functions that several guild screens use.</summary>
public static class GuildUIUtilities
{
    static readonly string[] MemberRankLocKeys =
    [
        "$GUILD_RANK_MEMBER", "$GUILD_RANK_VETERAN", "$GUILD_RANK_OFFICER", "$GUILD_RANK_COLEADER", "$GUILD_RANK_LEADER",
    ];

    public static string GetLocalizedString(MemberRank rank) => StringTableComponent.Instance?.Localize(MemberRankLocKeys[(int)rank]) ?? "";

    public static string Number(int number) => number.ToString("N0", StringTableComponent.CultureInfo);

    /// <summary>Blocks input until the game service has answered. Does nothing if there is no service, as in the gallery.</summary>
    /// <param name="isUpdate">What is asked about is shown already, so the player can go on meanwhile.</param>
    public static void Ask<T>(Action<IBackendCommunicator, Action<T>> question, Action<T> onAnswer, bool isUpdate = false)
        where T : BackendResponse
    {
        if (BackendManager.Instance?.Communicator is not { } backend) return;
        if (!isUpdate) BlockInputCountIncWithMessage.SendMessage("$DLG_WAIT_MSG_SERVER_CALL", InputBlocker.DefaultMessageDelay);
        question(backend, answer =>
        {
            if (!isUpdate) BlockInputCountDecWithMessage.SendMessage();
            onAnswer(answer);
        });
    }

    /// <summary>If the request failed, shows the caller's text for the error. Other errors are left to the default handler.</summary>
    /// <returns>Whether the request succeeded.</returns>
    public static bool Succeeded(BaseResponseData answer, IReadOnlyDictionary<ErrorCode, string> explained, Action? onButton = null)
    {
        if (!answer.HasErrors) return true;
        answer.ErrorsHandled |= BackendManager.Instance!.ErrorHandler?.TryShowError(answer.ErrorContainer.ErrorCode, explained, onButton)
            == true;
        return false;
    }
}
