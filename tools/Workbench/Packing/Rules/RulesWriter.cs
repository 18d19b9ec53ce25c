using System.Security.Cryptography;
using System.Text;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace Workbench.Packing.Rules;

/// <summary>Writes a table of rules, as a buffer if that can hold all rows, else as JSON. Its version is computed from its rows.</summary>
sealed class RulesWriter(PackingRun run, SingleColumns columns)
{
    public void Write<TRow>(string key, IEnumerable<TRow> rows, bool jsonOnly = false) where TRow : class, new()
    {
        var data = new RulesTable<TRow>.MappedData { rows = [.. rows] };
        columns.Change(key, data.rows);
        var version = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(JsonRecord.Write(data))), 0, 4);
        var root = new RulesTable<TRow>.MappedRoot
        {
            data = data,
            title = key,
            version = version,
            lastEditDate = "",
            id = key,
            comment = "",
        };
        if (!jsonOnly && FlatRecord.Write(root) is { } buffer) run.Write(key + "_binary.bytes", buffer);
        else run.Write(key + ".json", JsonRecord.Write(root));
    }
}
