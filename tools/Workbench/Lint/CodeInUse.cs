/*
 * Finds the members that can run, by walking from the entry points through types, signatures and
 * method bodies. The constructor does all the work: it indexes marks, kinds and method names,
 * reaches the starting members, and then empties a stack. Reach adds members to that stack, the
 * Read methods take one apart and reach what it uses, and Store, Make and Override cover what
 * isn't called directly. The public members only ask the finished sets.
 */
using System.Reflection;
using System.Reflection.Emit;
using Engine;
using HouseServer;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace Workbench.Lint;

/// <summary>
/// All of our own code that runs when somebody plays the game or uses a tool, followed from their first lines. Some of it runs without
/// being called by the code: what an attribute marks or names, what is found by its kind (<see cref="FoundByKindAttribute"/>), what stored
/// files and answers fill, and methods that are called by their name. What is <see cref="OfferedAttribute">offered</see> counts as used.
/// </summary>
sealed class CodeInUse
{
    /// <summary>
    /// DeclaredOnly keeps inherited members out, so each member is looked at with the type that
    /// declares it.
    /// </summary>
    public const BindingFlags Declared =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Everything reached so far, as definitions without type arguments. What is in here isn't put
    /// on the stack again, which ends the walk even when methods call each other.
    /// </summary>
    readonly HashSet<MemberInfo> known = [];
    readonly Stack<MemberInfo> open = [];
    /// <summary>
    /// Records that Store has gone through, and types that count as listened for, which IsUnheard
    /// asks about.
    /// </summary>
    readonly HashSet<Type> stored = [], heard = [];
    /// <summary>
    /// The string literals of all method bodies read so far.
    /// </summary>
    readonly HashSet<string> texts = [];

    /// <summary>What runs as soon as somebody calls the method that it overrides.</summary>
    readonly Dictionary<MethodBase, List<MethodBase>> overriding = [];

    /// <summary>
    /// Members by the attribute they carry. They are reached once the attribute's own type is read.
    /// </summary>
    readonly ILookup<Type, MemberInfo> marked;
    /// <summary>
    /// Handlers by the request they answer. They are kept apart from the other marks so that only a
    /// literal with the request's name reaches them, not the attribute's type.
    /// </summary>
    readonly ILookup<string, MemberInfo> answers;
    readonly ILookup<Type, Type> kinds;
    readonly ILookup<string, MethodInfo> methods;

    /// <summary>
    /// The lookups must be filled before the first Reach, and the stack is emptied last, when all
    /// starting points are on it.
    /// </summary>
    public CodeInUse()
    {
        var marks = (
            from type in Types
            from member in type.GetMembers(Declared).Prepend(type)
            from mark in member.GetCustomAttributesData()
            select (mark, member)).ToArray();
        var isAnswer = marks.ToLookup(entry => entry.mark.AttributeType == typeof(AnswersAttribute));
        answers = isAnswer[true].ToLookup(entry => (string)entry.mark.ConstructorArguments[0].Value!, entry => entry.member);
        marked = isAnswer[false].ToLookup(entry => Plain(entry.mark.AttributeType), entry => entry.member);
        kinds = (
            from type in Types
            from kind in type.GetInterfaces()
            where kind.IsDefined(typeof(FoundByKindAttribute))
            select (kind, type)).ToLookup(entry => entry.kind, entry => entry.type);
        methods = Types.SelectMany(type => type.GetMethods(Declared)).ToLookup(method => method.Name);

        foreach (var program in ProgramTypes.Assemblies) Reach(program.EntryPoint);
        foreach (var offered in marked[typeof(OfferedAttribute)]) Offer(offered);
        var all = marks.Select(entry => entry.mark).Concat(ProgramTypes.Assemblies.SelectMany(own => own.GetCustomAttributesData()));
        // Types named in an attribute's arguments are used by whoever reads the attribute, so all
        // their own methods count, even if the marked member is never reached.
        foreach (var named in all.SelectMany(mark => mark.ConstructorArguments).Select(argument => argument.Value).OfType<Type>())
        {
            Make(named);
            if (IsOurs(named))
                foreach (var method in named.GetMethods(Declared)) Reach(method);
        }
        // Fields need no reading: Reach has already followed their type when it added them.
        while (open.TryPop(out var next))
        {
            if (next is Type type) Read(type);
            else if (next is MethodBase method) Read(method);
        }
    }

