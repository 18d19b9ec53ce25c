using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace Workbench.Packing.Rules;

/// <summary>
/// What the words of a thing don't say can be written by the name of its column: "row characterRenderingData: rotationspeed 300" below the
/// thing changes its row in that table.
/// </summary>
sealed class SingleColumns(Catalogue catalogue, PlainTables values)
{
    readonly ILookup<string, (Entry line, Entry thing)> lines =
        catalogue.All.SelectMany(Lines).ToLookup(found => found.line.Name);

    public void Change<TRow>(string table, TRow[] rows) where TRow : class
    {
        if (!lines.Contains(table)) return;
        var members = RecordShape.Of(typeof(TRow)).Members;
        var key = Array.Find(members, member => member.Info.IsDefined(typeof(RowKeyAttribute), true))!;
        foreach (var (line, thing) in lines[table])
        {
            var id = IdIn(table, thing);
            var row = Array.Find(rows, row => Equals(key.Get(row), id)) ?? throw line.Mistake($"{table} has no row for {thing.Name}");
            foreach (var column in line.Fields)
            {
                var member = Array.Find(members, member => member.Name == column)
                    ?? throw line.Mistake($"{table} has no {column}, but {string.Join(", ", members.Select(member => member.Name))}");
                member.Set(row, values.Value(line, member.Type, line.Words(column)!));
            }
        }
    }

    /// <summary>Cards and projectiles have ids of their own.</summary>
    static int IdIn(string table, Entry thing) =>
        table.StartsWith("card", StringComparison.Ordinal) ? CardRows.IdOf(thing)
        : table.StartsWith("projectile", StringComparison.Ordinal) ? AbilityRows.ProjectileOf(thing)
        : thing.NeededId;

    static IEnumerable<(Entry line, Entry thing)> Lines(Entry thing) =>
        thing.Children.SelectMany(child => child.Kind == "row" ? [(child, thing)] : Lines(child));
}
