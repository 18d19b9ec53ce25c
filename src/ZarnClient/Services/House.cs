using TolmCommon.Client;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Asks the game service on behalf of the player.</summary>
public static class House
{
    public static IBackendCommunicator Service => BackendManager.Instance!.Communicator!;

    /// <summary>
    /// <c>var answer = await House.WhileHandsAreTied(service => service.StartOpenVault(id));</c> The hands are free again as soon as there
    /// is an answer, whatever it says.
    /// </summary>
    /// <param name="waitingFor">What the player reads if it takes long.</param>
    public static async Task<T> WhileHandsAreTied<T>(
        Func<IBackendCommunicator, Task<T>> ask, string waitingFor = "$DLG_WAIT_MSG_SERVER_CALL")
    {
        // in the gallery there is nobody who answers
        if (BackendManager.Instance?.Communicator is not { } service) return await new TaskCompletionSource<T>().Task;
        using (Hands.Tie(waitingFor)) return await ask(service);
    }

    /// <summary>
    /// Whether the service has agreed. If it hasn't, nothing has changed, and the player hears the reason without the caller's doing.
    /// </summary>
    /// <param name="explained">Better words for some reasons, where the usual ones don't fit.</param>
    public static bool Agrees(BackendResponse answer, IReadOnlyDictionary<ErrorCode, string>? explained = null)
    {
        var state = answer.BaseResponse;
        if (state.HasErrors && BackendManager.Instance?.ErrorHandler?.TryShowError(state.ErrorContainer.ErrorCode, explained, null) == true)
            state.ErrorsHandled = true;
        return !state.HasErrors;
    }
}
