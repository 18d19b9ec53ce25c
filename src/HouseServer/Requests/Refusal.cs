namespace HouseServer;

/// <summary>
/// Refuses a request, which then changes nothing. If the client can't explain the error code to the player, it gets a fresh profile
/// instead.
/// </summary>
sealed class Refusal(string code, string reason, object? data = null) : Exception(reason)
{
    public string Code => code;
    public object? Details => data;

    public static Refusal BadData(string reason) => new("BAD_DATA", reason);
}
