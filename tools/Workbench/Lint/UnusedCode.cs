/*
 * Compares the declared types and members with what CodeInUse knows to be used, and returns a
 * sentence for each that is left over. Constants can't be judged that way, so their names are
 * counted in the sources by CountWords. FindIn reports only the first thing that is wrong with a
 * type, and looks at its members only if the type itself passes.
 */
using System.Buffers;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Workbench.Lint;

/// <summary>Names types and members of our own code that neither the game nor a tool uses. What only tests call is unused, too.</summary>
sealed class UnusedCode
{
    static readonly string[] Folders = ["src", "tools"];

    /// <summary>
    /// ASCII only: any other character ends a word, as a space does.
    /// </summary>
    static readonly SearchValues<char> Letters =
        SearchValues.Create([.. Enumerable.Range(0, 128).Select(code => (char)code).Where(char.IsLetterOrDigit), '_']);

    readonly CodeInUse used = new();
    readonly Dictionary<string, int> words = CountWords();

    public static IEnumerable<string> Find()
    {
        var code = new UnusedCode();
        return
        [
            .. code.used.UnaskedAnswers.Select(key => $"nobody asks the game service for {key}"),
            .. CodeInUse.Types.Where(type => !IsGenerated(type)).SelectMany(code.FindIn),
        ];
    }

    /// <summary>
    /// The order matters: a type that is unused or never made gets one line instead of one for each
    /// of its members. Enums and delegates are judged only as a whole.
    /// </summary>
    IEnumerable<string> FindIn(Type type) =>
        IsUnused(type) ? [$"nothing uses {type}"]
        : type.IsEnum || type.IsAssignableTo(typeof(Delegate)) ? []
        : IsNeverMade(type) ? [$"nothing makes {type}"]
        : used.IsUnheard(type) ? [$"nobody listens to {type}"]
        : type.GetMembers(CodeInUse.Declared).Where(member => !IsGenerated(member) && IsUnused(member))
            .Select(member => $"nothing uses {member} of {type}");

    /// <summary>
    /// A class may be needed only for its constants, so for a type that has some, a mention of its
    /// name is enough.
    /// </summary>
    bool IsUnused(Type type) =>
        !used.Contains(type) && !(type.GetFields(CodeInUse.Declared).Any(field => field.IsLiteral) && IsMentioned(type));

    /// <summary>
    /// Static classes are abstract in compiled code, so they drop out here.
    /// </summary>
    bool IsNeverMade(Type type) =>
        type is { IsClass: true, IsAbstract: false }
        && !type.GetConstructors(CodeInUse.Declared).Any(maker => !maker.IsStatic && used.Contains(maker));

    /// <summary>
    /// Accessors are judged through their property or event, but operators, whose names start with
    /// op_, are looked up like other methods. Constructors without parameters pass, which includes
    /// static ones.
    /// </summary>
    bool IsUnused(MemberInfo member) => member switch
    {
        Type or MethodInfo { IsSpecialName: true, Name: not ['o', 'p', '_', ..] } => false,
        ConstructorInfo maker when maker.DeclaringType!.IsValueType || maker.GetParameters() is [] => false,
        FieldInfo { IsLiteral: true } => !IsMentioned(member),
        EventInfo { AddMethod: { } add } => !used.Contains(add),
        PropertyInfo property => IsUnused(property),
        _ => !used.Contains(member),
    };

    /// <summary>A property that is only written may do something with the value, but not if it just keeps it.</summary>
    bool IsUnused(PropertyInfo property) =>
        !(property.GetMethod is { } get && used.Contains(get))
        && !(property.SetMethod is { } set && used.Contains(set) && !IsGenerated(set));

    static bool IsGenerated(MemberInfo member) =>
        member.Name.Contains('<') || member.IsDefined(typeof(CompilerGeneratedAttribute))
        || member.DeclaringType is { } outer && IsGenerated(outer);

    /// <summary>Compiled code keeps no trace of the constants that it uses, but the sources name them.</summary>
    bool IsMentioned(MemberInfo member) => words.GetValueOrDefault(member.Name) > 1;

    /// <summary>
    /// The declaration itself is one mention, which is why IsMentioned asks for more than 1. Words
    /// in comments and strings count as well, and so do other things of the same name.
    /// </summary>
    static Dictionary<string, int> CountWords()
    {
        Dictionary<string, int> counts = [];
        var known = counts.GetAlternateLookup<ReadOnlySpan<char>>();
        foreach (var folder in Folders)
            foreach (var file in Directory.EnumerateFiles(Repository.PathOf(folder), "*.cs", SearchOption.AllDirectories))
            {
                ReadOnlySpan<char> text = File.ReadAllText(file);
                while (text.IndexOfAny(Letters) is >= 0 and var begin)
                {
                    text = text[begin..];
                    // The word ends at the next other character or at the end of the text:
                    // "a.Width" gives "a" and then "Width".
                    var end = text.IndexOfAnyExcept(Letters) is >= 0 and var found ? found : text.Length;
                    known.TryGetValue(text[..end], out var count);
                    known[text[..end]] = count + 1;
                    text = text[end..];
                }
            }
        return counts;
    }
}
