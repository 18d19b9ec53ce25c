/*
 * Checks that EventBook writes one line for each event, in order and with the player's name, and
 * that a full disk brings one warning and no exception.
 */
using TolmCommon.Core;

namespace Core.Tests.Common;

public sealed class EventBookTests : CoreTest
{
    [Fact]
    public void LinesComeInOrderAndTellWhoPlayed()
    {
        EventBook.Start("p-7");
        for (var i = 0; i < 300; i++) EventBook.Record("analytics", "counted", new Dictionary<string, object?> { ["number"] = i });
        EventBook.Stop();
        // The file is read only after the book has ended, when its lines are written out.
        EventBook.End();

        var lines = File.ReadAllLines(EventBook.FilePath);
        Assert.Equal(300, lines.Length);
        Assert.EndsWith("""
            "to":"analytics","user":"p-7","event":"counted","parameters":{"number":299}}
            """, lines[^1]);
    }

    [Fact]
    public void AFullDiskEndsTheBookWithOneWarningAndNotTheGame()
    {
        if (!File.Exists("/dev/full")) return;
        // Linux refuses each write to this device for lack of space, so the link makes the book's
        // disk full.
        File.CreateSymbolicLink(EventBook.FilePath, "/dev/full");
        EventBook.Start("p-7");
        for (var i = 0; i < 3; i++)
        {
            EventBook.Record("analytics", "lost", new Dictionary<string, object?>());
            EventBook.Upload();
            EventBook.End();
        }
        Assert.Single(Complaints, line => line.StartsWith("No more events are written", StringComparison.Ordinal));
    }
}
