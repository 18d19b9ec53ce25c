/*
 * Walks the program's code from one start method and condenses what it finds into a short hash.
 * The constructor seeds the walk through Reach, which queues types and methods of the program's
 * assemblies; the loop then hands them to the Read overloads, which write a text for each and call
 * Reach for what it mentions. The sorted texts are hashed at the end. When the walk grows to Many
 * members, its texts are dropped and the hash of the whole build is used instead.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;
using TolmCommon.Core;

namespace Workbench.Packing;

/// <summary>
/// All of our own code that a method can reach, as one hash. Some code runs without being named: a type brings its virtual methods along,
/// and an attribute the methods that it marks.
/// </summary>
sealed class ReachedCode
{
    /// <summary>
    /// DeclaredOnly leaves inherited members out, because Read reaches the base type separately and
    /// describes them there.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Packers that reach more run after each build: finding out whether they have to takes longer.</summary>
    const int Many = 3000;

    /// <summary>
    /// Static methods by the attribute of ours that marks them. Scanning the assemblies happens
    /// once, on first use, and a type that marks nothing gives an empty sequence.
    /// </summary>
    static readonly Lazy<ILookup<Type, MethodInfo>> Marked = new(() => (
        from type in ProgramTypes.Assemblies.SelectMany(assembly => assembly.GetTypes())
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from mark in method.GetCustomAttributesData()
        where IsOurs(mark.AttributeType)
        select (mark.AttributeType, method)).ToLookup(entry => entry.AttributeType, entry => entry.method));

    /// <summary>
    /// A member is added here before it is queued, so it is read at most once and code that calls
    /// itself in a circle still comes to an end.
    /// </summary>
    readonly HashSet<MemberInfo> known = [];
    readonly Queue<MemberInfo> open = [];
    /// <summary>
    /// Sorted by ordinal value, so the hash depends neither on the order in which the walk finds
    /// things nor on the culture.
    /// </summary>
    readonly SortedSet<string> texts = new(StringComparer.Ordinal);

    ReachedCode(MethodInfo start)
    {
        Reach(start);
        while (known.Count < Many && open.TryDequeue(out var next))
        {
            // Reach queues nothing but types and methods, which is why the cast holds.
            if (next is Type type) Read(type);
            else Read((MethodBase)next);
        }
    }

    /// <summary>Stays the same as long as nothing was compiled anew.</summary>
    public static string Build { get; } =
        HashOf(ProgramTypes.Assemblies.Select(assembly => assembly.ManifestModule.ModuleVersionId.ToString()));

    /// <summary>
    /// A count below Many proves that the loop ended because the queue was empty, so the texts are
    /// complete. At exactly 3000 it may have stopped early, and Build is returned.
    /// </summary>
    public static string HashOf(MethodInfo start) =>
        new ReachedCode(start) is { known.Count: < Many } reached ? HashOf(reached.texts) : Build;

    /// <summary>
    /// The first 12 bytes of the SHA-256 make 24 hexadecimal digits.
    /// </summary>
    static string HashOf(IEnumerable<string> texts) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', texts))), 0, 12);

    static bool IsOurs(Type type) => ProgramTypes.Assemblies.Contains(type.Assembly);

    void Reach(MemberInfo? member)
    {
        switch (member)
        {
            // Arrays, references and pointers are peeled one layer at a time: Row[][] leads to
            // Row[] and then to Row.
            case Type { HasElementType: true } type:
                Reach(type.GetElementType());
                break;
            case Type type:
                // Arguments come before the test for our own code, since a List<Row> isn't ours
                // but Row may be.
                foreach (var argument in type.GenericTypeArguments) Reach(argument);
                // A type parameter belongs to the assembly that declares it and would pass as
                // ours, though it has no code.
                if (type.IsGenericParameter || !IsOurs(type)) break;
                // Different constructions of a generic type share one definition and are read
                // once.
                if (type.IsConstructedGenericType) type = type.GetGenericTypeDefinition();
                if (known.Add(type)) open.Enqueue(type);
                break;
            case MethodBase method:
                Reach(method.DeclaringType);
                if (method.IsGenericMethod)
                    foreach (var argument in method.GetGenericArguments()) Reach(argument);
                // Methods of array types are made by the runtime and have no definition to
                // resolve, while an array of our type reports our assembly. They have to be left
                // out before the next step.
                if (method.DeclaringType is not { IsArray: false } owner || !IsOurs(owner)) break;
                // Resolving the token without type arguments gives the generic definition, so
                // calls with different arguments lead to the same entry in known.
                if (method.Module.ResolveMethod(method.MetadataToken) is { } plain && known.Add(plain)) open.Enqueue(plain);
                break;
            case not null:
                Reach(member.DeclaringType);
                break;
        }
    }

    void Read(Type type)
    {
        // The base type and the static constructor matter to whoever uses the type, but no
        // instruction has to name them.
        Reach(type.BaseType);
        Reach(type.TypeInitializer);
        var text = new StringBuilder(type.ToString());
        var data = type.GetMembers(Declared).Where(member => member is FieldInfo or PropertyInfo);
        // Reflection promises no order of members; the metadata token gives a stable one within a
        // build.
        foreach (var member in data.OrderBy(member => member.MetadataToken))
        {
            text.Append('|').Append(member);
            // Constants are copied into the code that uses them, so their value is part of the
            // text: Growth appears as "|Int32 Growth=8".
            if (member is FieldInfo { IsLiteral: true } constant) text.Append('=').Append(constant.GetRawConstantValue());
            foreach (var mark in member.GetCustomAttributesData()) text.Append(mark);
        }
        texts.Add(text.ToString());
        // A virtual call names the method of the base type or interface, not the override that
        // runs, so the virtual methods of a reached type count as reached.
        foreach (var method in type.GetMethods(Declared))
            if (method.IsVirtual) Reach(method);
        foreach (var method in Marked.Value[type]) Reach(method);
    }

    void Read(MethodBase method)
    {
        var text = new StringBuilder($"{method.DeclaringType} {method}");
        // Abstract methods have no body, and only their signature goes into the text.
        if (method.GetMethodBody()?.GetILAsByteArray() is { } code) Read(code, method, text);
        texts.Add(text.ToString());
    }

    void Read(byte[] code, MethodBase method, StringBuilder text)
    {
        // Tokens in generic code may refer to type parameters, and ResolveMember needs these
        // arrays to make sense of them.
        var ofType = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        foreach (var instruction in Instruction.In(code))
        {
            text.Append(' ').Append(instruction.Operation).Append(' ');
            if (instruction.NamesMember)
            {
                // Tokens are mere row numbers that shift when unrelated code is added. Writing the
                // member's name instead keeps the text the same.
                var member = method.Module.ResolveMember(BitConverter.ToInt32(code, instruction.At), ofType, ofMethod);
                text.Append(member?.DeclaringType).Append(' ').Append(member);
                Reach(member);
            }
            else if (instruction.Operand == OperandType.InlineString)
                text.Append(method.Module.ResolveString(BitConverter.ToInt32(code, instruction.At)));
            else
                text.Append(Convert.ToHexString(code, instruction.At, instruction.Size));
        }
    }
}
