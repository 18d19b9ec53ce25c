/*
 * Checks that rules tables survive the way through JSON and through FlatBuffers, and that bad
 * input is refused without touching what was loaded before. Records filled by reflection serve as
 * input, so new members are covered as soon as they carry a slot. The damage tests bind an intact
 * set first and then a broken one through the same loader, expecting a RecordException and the old
 * rows.
 */
using System.Reflection;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;
using ZarnCore.FlatBuffersAutoGen;

namespace Core.Tests.Rules;

/// <summary>Tests both stored forms of the tables, intact and damaged.</summary>
public class TableFormTests : CoreTest
{
    /// <summary>
    /// Counts up through one test, so that neighbouring members differ and a mix-up of two slots
    /// shows.
    /// </summary>
    int next;

    /// <summary>A record in which every member that a buffer can store has a different value.</summary>
    object Filled(Type type)
    {
        // Works by recursion: simple types return at once, arrays get two elements, and records
        // are filled slot by slot. Members without a SlotAttribute keep their defaults, since no
        // buffer stores them.
        if (type == typeof(string)) return $"text {++next}";
        if (type == typeof(bool)) return true;
        // The remainder keeps the day between 1 and 28, which February has too.
        if (type == typeof(DateTime)) return new DateTime(2030, 1, ++next % 28 + 1, 0, 0, 0, DateTimeKind.Utc);
        if (type.IsEnum) return Enum.ToObject(type, ++next);
        // Staying below 120 lets the number fit even the smallest integer types, whose limit is
        // 127.
        if (type.IsPrimitive) return Convert.ChangeType(++next % 120, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 2);
            for (var i = 0; i < array.Length; i++) array.SetValue(Filled(type.GetElementType()!), i);
            return array;
        }
        var record = Activator.CreateInstance(type)!;
        // Nullable fields are filled with their underlying type, because an empty one would prove
        // nothing.
        foreach (var field in type.GetFields())
            if (field.IsDefined(typeof(SlotAttribute)))
                field.SetValue(record, Filled(Nullable.GetUnderlyingType(field.FieldType) ?? field.FieldType));
        foreach (var property in type.GetProperties())
            if (property.IsDefined(typeof(SlotAttribute))) property.SetValue(record, Filled(property.PropertyType));
        return record;
    }

    /// <summary>
    /// Tuning facades keep their rows one level deeper, in BasicTuningData. The row type is read
    /// from the array itself, as the interfaces don't name it.
    /// </summary>
    static Type RowsOf(object facade) =>
        (facade is IBasicTuningData tuning ? tuning.BasicTuningData : (IRulesRows)facade).Rows.GetType().GetElementType()!;

    [Fact]
    public void EveryTableIsTheSameInBothForms()
    {
        ZarnRulesDataKeysRegistry.Instance.RegisterKeys();
        var tables =
            from key in ZarnRulesDataKeysRegistry.Instance.KeysRegistry
            where key.Facade is IBinaryRulesData or IBasicTuningData
            select typeof(RulesTable<>.MappedRoot).MakeGenericType(RowsOf(key.Facade));
        Type[] all = [.. tables, typeof(CombatReplay), typeof(FortressGridData), typeof(MapBinaryData)];
        // Guards the query above: if it found fewer tables, the loop would still pass. The three
        // types added by hand are among the 56.
        Assert.Equal(56, all.Length);

        foreach (var type in all)
        {
            // The path is record, JSON, record, buffer, record, JSON. Comparing the first and last
            // JSON shows a loss in either form.
            var written = JsonRecord.Write(Filled(type));
            var buffer = FlatRecord.Write(JsonRecord.Read(written, type));
            // The type is only known at run time, hence reflection, which also needs the optional
            // second argument spelled out.
            var read = typeof(FlatRecord).GetMethod(nameof(FlatRecord.Read))!.MakeGenericMethod(type).Invoke(null, [buffer, 0]);
            Assert.Equal(written, JsonRecord.Write(read!));
        }
    }

    [Fact]
    public void ABufferIsRefusedThatCantHoldAllOfARow()
    {
        var place = new MapPlaceRow { Kind = "camp", Radius = 12 };
        Assert.Equal(12, FlatRecord.Read<MapPlaceRow>(FlatRecord.Write(place)!).Radius);
        // Write returns null rather than cutting 12.5 down to 12, so a caller can tell that the
        // buffer form doesn't fit this row.
        Assert.Null(FlatRecord.Write(place with { Radius = 12.5f }));

        var vault = new VaultContentRow { Gold = 5 };
        Assert.NotNull(FlatRecord.Write(vault));
        // Gold can be stored but Stone can't, and a single such value is enough to refuse the
        // whole row.
        Assert.Null(FlatRecord.Write(vault with { Stone = 1 }));
    }

    /// <summary>
    /// Rows in the reported place count from 0. 4294967296 is 2 to the power of 32, beyond an
    /// Int32. Where the place is empty, only the beginning of the message with the set's name is
    /// checked.
    /// </summary>
    [Theory]
    [InlineData("""{"data":{"rows":[{"cardid":1},{"cardid":"two"}]}}""", "data.rows[1].cardid: two is no Int32")]
    [InlineData("""{"data":{"rows":[{"cardid":1.5}]}}""", "data.rows[0].cardid: 1.5 is no Int32")]
    [InlineData("""{"data":{"rows":[{"cardid":4294967296}]}}""", "data.rows[0].cardid: 4294967296 is no Int32")]
    [InlineData("""{"data":{"rows":{}}}""", "data.rows: a list belongs here")]
    [InlineData("""{"data":{"rows":[{"cardid":1}""", "")]
    [InlineData("""{"data":{"rows":[]}} and more""", "")]
    [InlineData("", "")]
    public void ADamagedTextNamesSetAndPlaceAndChangesNothing(string text, string place)
    {
        var key = new Key<CardSimDataFacade>("cardSimData");
        Loader.MapToFacade(key, """{"title":"before","data":{"rows":[{"cardid":7}]}}""");

        var failure = Assert.Throws<RecordException>(() => Loader.MapToFacade(key, text));
        Assert.StartsWith("The rules data set cardSimData can't be bound: " + place, failure.Message);
        // Title and row 7 come from the first text, so a failed binding must not have replaced
        // either.
        Assert.Equal("before", Tables.Cards.Title);
        Assert.NotNull(Tables.Cards.Find(7));
    }

    /// <summary>Cuts a buffer at every length and changes its bytes one after another.</summary>
    [Fact]
    public void ADamagedBufferIsRefusedOrReadButNeverBreaksAnything()
    {
        var key = new Key<CampaignRewardsSharedDataFacade>("campaignRewardsSharedData");
        var whole = FlatRecord.Write(Filled(typeof(RulesTable<CampaignRewardRow>.MappedRoot)))!;
        var refused = 0;

        void Bind(byte[] buffer)
        {
            // Each attempt starts from the intact table, otherwise an earlier altered buffer that
            // was accepted would spoil the count below.
            Loader.MapToFacade(key, whole);
            try
            {
                Loader.MapToFacade(key, buffer);
            }
            catch (RecordException failure)
            {
                refused++;
                Assert.Contains("campaignRewardsSharedData", failure.Message);
                // Two is the number of rows that Filled puts in an array. Exceptions of other
                // types aren't caught and fail the test.
                Assert.Equal(2, Tables.CampaignRewards.Count);
            }
        }

        for (var length = 0; length < whole.Length; length++) Bind(whole[..length]);
        for (var i = 0; i < whole.Length; i++)
        {
            // These masks flip the highest bit, all bits and the lowest bit of a byte, which makes
            // offsets and lengths wildly or barely wrong.
            foreach (byte turned in new[] { 0x80, 0xff, 0x01 })
            {
                // A fresh copy keeps the damage to one byte at a time.
                var damaged = whole.ToArray();
                damaged[i] ^= turned;
                Bind(damaged);
            }
        }
        // The cuts can yield at most one refusal per byte of length, so a higher number proves
        // that altered bytes were refused too.
        Assert.True(refused > whole.Length);
    }

    /// <summary>Tables can be shared inside a buffer, so that a few bytes could mean billions of rows.</summary>
    [Fact]
    public void ASmallBufferDoesNotUnfoldIntoAHugeTable()
    {
        const int count = 2000;
        var builder = new Google.FlatBuffers.FlatBufferBuilder(1024);
        var shared = 0;
        // Builds from the inside out. The first pass makes an empty table, and each later one a
        // table whose vector points 2000 times to the table before. Three such levels mean 2000 *
        // 2000 * 2000, or 8 billion, entries from about 24,000 bytes of offsets.
        foreach (var slot in new[] { 0, 0, 6, 0 })
        {
            var items = 0;
            if (shared != 0)
            {
                // The vector has to be finished before StartTable, as the builder can't nest the
                // two.
                builder.StartVector(4, count, 4);
                for (var i = 0; i < count; i++) builder.AddOffset(shared);
                items = builder.EndVector().Value;
            }
            builder.StartTable(7);
            if (items != 0) builder.AddOffset(slot, items, 0);
            shared = builder.EndTable();
        }
        builder.StartTable(1);
        builder.AddOffset(0, shared, 0);
        builder.Finish(builder.EndTable());

        Assert.Throws<RecordException>(() => Tables.CampaignRewards.OnLoadBinarySet(builder.SizedByteArray()));
    }
}
