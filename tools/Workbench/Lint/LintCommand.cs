/*
 * Runs the checks of the content, of line lengths and of unused code, prints each finding to the
 * error stream and returns 1 if there is any, otherwise 0. Checks of the content are found by
 * their attribute, so a new one needs no registration.
 */
using System.Reflection;
using ZarnCore;

namespace Workbench.Lint;

/// <summary>Marks a static method that checks the packed content: it takes the tables and returns what is wrong in them.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class LintCheckAttribute : Attribute;

static class LintCommand
{
    [Command("lint", "names what can't be right in the content, code that nothing uses, and lines that are too long")]
    public static int Lint(Arguments arguments)
    {
        var unused = Task.Run(UnusedCode.Find);
        PackedAssets.Load();
        List<string> findings = [.. Run(new AllTables()).Select(finding => $"{finding}"), .. LongLines.Find(), .. unused.Result];
        foreach (var finding in findings) Console.Error.WriteLine($"error: {finding}");
        return findings.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// A marked method must take AllTables and return findings, or CreateDelegate throws. Sorting
    /// by type name keeps the checks in a steady order.
    /// </summary>
    public static List<Finding> Run(AllTables tables) =>
    [
        .. from type in typeof(LintCommand).Assembly.GetTypes()
           orderby type.Name
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public)
           where method.IsDefined(typeof(LintCheckAttribute))
           from finding in method.CreateDelegate<Func<AllTables, IEnumerable<Finding>>>()(tables)
           select finding,
    ];
}
