namespace HouseServer;

/// <summary>
/// The house doesn't do what was asked, and nothing changes. Where the client can't explain the reason to the player, it gets a
/// fresh profile instead and sees for itself.
/// </summary>
sealed class Refusal(string code, string reason, object? data = null) : Exception(reason)
{
    public string Code => code;
    public object? Details => data;

    public static Refusal BadData(string reason) => new("BAD_DATA", reason);
}
