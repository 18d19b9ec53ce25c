namespace HouseServer;

/// <summary>The fight for the player's hold while he plays. It has a thread of its own, so that the picture never waits for it.</summary>
sealed class Siege
{
    /// <summary>In milliseconds; far longer than any fight takes.</summary>
    const long Duration = 1000;

    (string Party, long Since, Task<SufferedRaid?> Fight) current = ("", 0, Task.FromResult<SufferedRaid?>(null));

    /// <summary>The fight begins when somebody first asks, and is over a second later. It has no result if it has failed.</summary>
    public bool IsOver(Visit visit, out SufferedRaid? raid)
    {
        raid = null;
        var party = visit.Notes.InboundRaid!;
        if (party.Id != current.Party)
        {
            var coming = InboundRaid.Arrive(visit, party);
            current = (party.Id!, visit.Now, Task.Run(() => coming.Fight()));
        }
        if (visit.Now < current.Since + Duration) return false;
        raid = current.Fight.Result;
        return true;
    }
}
