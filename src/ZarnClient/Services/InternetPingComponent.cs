/*
 * Sends one request to the configured ping address, waits for it frame by frame in a coroutine,
 * and calls back with true only if the error text is empty.
 */
using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Tells once whether there is a connection to the internet.</summary>
public sealed class InternetPingComponent : Component
{
    public void Get(Action<bool> connectivityResponse, int timeoutSeconds)
    {
        Start(Ping());

        IEnumerator<Wait> Ping()
        {
            using var request = HttpRequest.Get(ConfigIniDataFacade.Instance.GetStringValue("internetPingAddress"), timeoutSeconds);
            while (!request.IsDone) yield return Wait.Frame;
            connectivityResponse(request.Error == "");
        }
    }
}
