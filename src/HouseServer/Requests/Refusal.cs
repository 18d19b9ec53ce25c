namespace HouseServer;

/// <summary>Refuses a request, which then changes nothing. The client gets the code, and a fresh profile.</summary>
sealed class Refusal(string code, string reason, object? data = null) : Exception(reason)
{
    public string Code => code;
    public object? Details => data;

    /// <summary>No player can ask for this, so somebody should hear of it.</summary>
    public bool IsMistake { get; private init; }

    /// <summary>What a hasty or late player asks for: it is done already, or has just run out.</summary>
    public static Refusal TooLate(string reason) => new("ACTION_HAS_NO_EFFECT", reason);

    /// <summary>What the client lets no player ask for.</summary>
    public static Refusal BadData(string reason) => new("BAD_DATA", reason) { IsMistake = true };
}
