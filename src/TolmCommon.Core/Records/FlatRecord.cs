/*
 * Converts records to FlatBuffers bytes and back by reflection, with RecordShape telling the
 * members and their slots. Reader follows the offsets from the root table down and fills new
 * records; Writer works the other way and writes what a table refers to before the table. Both
 * decide through StoredType, IsTable and SizeOf how a value lies in the buffer, so a change there
 * alters reading and writing together. A Reader or Writer serves a single call, because it holds
 * that call's allowance or completeness.
 */
using System.Globalization;
using Google.FlatBuffers;

namespace TolmCommon.Core.Records;

/// <summary>
/// Reads and writes records as FlatBuffers tables, each member in its slot. The buffer stores floats as doubles, dates as texts, and no
/// difference between an empty list and null.
/// </summary>
public static class FlatRecord
{
    /// <summary>
    /// The offset of the root table is expected at start. Exceptions that damaged bytes cause on
    /// the way become a RecordException, while one that already names its place passes unchanged.
    /// </summary>
    public static T Read<T>(byte[] buffer, int start = 0) where T : class
    {
        try
        {
            return (T)new Reader(buffer).ReadRoot(typeof(T), start);
        }
        catch (Exception damage) when (damage is ArgumentException or IndexOutOfRangeException or OverflowException)
        {
            throw new RecordException("the buffer is cut off or damaged", damage);
        }
    }

    /// <summary>Returns null if the buffer can't store the whole record: some members have no slot, others only store integers.</summary>
    public static byte[]? Write(object record)
    {
        var writer = new Writer();
        return writer.WriteRoot(record);
    }

    /// <summary>
    /// A float member whose slot is Whole is stored as an int: 3f becomes 3, and ReadValue turns it
    /// into 3f again. Types that aren't listed are stored as they are.
    /// </summary>
    static Type StoredType(Type type, bool isWhole = false) =>
        type.IsEnum || isWhole ? typeof(int)
        : type == typeof(float) ? typeof(double)
        : type == typeof(DateTime) ? typeof(string)
        : type;

    static bool IsTable(Type type) => type.IsClass && type != typeof(string) && !type.IsArray;

    sealed class Reader(byte[] bytes)
    {
        readonly ByteBuffer buffer = new(bytes);

        /// <summary>
        /// Parts of a buffer can be shared. The limit stops the reading of a small buffer that would become a huge record.
        /// </summary>
        long allowance = 64L * bytes.Length;

        public object ReadRoot(Type type, int start) => ReadTable(type, Target(start));

        /// <summary>
        /// Offsets in a buffer count from their own position: a 12 at position 20 leads to 32.
        /// </summary>
        int Target(int at) => at + buffer.GetInt(at);

        object ReadTable(Type type, int position)
        {
            var shape = RecordShape.Of(type);
            var record = shape.New();
            var table = new Table(position, buffer);
            foreach (var member in shape.Members)
            {
                // A member without a slot keeps the value that it has in a new record.
                if (member.Slot is not { } slot) continue;
                // The table's directory begins with two sizes of 2 bytes each, then come 2 bytes
                // for each slot, so slot 3 is looked up at 10. The result is 0 if the table lacks
                // the field.
                var offset = table.__offset(4 + 2 * slot.Number);
                try
                {
                    // The writer stores even the default date, so a missing one means that the
                    // buffer doesn't fit the record.
                    if (offset == 0 && member.Type == typeof(DateTime)) throw new RecordException("a date belongs here");
                    if (offset != 0 && ReadValue(member.Type, StoredType(member.Type, slot.Whole), position + offset) is { } value)
                        member.Set(record, value);
                }
                catch (RecordException mistake)
                {
                    // Each table on the way out puts its member's name in front, which makes a
                    // path such as Outer.Inner.
                    mistake.Within(member.Name);
                    throw;
                }
            }
            return record;
        }

        /// <summary>
        /// For lists, texts and tables the field at this position holds only an offset, which
        /// Target follows. Numbers lie in the field itself.
        /// </summary>
        object? ReadValue(Type type, Type stored, int at)
        {
            if (type.IsArray) return ReadVector(type.GetElementType()!, Target(at));
            if (stored == typeof(string))
            {
                var text = ReadText(Target(at));
                return type == typeof(DateTime) ? RecordDate.Parse(text) : text;
            }
            if (IsTable(type)) return ReadTable(type, Target(at));
            var number = ReadNumber(stored, at);
            if (type.IsEnum) return Enum.ToObject(type, number);
            // Reflection doesn't put a double or an int into a float member, so the number is
            // converted first.
            return type == typeof(float) ? Convert.ToSingle(number, CultureInfo.InvariantCulture) : number;
        }

        object ReadNumber(Type stored, int at) =>
            stored == typeof(int) ? buffer.GetInt(at)
            : stored == typeof(uint) ? buffer.GetUint(at)
            : stored == typeof(double) ? buffer.GetDouble(at)
            : stored == typeof(bool) ? buffer.Get(at) != 0
            : stored == typeof(byte) ? buffer.Get(at)
            : stored == typeof(sbyte) ? buffer.GetSbyte(at)
            : throw new NotSupportedException($"No buffer holds {stored}");

        string ReadText(int at)
        {
            var length = buffer.GetInt(at);
            // This comes before the text is made, so that a wrong length is refused first.
            Spend(length);
            return buffer.GetStringUTF8(at + 4, length);
        }

