/*
 * Passes requests for decisions to the service and hands each answer back to whoever asked. Init
 * hooks the two kinds of request, for bare parameters and for a picture message, to two handlers.
 * Both wrap the asker's callback and share Send, whose answer comes back in Receive.
 * RequestsInFlight goes up in Send and down again once the callback has run or the sending has
 * failed. Answers that come after DeInit are dropped.
 */
using System.Diagnostics;
using System.Text.Json;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>
/// Gets decisions for those who ask, and tells how long each took. They pass by the queue of requests, so that no error message and no
/// restart depends on them.
/// </summary>
public sealed class EngageManager
{
    public static EngageManager? Instance { get; private set; }

    public int RequestsInFlight { get; private set; }

    public void Init()
    {
        EngageSendDictionaryRequest.AddListener(this, SendDictionaryRequest);
        EngageSendImageRequest.AddListener(this, SendImageRequest);
        Instance = this;
    }

    public void DeInit()
    {
        Instance = null;
        Listening.End(this);
    }

    void SendDictionaryRequest(EngagementRequest request, Action<JsonElement?>? onDecided) => Send(request, decision =>
        onDecided?.Invoke(decision));

    void SendImageRequest(EngagementRequest request, Action<EngageImageMessage?>? onDecided) => Send(request, decision =>
    {
        // A decision without parameters and a picture that is not among the sprites both end in
        // null, so an asker who gets a message can rely on its picture being known.
        var message = decision is { } parameters ? new EngageImageMessage(parameters) : null;
        if (message is null || !Sprites.Names.Contains(message.Picture))
        {
            onDecided?.Invoke(null);
            return;
        }
        // NewsName is empty if the decision lacks it or gives something other than a string; then
        // no news counts as read.
        if (message.NewsName != "") TelemetryNewsRead.SendMessage(message.NewsName);
        onDecided?.Invoke(message);
    });

    void Send(EngagementRequest request, Action<JsonElement?> onDecided)
    {
        RequestsInFlight++;
        Breadcrumbs.Add($"EngageRequest: {request.DecisionPoint}, {RequestsInFlight}");
        var watch = Stopwatch.StartNew();
        try
        {
            var data = new { request.DecisionPoint, request.Parameters };
            GameSparksHostObject.Instance.Send(
                ServiceRequest.Event("EngagementDecision", new { data }), RequestTimeout.Short, answer =>
                    Receive(request, answer, watch.Elapsed, onDecided));
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Asking for the decision {request.DecisionPoint}");
            RequestsInFlight--;
        }
    }

    void Receive(EngagementRequest request, ServiceAnswer answer, TimeSpan time, Action<JsonElement?> onDecided)
    {
        // DeInit clears Instance, so an answer that comes later neither reaches the asker nor is
        // measured.
        if (Instance != this) return;
        if (answer.HasErrors) Report(request, answer, time);
        else Breadcrumbs.Add($"EngageResponse: {request.DecisionPoint}, {RequestsInFlight}");
        // Failed requests are timed here as well, in addition to what Report sends.
        TelemetryEngageRequestTiming.SendMessage(time, request.DecisionPoint);
        try
        {
            onDecided(answer.ScriptData?.Member("parameters"));
        }
        finally
        {
            // Whoever asks again in the callback is waited for, too.
            RequestsInFlight--;
        }
    }

    static void Report(EngagementRequest request, ServiceAnswer answer, TimeSpan time)
    {
        // The number is chosen here and not taken from the service: 408 for a timeout, 400 for
        // other errors.
        var status = answer.IsTimeout ? 408 : 400;
        Breadcrumbs.Add($"!Engage Error: {answer.ErrorText}");
        Breadcrumbs.Add($">StatusCode: {status}");
        Breadcrumbs.Add($">Flavour: {request.Flavour}");
        Breadcrumbs.Add($">DecisionPoint: {request.DecisionPoint}");
        TelemetryEngageRequestTimeout.SendMessage(time, request.DecisionPoint, status, answer.ErrorText);
    }
}
