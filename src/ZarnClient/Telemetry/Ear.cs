/*
 * Pairs the act of subscribing to an event with the act of unsubscribing, so that a catalogue can
 * list what it hears as plain rows. Each factory wraps the given function in a listener that
 * passes the event's values on and records the result. Nothing is heard until Join is called,
 * which DeltaDNAManager does for all rows once the player is known. All listeners run through
 * Record, which swallows and logs failures.
 */
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Hears one kind of event and records what is told of it, if anything. Join and leave must be called in pairs.</summary>
sealed record Ear(Action Join, Action Leave)
{
    public static Ear On<E>(Func<AnalyticsEvent?> tell) where E : StaticBaseEvent<E>
    {
        // Kept in a variable so that Join and Leave pass the same delegate. Two lambdas written
        // out separately would be different delegates, and Leave would remove nothing.
        var record = () => Record(tell);
        return new(() => StaticBaseEvent<E>.AddListener(record), () => StaticBaseEvent<E>.RemoveListener(record));
    }

    public static Ear On<E, T>(Func<T, AnalyticsEvent?> tell) where E : StaticBaseEvent<E, T>
    {
        // The call to tell is wrapped in another function so that it runs inside the try of
        // Record; called directly here, its failure would reach the sender.
        var record = (T sent) => Record(() => tell(sent));
        return new(() => StaticBaseEvent<E, T>.AddListener(record), () => StaticBaseEvent<E, T>.RemoveListener(record));
    }

    public static Ear On<E, T, U>(Func<T, U, AnalyticsEvent?> tell) where E : StaticBaseEvent<E, T, U>
    {
        var record = (T first, U second) => Record(() => tell(first, second));
        return new(() => StaticBaseEvent<E, T, U>.AddListener(record), () => StaticBaseEvent<E, T, U>.RemoveListener(record));
    }

    public static Ear On<E, T, U, V>(Func<T, U, V, AnalyticsEvent?> tell) where E : StaticBaseEvent<E, T, U, V>
    {
        var record = (T first, U second, V third) => Record(() => tell(first, second, third));
        return new(() => StaticBaseEvent<E, T, U, V>.AddListener(record), () => StaticBaseEvent<E, T, U, V>.RemoveListener(record));
    }

    /// <summary>
    /// Four values are the most that these overloads carry; an event with more needs a further one
    /// built in the same way.
    /// </summary>
    public static Ear On<E, T, U, V, W>(Func<T, U, V, W, AnalyticsEvent?> tell) where E : StaticBaseEvent<E, T, U, V, W>
    {
        var record = (T first, U second, V third, W fourth) => Record(() => tell(first, second, third, fourth));
        return new(() => StaticBaseEvent<E, T, U, V, W>.AddListener(record), () => StaticBaseEvent<E, T, U, V, W>.RemoveListener(record));
    }

    /// <summary>Hears an event of the bus.</summary>
    public static Ear OnBus<E>(Func<E, AnalyticsEvent?> tell) where E : GameEvent
    {
        // Added to the bus without an owner, so the listener is removed by its delegate, through
        // Leave.
        var record = (E sent) => Record(() => tell(sent));
        return new(() => EventManager.Instance.AddListener<E>(record), () => EventManager.Instance.RemoveListener<E>(record));
    }

    /// <summary>A failure here must not reach the screen that has sent the event.</summary>
    static void Record(Func<AnalyticsEvent?> tell)
    {
        try
        {
            // Null means that there is nothing to tell, or that the handler has already recorded
            // its events itself.
            if (tell() is { } told) DeltaDNAManager.RecordEvent(told);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "An event could not be recorded");
        }
    }
}