    public static IEnumerable<Type> Types => ProgramTypes.Assemblies.SelectMany(assembly => assembly.GetTypes());

    /// <summary>
    /// Requests that are answered although no method body that was read contains their name.
    /// </summary>
    public IEnumerable<string> UnaskedAnswers => answers.Select(known => known.Key).Where(key => !texts.Contains(key));

    public bool Contains(MemberInfo member) => known.Contains(member);

    /// <summary>
    /// Interfaces count as abstract, so they are ruled out before BaseType, which is null for them,
    /// is used.
    /// </summary>
    public bool IsUnheard(Type type) =>
        !heard.Contains(type) && !type.IsAbstract
        && (type.IsAssignableTo(typeof(GameEvent)) || type.BaseType!.Name.StartsWith("StaticBaseEvent", StringComparison.Ordinal));

    static bool IsOurs(Type type) => ProgramTypes.Assemblies.Contains(type.Assembly);

    static Type Plain(Type type) => type.IsConstructedGenericType ? type.GetGenericTypeDefinition() : type;

    /// <summary>
    /// Resolving the token without type arguments gives the definition, so calls with different
    /// type arguments meet in one entry of known.
    /// </summary>
    static MethodBase Plain(MethodBase method) => method.Module.ResolveMethod(method.MetadataToken)!;

    /// <summary>A class counts with all that it has.</summary>
    void Offer(MemberInfo member)
    {
        Reach(member);
        if (member is not Type type) return;
        Make(type);
        heard.Add(type);
        foreach (var own in type.GetMembers(Declared)) Offer(own);
    }

    /// <summary>
    /// Null and generic parameters match no case and are ignored, so callers needn't check for a
    /// missing base type, initializer or constructor.
    /// </summary>
    void Reach(MemberInfo? member)
    {
        switch (member)
        {
            case Type { HasElementType: true } type:
                Reach(type.GetElementType());
                break;
            case Type { IsGenericParameter: false } type:
                // The arguments are followed even if the type isn't ours: a List of one of our
                // records reaches that record.
                foreach (var argument in type.GenericTypeArguments) Make(argument);
                if (IsOurs(type)) Add(Plain(type));
                break;
            case MethodBase { DeclaringType: { } owner } method:
                Reach(owner);
                // Here the event is a type argument of the class that declares AddListener, not of
                // the method.
                if (method.Name == "AddListener") heard.UnionWith(owner.GenericTypeArguments);
                if (method.IsGenericMethod) ReachArguments(method, owner);
                // An array belongs to the assembly of its element, but the runtime makes its
                // methods, so Plain would have no definition to resolve.
                if (!owner.IsArray && IsOurs(owner)) Add(Plain(method));
                break;
            case FieldInfo { DeclaringType: { } owner } field:
                Reach(owner);
                Reach(field.FieldType);
                if (IsOurs(owner)) Add(field.Module.ResolveField(field.MetadataToken)!);
                break;
            case PropertyInfo property:
                foreach (var accessor in property.GetAccessors(nonPublic: true)) Reach(accessor);
                break;
        }
    }

    /// <summary>
    /// Type arguments may be created, stored or listened for by the method that gets them.
    /// SendEvent is the exception, since sending an event doesn't mean that anybody hears it.
    /// </summary>
    void ReachArguments(MethodBase method, Type owner)
    {
        foreach (var argument in method.GetGenericArguments())
        {
            Make(argument);
            if (owner.Name.Contains("Json")) Store(argument);
            if (method.Name != "SendEvent") heard.Add(argument);
        }
    }

