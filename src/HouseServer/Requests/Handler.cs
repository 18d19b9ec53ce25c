using System.Reflection;

namespace HouseServer;

enum ProfileShape
{
    /// <summary>For requests that only store what the client has done already.</summary>
    None,

    /// <summary>All that a request may change, without what the player is editing.</summary>
    Core,

    Full,
}

/// <summary>
/// Marks what answers an event of the game: a static method that takes the visit and what the client sent. The codes are those
/// that the client can explain to the player.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class AnswersAttribute(string eventKey, ProfileShape shape = ProfileShape.None, params string[] explained) : Attribute
{
    public string EventKey => eventKey;
    public ProfileShape Shape => shape;
    public string[] Explained => explained;
}

/// <summary>An event that nobody answers yet gets an empty success.</summary>
sealed record Handler(ProfileShape Shape, string[] Explained, Action<Visit, Fields> Run)
{
    public static readonly Handler Nobody = new(ProfileShape.None, [], (_, _) => { });

    static readonly Dictionary<string, Handler> ByEventKey =
    (
        from type in typeof(Handler).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from answers in method.GetCustomAttributes<AnswersAttribute>()
        select (answers, run: method.CreateDelegate<Action<Visit, Fields>>())
    ).ToDictionary(found => found.answers.EventKey, found => new Handler(found.answers.Shape, found.answers.Explained, found.run));

    public static IEnumerable<string> EventKeys => ByEventKey.Keys;

    public static Handler For(string eventKey) => ByEventKey.GetValueOrDefault(eventKey, Nobody);
}
