/*
 * Checks what LogWriter puts on a stream: time and indentation, shortened texts, counted repeats,
 * the size limit and the closing entry. The tests write to it directly or hook it to Log.Written,
 * and read the text back after End. Disk is a stream that refuses writes while it is full.
 */
using System.Text;
using Microsoft.Data.Sqlite;
using TolmCommon.Core;

namespace Core.Tests.Common;

public class LogTests : CoreTest
{
    readonly MemoryStream file = new();

    /// <summary>
    /// The text ends with a line break, so the last element is empty and the closing entry is at
    /// [^2].
    /// </summary>
    string[] Lines => Encoding.UTF8.GetString(file.ToArray()).Split('\n');

    [Fact]
    public void EachEntryBeginsWithItsTimeAndContinuesIndented()
    {
        var writer = new LogWriter(file);
        writer.Write(LogSeverity.Error, "a\r\nb", "");
        // Of 9000 characters 4000 are kept, and the trace still follows in full.
        writer.Write(LogSeverity.Exception, new('x', 9000), "at C");
        writer.End();

        Assert.Matches(@"^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z Error: a$", Lines[0]);
        Assert.Equal("    b", Lines[1]);
        Assert.EndsWith("x ... and 5000 more characters", Lines[2]);
        Assert.Equal("    at C", Lines[3]);
        Assert.EndsWith(" Information: ended", Lines[4]);
    }

    [Fact]
    public void AFailureInEveryFrameIsCountedButANewOneIsTold()
    {
        var writer = new LogWriter(file);
        for (var frame = 1; frame <= 120; frame++)
        {
            // The number in the message changes each frame, yet with the same trace it counts as
            // one failure, told the 1st, 10th and 100th time.
            writer.Write(LogSeverity.Exception, $"frame {frame}", "at A");
            if (frame == 50) writer.Write(LogSeverity.Exception, "other", "at B");
        }
        // After this pause the failure is told afresh, without a count.
        Clock.MoveOn(TimeSpan.FromSeconds(2));
        writer.Write(LogSeverity.Exception, "later", "at A");
        writer.End();

        var told = Lines.Where(line => line.Contains(" Exception: ")).Select(line => line.Split(": ")[1]);
        Assert.Equal(["frame 1", "frame 10 (10 times)", "other", "frame 100 (100 times)", "later"], told);
    }

    [Fact]
    public void TheFileStopsGrowingButStillSaysThatTheRunEnded()
    {
        var writer = new LogWriter(file);
        // These 20 million characters are far more than the file may hold.
        for (var i = 0; i < 5000; i++) writer.Write(LogSeverity.Information, new('x', 4000), "");
        writer.End();
        Assert.InRange(file.ToArray().Length, LogWriter.FullAt, LogWriter.FullAt + 5000);
        Assert.Contains("The log is full", Lines[^3]);
        Assert.EndsWith("ended", Lines[^2]);
    }

    [Fact]
    public void AFullDiskIsSaidOnceAndHurtsNobodyAndTheLogGoesOnWhenThereIsRoom()
    {
        ExpectError("IOException: Disk full.");
        var disk = new Disk { IsFull = true };
        var writer = new LogWriter(disk);
        // Hooked up like this, the writer also receives what is logged about its own failure,
        // which must not go round in circles.
        Log.Written += writer.Write;
        Log.Message("one");
        Log.Message("two");
        // What was written while the disk was full is lost, so "three" is the first line in the
        // file.
        disk.IsFull = false;
        Log.Message("three");
        Log.Written -= writer.Write;
        writer.End();

        Assert.Single(Complaints, line => line.Contains("Disk full."));
        Assert.Matches("^[^\n]*three\n[^\n]*ended\n$", Encoding.UTF8.GetString(disk.ToArray()));
    }

    [Fact]
    public void AFullDatabaseCountsAsAFullDisk()
    {
        ExpectError("Saving: ");
        // SQLite's code 13 means a full disk, but 5 only a locked database, so one complaint is
        // expected from the two.
        Log.Exception(new SqliteException("SQLite Error 13: 'database or disk is full'.", 13), "Saving");
        Log.Exception(new SqliteException("SQLite Error 5: 'database is locked'.", 5), "Saving");
        Assert.Contains("SQLite Error 13", Assert.Single(Complaints, line => line.Contains("IOException: Disk full.")));
    }

    sealed class Disk : MemoryStream
    {
        public bool IsFull { get; set; }

        public override void Write(ReadOnlySpan<byte> bytes)
        {
            if (IsFull) throw new IOException("No space left on device", 28);
            base.Write(bytes);
        }
    }
}
