using System.Reflection;

namespace HouseServer;

enum ProfileShape
{
    /// <summary>For requests that only store what the client has already changed.</summary>
    None,

    /// <summary>Everything that a request may change, without what the player is editing at the moment.</summary>
    Core,

    Full,
}

/// <summary>Marks a static method that answers a request with this event key. It takes the visit and the request's fields.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class AnswersAttribute(string eventKey, ProfileShape shape = ProfileShape.None) : Attribute
{
    public string EventKey => eventKey;
    public ProfileShape Shape => shape;
}

/// <summary>The method that answers a kind of request.</summary>
sealed record Handler(ProfileShape Shape, Action<Visit, Fields> Run)
{
    static readonly Dictionary<string, Handler> ByEventKey =
    (
        from type in typeof(Handler).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from answers in method.GetCustomAttributes<AnswersAttribute>()
        select (answers, run: method.CreateDelegate<Action<Visit, Fields>>())
    ).ToDictionary(found => found.answers.EventKey, found => new Handler(found.answers.Shape, found.run));

    public static Handler For(string eventKey) =>
        ByEventKey.GetValueOrDefault(eventKey) ?? throw new InvalidOperationException($"Nobody answers {eventKey}");
}
