/*
 * Splits the bytes of a compiled method into instructions: In reads an operation, looks up the
 * kind of its operand and skips the operand by its size to reach the next one.
 */
using System.Reflection.Emit;

namespace Workbench;

/// <summary>One instruction of compiled code.</summary>
/// <param name="At">Where its operand begins.</param>
readonly record struct Instruction(ushort Operation, OperandType Operand, int At, int Size)
{
    /// <summary>
    /// The cast to ushort matters for two-byte operations, whose value is negative as a short. It
    /// makes them match the keys that In puts together, such as 0xFE01 from FE 01.
    /// </summary>
    static readonly Dictionary<ushort, OperandType> Operands = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!)
        .ToDictionary(code => (ushort)code.Value, code => code.OperandType);

    public bool NamesMember =>
        Operand is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType;

    public static IEnumerable<Instruction> In(byte[] code)
    {
        for (var at = 0; at < code.Length;)
        {
            ushort operation = code[at++];
            if (operation == 0xFE) operation = (ushort)(operation << 8 | code[at++]);
            var operand = Operands[operation];
            // A switch stores its number of targets and then 4 bytes for each, so 3 targets take 4
            // + 12 = 16 bytes.
            var size = operand == OperandType.InlineSwitch ? 4 + BitConverter.ToInt32(code, at) * 4 : SizeOf(operand);
            yield return new(operation, operand, at, size);
            at += size;
        }
    }

    static int SizeOf(OperandType operand) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        _ => 4,
    };
}
