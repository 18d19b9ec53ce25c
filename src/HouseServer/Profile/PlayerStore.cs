using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

sealed record PlayerFile(long Id, PlayerProfile Profile, Notes Notes);

/// <summary>The players of this machine. The one who is signed in stays in memory until a request of his fails.</summary>
sealed class PlayerStore(Database database)
{
    string? device;
    PlayerFile? current;
    (string Profile, string Notes) stored;

    /// <summary>The hold that newcomers move into.</summary>
    public string FirstHold { get; init; } = NewPlayer.FirstHold;

    public PlayerFile? Current
    {
        get
        {
            if (current is null && device is not null) Find();
            return current;
        }
    }

    /// <summary>Milliseconds of the service's clock, which never goes back, even when somebody turns back that of the machine.</summary>
    public long Now
    {
        get
        {
            var now = BackendManager.ToServerTimestamp(Clock.UtcNow);
            if (current is not { } player) return now;
            if (now + player.Notes.ClockAhead <= player.Profile.ServerTime) player.Notes.ClockAhead = player.Profile.ServerTime + 1 - now;
            return now + player.Notes.ClockAhead;
        }
    }

    /// <summary>False when nobody has played on this device yet.</summary>
    public bool SignIn(string deviceId)
    {
        (device, current) = (deviceId, null);
        return Current is not null;
    }

    public void Add(Func<long, PlayerFile> make)
    {
        var id = database.Insert("INSERT INTO player(device, profile, notes) VALUES(?1, '{}', '{}')", device);
        current = make(id);
    }

    /// <summary>Whatever was changed in memory is as good as never done.</summary>
    public void Forget() => current = null;

    /// <summary>The profile as it is sent now; its time tells the client how old it is.</summary>
    public PlayerProfile? Copy(ProfileShape shape)
    {
        if (shape == ProfileShape.None || Current is null) return null;
        Current.Profile.ServerTime = Now;
        return Current.Profile;
    }

    public void Store()
    {
        if (current is null) return;
        var (profile, notes) = (ModelJson.Write(current.Profile), ModelJson.Write(current.Notes));
        if (profile == stored.Profile && notes == stored.Notes) return;
        database.Execute("UPDATE player SET profile = ?2, notes = ?3 WHERE id = ?1", current.Id, profile, notes);
        stored = (profile, notes);
    }

    void Find()
    {
        var found = database.Rows(
            "SELECT id, profile, notes FROM player WHERE device = ?1",
            row => (row.GetInt64(0), row.GetString(1), row.GetString(2)),
            device);
        if (found is not [var (id, profile, notes)]) return;
        current = new(id, ModelJson.Read<PlayerProfile>(profile), ModelJson.Read<Notes>(notes));
        current.Profile.FixupRaidPartyCards();
        stored = (profile, notes);
    }
}