        Array? ReadVector(Type type, int at)
        {
            var length = buffer.GetInt(at);
            // Null makes ReadTable leave the member as it is in a new record.
            if (length == 0) return null;
            // An item costs 32, so a buffer of 1000 bytes, with an allowance of 64000, yields at
            // most 2000 items in all its lists together. It has to be spent before the array is
            // created.
            Spend(32L * length);
            var stored = StoredType(type);
            var size = SizeOf(stored);
            var array = Array.CreateInstance(type, length);
            // The items follow the length, which takes 4 bytes: the third double begins at at + 4
            // + 2 * 8.
            for (var i = 0; i < length; i++) array.SetValue(ReadValue(type, stored, at + 4 + i * size), i);
            return array;
        }

        void Spend(long amount)
        {
            allowance -= amount;
            // A negative amount would raise the allowance instead of using it up.
            if (amount < 0 || allowance < 0) throw new RecordException("the buffer is cut off or damaged");
        }
    }

    /// <summary>
    /// Whatever isn't listed takes 4 bytes: int, uint, and the offsets to texts and tables.
    /// </summary>
    static int SizeOf(Type stored) =>
        stored == typeof(double) ? 8
        : stored == typeof(byte) || stored == typeof(sbyte) || stored == typeof(bool) ? 1
        : 4;

    sealed class Writer
    {
        readonly FlatBufferBuilder builder = new(16384);
        /// <summary>
        /// Becomes false once something can't be stored. Writing still goes on to the end, and
        /// WriteRoot then returns null instead of the bytes.
        /// </summary>
        bool complete = true;

        public byte[]? WriteRoot(object record)
        {
            builder.Finish(WriteTable(record));
            return complete ? builder.SizedByteArray() : null;
        }

        /// <summary>Writes a table. What it refers to has to be written before, the last slot first.</summary>
        int WriteTable(object record)
        {
            var shape = RecordShape.Of(record.GetType());
            // A member without a slot does no harm as long as it is null, zero, false, an empty
            // text or an empty list. A date there always counts as a loss.
            complete &= shape.Members.All(member =>
                member.Slot is not null || member.Get(record) is var value && (value is "" || IsNothing(value)));
            // The builder can't begin a text, list or table inside another table. ToArray forces
            // all targets to be written here, before StartTable; a lazy sequence would write them
            // in the loop below.
            var fields = shape.Members.Where(member => member.Slot is not null)
                .OrderByDescending(member => member.Slot!.Number)
                .Select(member => (slot: member.Slot!, type: StoredType(member.Type, member.Slot!.Whole), value: member.Get(record)))
                .Where(field => !IsNothing(field.value))
                .Select(field => (
                    field.slot.Number, field.type,
                    value: field.value is string or DateTime or Array || IsTable(field.value!.GetType())
                        ? WriteTarget(field.value)
                        : field.value))
                .ToArray();

            // The directory needs room up to the highest slot: with slots 0, 1 and 4 it has 5
            // entries.
            builder.StartTable(shape.Members.Max(member => member.Slot?.Number ?? -1) + 1);
            foreach (var (slot, type, value) in fields)
            {
                if (value is Target target) builder.AddOffset(slot, target.Offset, 0);
                else
                {
                    // Prep aligns the position, the number is put there, and Slot notes where it
                    // is. The order matters, because Slot takes the builder's current position.
                    builder.Prep(SizeOf(type), 0);
                    PutNumber(type, value);
                    builder.Slot(slot);
                }
            }
            return builder.EndTable();
        }

        /// <summary>
        /// Tells an offset apart from an int that is itself the value.
        /// </summary>
        sealed record Target(int Offset);

        /// <summary>
        /// Equal texts are stored once and share their offset.
        /// </summary>
        Target WriteTarget(object value) => new(value switch
        {
            string text => builder.CreateSharedString(text).Value,
            DateTime date => builder.CreateSharedString(RecordDate.Write(date)).Value,
            Array array => WriteVector(array),
            _ => WriteTable(value),
        });

        int WriteVector(Array array)
        {
            var type = array.GetType().GetElementType()!;
            var stored = StoredType(type);
            var isTarget = stored == typeof(string) || IsTable(type);
            // Items that are texts or tables are written first, since the builder can't nest them
            // in an open list.
            object[] items = [.. array.Cast<object>().Select(item => isTarget ? WriteTarget(item) : item)];
            builder.StartVector(SizeOf(stored), items.Length, SizeOf(stored));
            // The builder fills its buffer from the end towards the start, so the last item has to
            // go in first.
            foreach (var item in items.Reverse())
            {
                if (item is Target target) builder.AddOffset(target.Offset);
                else PutNumber(stored, item);
            }
            return builder.EndVector().Value;
        }

        void PutNumber(Type stored, object value)
        {
            if (stored == typeof(int)) builder.PutInt(WholeNumber(value));
            else if (stored == typeof(uint)) builder.PutUint((uint)value);
            else if (stored == typeof(double)) builder.PutDouble(Convert.ToDouble(value, CultureInfo.InvariantCulture));
            else if (stored == typeof(bool)) builder.PutBool((bool)value);
            else if (stored == typeof(byte)) builder.PutByte((byte)value);
            else if (stored == typeof(sbyte)) builder.PutSbyte((sbyte)value);
            else throw new NotSupportedException($"No buffer holds {stored}");
        }

        int WholeNumber(object value)
        {
            // 2f can be stored as 2, but 2.5f would lose its fraction and makes the whole buffer
            // incomplete.
            complete &= value is not float number || float.IsInteger(number);
            return Convert.ToInt32(value, CultureInfo.InvariantCulture);
        }

        /// <summary>
        /// Tells which values are left out of the table. Texts and dates are written even if empty
        /// or default, and the date case must stand before the one for value types, which would
        /// drop a default date.
        /// </summary>
        static bool IsNothing(object? value) => value switch
        {
            null => true,
            string or DateTime => false,
            Array array => array.Length == 0,
            ValueType number => number.Equals(Activator.CreateInstance(number.GetType())),
            _ => false,
        };
    }
}
