namespace TolmCommon.Core.RulesDataSets;

/// <summary>The facade of a table of named values. The record with them is made anew whenever the table has changed.</summary>
public abstract class TuningDataFacade<TFacade, TValues> : Singleton<TFacade>, IBasicTuningData
    where TFacade : TuningDataFacade<TFacade, TValues>, new()
    where TValues : class, new()
{
    TValues values = new();
    BasicTuningData.MappedRows[]? readFrom;

    public BasicTuningData BasicTuningData { get; set; } = new();
    public IEnumerable<string> Keys => TuningRecord.KeysOf(typeof(TValues));
    public TValues Values => BasicTuningData.Rows == readFrom ? values : Read();

    TValues Read()
    {
        var table = BasicTuningData;
        table.RequireRows(typeof(TValues).Name);
        values = (TValues)TuningRecord.Read(typeof(TValues), table);
        readFrom = table.Rows;
        return values;
    }
}
