/*
 * Finds the commands of the workbench by reflection and runs the one that the first word names. A
 * command is a static method marked with CommandAttribute that takes Arguments and returns the
 * exit code. Main lists the commands if none matches; Run answers --help, checks the options and
 * turns a UsageException into exit code 2.
 */
using System.Reflection;
using TolmCommon.Core;

namespace Workbench;

static class Program
{
    static int Main(string[] words)
    {
        GameThread.Begin();
        Log.Written += (severity, text, stack) =>
        {
            if (severity >= LogSeverity.Warning) Console.Error.WriteLine(severity == LogSeverity.Exception ? $"{text}\n{stack}" : text);
        };
        // The delegates are made for all commands before one is chosen, so a marked method with
        // another signature stops every command, not just its own.
        var commands = (
            from type in typeof(Program).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let command = method.GetCustomAttribute<CommandAttribute>()
            where command is not null
            orderby command.Name
            select (command, run: method.CreateDelegate<Func<Arguments, int>>())).ToList();

        // Find gives a pair of nulls if nothing matches, which the pattern rejects.
        if (commands.Find(one => one.command.Name == words.FirstOrDefault()) is ({ } wanted, var run)) return Run(wanted, run, words[1..]);

        // Asking for the list is a success with code 0; an unknown command prints the same list
        // but ends with 2.
        var asks = words is [] or ["--help"];
        if (!asks) Console.Error.WriteLine($"There is no command {words[0]}.");
        foreach (var (command, _) in commands) Console.WriteLine($"  {command.Name,-10}{command.Purpose}");
        Console.WriteLine("./workbench COMMAND --help tells what it takes.");
        return asks ? 0 : 2;
    }

    static int Run(CommandAttribute command, Func<Arguments, int> run, string[] words)
    {
        if (words.Contains("--help"))
        {
            Console.WriteLine($"{command.Usage}\n{command.Purpose}\n{command.Notes}".TrimEnd());
            return 0;
        }
        try
        {
            // Options are checked before the command starts, so a mistyped one has no effect on
            // its work.
            if (Array.Find(words, word => word.StartsWith("--") && !command.Understands(word)) is { } unknown)
                throw new UsageException($"there is no {unknown}");
            return run(new(words));
        }
        catch (UsageException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            Console.Error.WriteLine(command.Usage);
            return 2;
        }
    }
}
