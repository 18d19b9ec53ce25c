using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Every change of a balance is written into a ledger. Comparing both finds payments that were made twice or not at all.</summary>
static class Audit
{
    const int LongestLedger = 5000;

    public static IEnumerable<string> Mistakes(Database database, long player, PlayerProfile profile)
    {
        foreach (var (currency, sum) in Sums(database, player))
            if (profile.GetCurrencyAmount(currency) is var balance && balance != sum)
                yield return $"{balance} {currency} where the ledger says {sum}";
        foreach (var cause in database.Rows(
            "SELECT cause FROM ledger WHERE player = ?1 AND cause LIKE 'battle %' GROUP BY cause, currency HAVING count(*) > 1",
            row => row.GetString(0),
            player))
        {
            yield return $"{cause} was paid twice";
        }
    }

    /// <summary>Replaces old lines of the ledger by one line with their sum for each currency.</summary>
    public static void Shorten(Database database, long player, long now)
    {
        if (database.Value<long>("SELECT count(*) FROM ledger WHERE player = ?1", player) <= LongestLedger) return;
        var sums = Sums(database, player);
        database.Execute("DELETE FROM ledger WHERE player = ?1", player);
        foreach (var (currency, sum) in sums) Enter(database, player, now, "carried over", currency, sum);
    }

    public static void Enter(Database database, long player, long now, string cause, CurrencyType currency, int amount) =>
        database.Execute(
            "INSERT INTO ledger(player, at, cause, currency, amount) VALUES(?1, ?2, ?3, ?4, ?5)",
            player, now, cause, (int)currency, amount);

    static List<(CurrencyType Currency, int Sum)> Sums(Database database, long player) =>
        database.Rows(
            "SELECT currency, sum(amount) FROM ledger WHERE player = ?1 GROUP BY currency",
            row => ((CurrencyType)row.GetInt32(0), row.GetInt32(1)),
            player);
}
