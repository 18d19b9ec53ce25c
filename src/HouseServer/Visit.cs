using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A message that the client gets without having asked.</summary>
public sealed record Push(string ExtCode, string Data);

/// <summary>A request while it is being answered: the player, the time and the answer.</summary>
sealed class Visit(Database database, PlayerStore players, Chance chance, Rivals rivals, Lazy<KingdomMap> map)
{
    public Database Database => database;
    public PlayerStore Players => players;
    public Chance Chance => chance;
    public Rivals Rivals => rivals;
    public KingdomMap Map => map.Value;
    public Answer Answer { get; } = new();

    /// <summary>What the client is told beside the answer, as soon as everything is stored.</summary>
    public List<Push> Pushes { get; } = [];

    /// <summary>What has happened while the player was away.</summary>
    public List<WYWASummary> Away { get; } = [];

    public PlayerFile Player => players.Current ?? throw new Refusal("PERMISSION_DENIED", "nobody has signed in");
    public PlayerProfile Profile => Player.Profile;
    public Notes Notes => Player.Notes;

    /// <summary>The service's time in milliseconds.</summary>
    public long Now => players.Now;

    /// <summary>The date in the player's time zone.</summary>
    public DateOnly LocalDay(long timestamp) =>
        DateOnly.FromDateTime(BackendManager.ServerTimestampToDateTime(timestamp).AddHours(Profile.UtcOffset));

    /// <summary>New random numbers for this player with each call.</summary>
    public Dice Roll(string stream) => chance.For(stream, Player.Id, ++Notes.Rolls);

    public void Push(string extCode, object data) => Pushes.Add(new(extCode, ModelJson.Write(data)));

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
