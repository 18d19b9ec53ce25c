using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>One request while it is worked on: who asks, when, and what he will hear.</summary>
sealed class Visit(Database database, PlayerStore players, Chance chance, Rivals rivals)
{
    public Database Database => database;
    public PlayerStore Players => players;
    public Chance Chance => chance;
    public Rivals Rivals => rivals;
    public Answer Answer { get; } = new();

    /// <summary>What has changed while he was away.</summary>
    public List<WYWASummary> Away { get; } = [];

    public PlayerFile Player => players.Current ?? throw new Refusal("PERMISSION_DENIED", "nobody has signed in");
    public PlayerProfile Profile => Player.Profile;
    public Notes Notes => Player.Notes;

    /// <summary>Milliseconds of the service's clock.</summary>
    public long Now => players.Now;

    /// <summary>By the calendar on the player's wall.</summary>
    public DateOnly LocalDay(long timestamp) =>
        DateOnly.FromDateTime(BackendManager.ServerTimestampToDateTime(timestamp).AddHours(Profile.UtcOffset));

    /// <summary>New dice for this player each time.</summary>
    public Dice Roll(string stream) => chance.For(stream, Player.Id, ++Notes.Rolls);

    public void Earn(CurrencyType currency, int amount, string cause)
    {
        if (amount == 0) return;
        Profile.OffsetCurrencyAmount(currency, amount);
        Audit.Enter(database, Player.Id, Now, cause, currency, amount);
    }

    public void Pay(CurrencyType currency, int amount, string cause)
    {
        if (Profile.GetCurrencyAmount(currency) < amount) throw new Refusal("CANNOT_AFFORD_COST", $"{amount} {currency} for {cause}");
        Earn(currency, -amount, cause);
    }
}
