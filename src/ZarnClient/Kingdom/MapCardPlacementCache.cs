using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Remembers how the player's buildings stood on the map when he began to place cards, and finds out what it takes to get back there, or
/// what he has changed since.
/// </summary>
public sealed class MapCardPlacementCache(FortressInfo fortress)
{
    readonly List<(int CardId, Int2 Hex)> before = Standing(fortress);

    /// <summary>
    /// Takes away what is new, leads back what has moved, and puts up again what is gone, in this order. Buildings of a kind are alike. Two
    /// cards never share a hex: where they stand on each other's places, one of them waits on a free hex.
    /// </summary>
    /// <param name="isFree">Whether a building could wait there.</param>
    public void Restore(
        FortressInfo now, Func<Int2, bool> isFree, IEnumerable<Int2> land, Action<int, Int2> onAdd, Action<Int2> onRemove,
        Action<int, Int2, Int2> onMove)
    {
        var standing = Standing(now);
        var missing = before.Except(standing).ToList();
        var moves = new List<(int CardId, Int2 From, Int2 To)>();
        foreach (var (cardId, hex) in standing.Except(before))
        {
            var home = missing.FindIndex(one => one.CardId == cardId);
            if (home < 0) onRemove(hex);
            else
            {
                moves.Add((cardId, hex, missing[home].Hex));
                missing.RemoveAt(home);
            }
        }
        while (moves.Count > 0)
        {
            var next = moves.FindIndex(move => !moves.Exists(other => other.From == move.To));
            var (cardId, from, to) = moves[Math.Max(0, next)];
            if (next >= 0) moves.RemoveAt(next);
            else
            {
                // everybody waits for another one
                var aside = land.Where(isFree).Except(moves.Select(move => move.To)).Cast<Int2?>().FirstOrDefault();
                if (aside is null) break;
                moves[0] = (cardId, aside.Value, to);
                to = aside.Value;
            }
            onMove(cardId, from, to);
        }
        foreach (var (cardId, hex) in missing) onAdd(cardId, hex);
    }

    public bool IsAsBefore(FortressInfo now) => before.ToHashSet().SetEquals(Standing(now));

    /// <summary>Each card that there is one more or one less of (true).</summary>
    public IEnumerable<(int CardId, bool WasRemoved)> Changes(FortressInfo now)
    {
        var standing = Standing(now);
        foreach (var cardId in before.Concat(standing).Select(one => one.CardId).Distinct())
        {
            var more = standing.Count(one => one.CardId == cardId) - before.Count(one => one.CardId == cardId);
            for (var i = 0; i < Math.Abs(more); i++) yield return (cardId, more < 0);
        }
    }

    static List<(int CardId, Int2 Hex)> Standing(FortressInfo fortress) =>
    [
        .. from placed in fortress.KingdomCardsPlaced
           where placed.Hex is not null
           select (placed.CardId, fortress.Position + new Int2(placed.Hex!.X, placed.Hex.Y)),
    ];
}
