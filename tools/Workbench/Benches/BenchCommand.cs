using System.Diagnostics;
using System.Reflection;
using System.Text.Json;

namespace Workbench.Benches;

/// <summary>Marks a static method that measures something and returns an object whose members are the results.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class BenchAttribute(string name) : Attribute
{
    public string Name => name;
}

static class BenchCommand
{
    static string LockFile => Path.Combine(Path.GetTempPath(), "halvane-bench.lock");

    [Command("bench", "measures alone on the machine", "NAME [--png DIR] [--visits N]")]
    public static int Bench(Arguments arguments)
    {
        var benches = (
            from type in typeof(BenchCommand).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let bench = method.GetCustomAttribute<BenchAttribute>()
            where bench is not null
            select (bench.Name, method)).ToDictionary();

        var name = arguments.Word(0, $"the bench, one of {string.Join(", ", benches.Keys.Order())}");
        if (!benches.TryGetValue(name, out var run))
            throw new UsageException($"there is no bench {name}, only {string.Join(", ", benches.Keys.Order())}");
        using var alone = Turn.Wait(LockFile);
        Console.WriteLine(JsonSerializer.Serialize(run.CreateDelegate<Func<Arguments, object>>()(arguments)));
        return 0;
    }

    /// <summary>What all processors together spend on one run. Unlike the clock, it hardly depends on what else the machine does.</summary>
    public static double ProcessorMilliseconds(Action action, int runs = 21)
    {
        var begun = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < runs; i++) action();
        return Math.Round((Environment.CpuUsage.TotalTime - begun).TotalMilliseconds / runs, 1);
    }

    /// <summary>The median of many runs, after a few runs to warm up.</summary>
    public static double Milliseconds(Action action, int runs = 21)
    {
        for (var i = 0; i < 3; i++) action();
        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
        }
        Array.Sort(times);
        return Math.Round(times[runs / 2], 2);
    }
}
