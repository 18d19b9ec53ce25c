/*
 * Checks how logged failures become files in CrashReports.Folder, how a full disk is told to the
 * player and how machines are classed. Start and End put a running CrashReports around each test,
 * which then logs failures and counts or reads the files through Reports. The storage test
 * replaces Machine.Current by a FrenchMachine that collects alerts, and presses their buttons
 * itself.
 */
using TolmCommon.Client;
using TolmCommon.Core;

namespace Core.Tests.Common;

public class CrashReportTests : CoreTest
{
    static string[] Reports =>
        Directory.Exists(CrashReports.Folder) ? [.. Directory.GetFiles(CrashReports.Folder).Select(File.ReadAllText)] : [];

    protected override void Start()
    {
        base.Start();
        CrashReports.Start();
    }

    protected override void End()
    {
        // Describe is static, so a callback left here would go on describing the reports of later
        // tests.
        CrashReports.Describe = null;
        CrashReports.Stop();
        base.End();
    }

    [Fact]
    public void AFailureInEveryFrameGetsOneReportEvenIfTheDescriptionFailsToo()
    {
        ExpectError("Update");
        ExpectError("Describing");
        ExpectError("said without a mark");
        // The callback logs a failure while a report is being made, which must neither start
        // another report nor go round in circles.
        CrashReports.Describe = text =>
        {
            Log.Exception(new InvalidDataException(), "Describing");
            return $"described: {text}";
        };
        for (var frame = 0; frame < 100; frame++)
        {
            Log.Exception(new InvalidOperationException(), "Update");
            Log.Error("said without a mark");
        }
        Assert.Contains("described: Update: InvalidOperationException", Assert.Single(Reports));
    }

    [Fact]
    public void ABurstOfFailuresLeavesTheFirstFive()
    {
        ExpectError("failure ");
        for (var i = 0; i < 10; i++)
        {
            Log.Error($"failure {i} -vozorizi");
            Clock.MoveOn(TimeSpan.FromMilliseconds(10));
        }
        Assert.Equal(5, Reports.Length);
    }

    [Fact]
    public void ARunThatBrokeOffIsWrittenUpAtTheNextStart()
    {
        CrashReports.Stop();
        File.WriteAllText(LogFile.Path, "the build\n" + string.Concat(Enumerable.Range(1, 200).Select(line => $"line {line}\n")));
        StartAndEnd();
        var report = Assert.Single(Reports);
        Assert.Contains("the build\n...\nline 141\n", report);
        Assert.Contains("line 200\n", report);

        // This time the run before was closed by LogFile.End, so no second report may appear.
        StartAndEnd();
        Assert.Single(Reports);

        static void StartAndEnd()
        {
            LogFile.Start();
            CrashReports.Start();
            CrashReports.Stop();
            LogFile.End();
        }
    }

    [Fact]
    public void AFullDiskIsToldOnceInThePlayersLanguageAndWhatWaitsIsSavedWhenThereIsRoom()
    {
        ExpectError("Disk full.");
        var (machine, saved) = (new FrenchMachine(), 0);
        (var before, Machine.Current) = (Machine.Current, machine);
        InsufficientStorageAlert.Instance.Init();
        // A second Init must not make one failure show two alerts.
        InsufficientStorageAlert.Instance.Init();
        Log.Exception(new IOException("No space left on device", 28), "Saving");
        // While the alert is open, Show only adds what to save later.
        InsufficientStorageAlert.Instance.Show(saveAgain: () => saved++);
        var (message, buttons) = Assert.Single(machine.Alerts);
        Assert.StartsWith("Espace de stockage insuffisant", message);
        Assert.Equal(["Réessayer", "Quitter"], buttons.Select(button => button.Label));

        // Trying again runs the waiting action once and forgets it, so the second alert's button
        // leaves saved at 1.
        buttons[0].Action!();
        Assert.Equal(1, saved);
        Log.Exception(new IOException("No space left on device", 28), "Saving");
        Assert.Equal(2, machine.Alerts.Count);
        machine.Alerts[1].Buttons[0].Action!();
        Assert.Equal(1, saved);
        Machine.Current = before;
    }

    /// <summary>
    /// Memory up to 2048 is Low and 3072 is Medium even with a fast clock. Only above that does the
    /// clock decide, with High from 1700.
    /// </summary>
    [Theory]
    [InlineData(1024, 3000, HardwareSpec.HwSetting.Low)]
    [InlineData(2048, 3000, HardwareSpec.HwSetting.Low)]
    [InlineData(3072, 3000, HardwareSpec.HwSetting.Medium)]
    [InlineData(3073, 1499, HardwareSpec.HwSetting.Low)]
    [InlineData(3073, 1699, HardwareSpec.HwSetting.Medium)]
    [InlineData(3073, 1700, HardwareSpec.HwSetting.High)]
    public void MachinesAreClassedByMemoryAndClock(int megabytes, int megahertz, HardwareSpec.HwSetting expected) =>
        Assert.Equal(expected, HardwareSpec.Classify(megabytes, megahertz));

    sealed class FrenchMachine : Machine
    {
        public List<(string Message, AlertButton[] Buttons)> Alerts { get; } = [];

        public override DeviceFacts Device => base.Device with { Language = new("fr-FR") };

        public override void Alert(string title, string message, params AlertButton[] buttons) => Alerts.Add((message, buttons));
    }
}