    /// <summary>For types that whoever gets them may make.</summary>
    void Make(Type type)
    {
        Reach(type);
        // Only the constructor without parameters is reached, as that is the one generic code and
        // reflection can call without knowing the type.
        if (!type.IsGenericParameter) Reach(type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []));
    }

    void Add(MemberInfo member)
    {
        if (known.Add(member)) open.Push(member);
    }

    /// <summary>Files and answers hold the whole record, whatever the code does with it.</summary>
    void Store(Type type)
    {
        // Elements and type arguments come before the test for our own types, so that a list or
        // array of records leads to the records. stored.Add stops at a type seen before, which
        // lets records contain each other.
        if (type.HasElementType) Store(type.GetElementType()!);
        foreach (var argument in type.GenericTypeArguments) Store(argument);
        if (type.IsGenericParameter || !IsOurs(type) || !stored.Add(type)) return;
        foreach (var maker in type.GetConstructors()) Reach(maker);
        foreach (var property in type.GetProperties())
        {
            // A property without a setter can't be filled from a file, so it has to be reached in
            // another way to count.
            if (!property.CanWrite) continue;
            Reach(property);
            Store(property.PropertyType);
        }
    }

    /// <summary>
    /// A type that is used brings along what runs without a visible call: its initializer, what its
    /// attribute marks, types found by its kind, and overrides of methods that are already called.
    /// </summary>
    void Read(Type type)
    {
        Reach(type.BaseType);
        Reach(type.DeclaringType);
        Reach(type.TypeInitializer);
        foreach (var member in marked[type]) Reach(member);
        foreach (var one in kinds[type]) Make(one);
        if (type.IsAssignableTo(typeof(BackendResponse))) Store(type);
        if (type.IsAssignableTo(typeof(Attribute)))
            foreach (var maker in type.GetConstructors()) Reach(maker);
        foreach (var method in type.GetMethods(Declared))
        {
            if (method.IsVirtual && method.GetBaseDefinition() is var first && first != method) Override(first, method);
            // This catches a name that was read before the component was known; Read for texts
            // catches the opposite order.
            if (texts.Contains(method.Name) && type.IsAssignableTo(typeof(Component))) Reach(method);
        }
        // GetInterfaceMap throws when it is asked for the map of an interface.
        if (type.IsInterface) return;
        foreach (var contract in type.GetInterfaces())
        {
            var map = type.GetInterfaceMap(contract);
            foreach (var (first, method) in map.InterfaceMethods.Zip(map.TargetMethods))
                if (method?.DeclaringType is { } owner && IsOurs(owner)) Override(first, method);
        }
    }

    void Override(MethodBase first, MethodBase method)
    {
        // Calls from code that isn't ours can't be followed, so overrides of its methods count at
        // once. Others wait in overriding until the first method is read. The assignment turns
        // first into its definition, the form in which Read looks it up.
        if (!IsOurs(first.DeclaringType!) || known.Contains(first = Plain(first))) Reach(method);
        else if (overriding.TryGetValue(first, out var others)) others.Add(method);
        else overriding[first] = [method];
    }

    void Read(MethodBase method)
    {
        // The entry can go, because first is in known by now and later overrides are reached
        // directly.
        if (overriding.Remove(method, out var others))
            foreach (var other in others) Reach(other);
        foreach (var parameter in method.GetParameters()) Reach(parameter.ParameterType);
        if (method is MethodInfo { ReturnType: var result }) Reach(result);
        // Abstract and external methods have no body to follow.
        if (method.GetMethodBody() is not { } body) return;

        foreach (var local in body.LocalVariables) Reach(local.LocalType);
        var owner = method.DeclaringType!;
        // Tokens inside generic code can refer to type parameters, and ResolveMember needs these
        // arguments to resolve them.
        var ofType = owner.IsGenericType ? owner.GetGenericArguments() : null;
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        var code = body.GetILAsByteArray()!;
        foreach (var instruction in Instruction.In(code))
        {
            if (instruction.NamesMember)
            {
                // At is the position of the operand in the code, where four bytes hold the token.
                var named = method.Module.ResolveMember(BitConverter.ToInt32(code, instruction.At), ofType, ofMethod);
                // A type loaded as a token, as by typeof, may be created through reflection, so
                // its constructor counts too.
                if (instruction.Operand == OperandType.InlineTok && named is Type type) Make(type);
                else Reach(named);
            }
            else if (instruction.Operand == OperandType.InlineString)
                Read(method.Module.ResolveString(BitConverter.ToInt32(code, instruction.At)), owner);
        }
    }

    /// <summary>A text may name a request, a method of a component, or one that its own class looks for.</summary>
    void Read(string text, Type owner)
    {
        // The text is kept even if it matches nothing yet, since a component with such a method
        // may be reached later.
        texts.Add(text);
        foreach (var method in answers[text]) Reach(method);
        // A name alone is weak evidence, so a method of the same name in an unrelated class isn't
        // reached.
        foreach (var method in methods[text])
            if (method.DeclaringType is { } other && (other == owner || known.Contains(other) && other.IsAssignableTo(typeof(Component))))
                Reach(method);
    }
}
