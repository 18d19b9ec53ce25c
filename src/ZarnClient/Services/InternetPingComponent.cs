using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Tells once whether there is a connection to the internet.</summary>
public sealed class InternetPingComponent : Component
{
    readonly string pingUri = ConfigIniDataFacade.Instance.GetStringValue("internetPingAddress");

    public void Get(Action<bool> connectivityResponse, int timeoutSeconds)
    {
        Start(Ping());

        IEnumerator<Wait> Ping()
        {
            using var request = HttpRequest.Get(pingUri, timeoutSeconds);
            while (!request.IsDone) yield return Wait.Frame;
            connectivityResponse(request.Error == "");
        }
    }
}
