using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using TolmCommon.Core;

namespace Workbench.Lint.Checks;

/// <summary>
/// Text keys that stand in the program as a whole. Keys that it puts together from pieces are only missed in the running game.
/// </summary>
static partial class CodeWithoutText
{
    [GeneratedRegex(@"^\$[A-Z][A-Z0-9_]*[A-Z0-9]$")]
    private static partial Regex Key { get; }

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        var known = EnglishTexts.Keys();
        return
        [
            .. from assembly in ProgramTypes.Assemblies
               from text in Literals(assembly.Location)
               where Key.IsMatch(text) && !known.Any(key => key.StartsWith(text, StringComparison.Ordinal))
               select new Finding(assembly.GetName().Name!, "", "", $"there is no English text {text}"),
        ];
    }

    static IEnumerable<string> Literals(string file)
    {
        using var program = new PEReader(File.OpenRead(file));
        var metadata = program.GetMetadataReader();
        for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = metadata.GetNextHandle(at))
            yield return metadata.GetUserString(at);
    }
}
