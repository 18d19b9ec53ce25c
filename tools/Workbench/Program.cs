using System.Reflection;
using TolmCommon.Core;

namespace Workbench;

/// <summary>
/// Marks a static method that is a command of the workbench. It takes the words after the command's name and returns the exit code.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string name, string usage) : Attribute
{
    public string Name => name;
    public string Usage => usage;
}

static class Program
{
    static int Main(string[] words)
    {
        GameThread.Begin();
        Log.Written += (severity, text, stack) =>
        {
            if (severity >= LogSeverity.Warning) Console.Error.WriteLine(severity == LogSeverity.Exception ? $"{text}\n{stack}" : text);
        };
        var commands =
            from type in typeof(Program).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let command = method.GetCustomAttribute<CommandAttribute>()
            where command is not null
            orderby command.Name
            select (command, run: method.CreateDelegate<Func<Arguments, int>>());

        foreach (var (command, run) in commands)
            if (words is [var name, ..] && name == command.Name) return Run(run, new(words[1..]));

        Console.Error.WriteLine("workbench COMMAND ...");
        foreach (var (command, _) in commands) Console.Error.WriteLine($"  {command.Name} {command.Usage}");
        return words is [] or ["--help"] ? 0 : 2;
    }

    static int Run(Func<Arguments, int> run, Arguments arguments)
    {
        try
        {
            return run(arguments);
        }
        catch (UsageException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            return 2;
        }
    }
}
