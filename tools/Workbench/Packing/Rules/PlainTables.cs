/*
 * Fills tables whose rows are written out cell by cell. Write finds the row type at run time from
 * the table's facade in the rules registry and calls the generic WriteTable for it by reflection.
 * WriteTable matches the names in the heading to members of the row type, converts each cell with
 * Value and hands the rows to the RulesWriter. SingleColumns converts its cells with Value too, so
 * a cell follows the same rules in a plain table and in a "row" line.
 */
using System.Globalization;
using System.Reflection;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>
/// Tables that designers write row by row: a line with the names of the members, then a line for each row, with two blanks between columns.
/// "@powder-keg" is the id of that card, "1/2/3" a list, "Gold*100+@powder-keg*4" a list of rewards, "-" an empty value.
/// </summary>
sealed class PlainTables(CardIds cards)
{
    /// <summary>
    /// Looked up once and closed over a row type for each table. The lookup goes by name alone, so
    /// a second method called WriteTable would make it ambiguous.
    /// </summary>
    static readonly MethodInfo WriteRows = typeof(PlainTables).GetMethod(
        nameof(WriteTable), BindingFlags.Instance | BindingFlags.NonPublic)!;

    public void Write(Entry table, RulesWriter writer)
    {
        var keys = ZarnRulesDataKeysRegistry.Instance;
        keys.RegisterKeys();
        var facade = keys.KeysRegistry.FirstOrDefault(key => key.Id == table.Name)?.Facade
            ?? throw table.Mistake($"there is no table {table.Name}");
        // DoNotWrapExceptions lets a mistake from WriteTable come out as itself and not inside a
        // TargetInvocationException. A facade that is not IBinaryRulesData makes its table JSON
        // only.
        WriteRows.MakeGenericMethod(((IRulesRows)facade).Rows.GetType().GetElementType()!)
            .Invoke(this, BindingFlags.DoNotWrapExceptions, null, [table, writer, facade is not IBinaryRulesData], null);
    }

    void WriteTable<TRow>(Entry table, RulesWriter writer, bool jsonOnly) where TRow : class, new()
    {
        if (table.Children is not [var heading, .. var lines]) throw table.Mistake("a table begins with the names of its columns");
        var shape = RecordShape.Of(typeof(TRow)).Members;
        var members = Cells(heading)
            .Select(name => Array.Find(shape, member => member.Name == name) ?? throw heading.Mistake($"{table.Name} has no {name}"))
            .ToArray();
        // The rows are built lazily, while the writer copies them, so a mistake in a cell is
        // thrown from inside this call.
        writer.Write(table.Name, lines.Select(line =>
        {
            var cells = Cells(line);
            if (cells.Length != members.Length) throw line.Mistake($"{cells.Length} cells stand under {members.Length} columns");
            var row = new TRow();
            foreach (var (member, cell) in members.Zip(cells)) member.Set(row, Value(line, member.Type, cell));
            return row;
        }), jsonOnly);
    }

    /// <summary>
    /// Single blanks stay inside a cell. Wider gaps leave empty pieces, which are dropped, so an
    /// empty cell has to be written as "-" or the count of cells falls short.
    /// </summary>
    static string[] Cells(Entry line) => line.Line.Split("  ", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public object Value(Entry line, Type type, string cell)
    {
        try
        {
            if (type == typeof(string)) return cell == "-" ? "" : cell;
            if (type == typeof(bool)) return cell == "yes";
            if (type == typeof(Reward[])) return cell == "-" ? [] : cards.Rewards(cell);
            if (type == typeof(int[])) return cell == "-" ? [] : cell.Split('/').Select(cards.Number).ToArray();
            if (type == typeof(int)) return cards.Number(cell);
            // Enum.Parse separates flags by commas, so "A+B" is read as "A,B". The invariant
            // culture keeps "0.5" the same on each machine.
            return type.IsEnum ? Enum.Parse(type, cell.Replace('+', ',')) : Convert.ChangeType(cell, type, CultureInfo.InvariantCulture);
        }
        catch (Exception mistake) when (mistake is FormatException or ArgumentException or ContentException)
        {
            throw line.Mistake($"\"{cell}\": {mistake.Message}");
        }
    }
}
