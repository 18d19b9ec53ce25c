using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

sealed record PlayerFile(long Id, PlayerProfile Profile, Notes Notes);

/// <summary>
/// Loads and saves the players of this machine. The profile of the one who is signed in stays in memory until one of his requests fails.
/// </summary>
sealed class PlayerStore(Database database)
{
    string? device;
    PlayerFile? current;
    (string Profile, string Notes) stored;

    /// <summary>The fortress of new players.</summary>
    public string FirstHold { get; init; } = NewPlayer.FirstHold;

    public PlayerFile? Current
    {
        get
        {
            if (current is null && device is not null) Find();
            return current;
        }
    }

    /// <summary>
    /// The service's time in milliseconds. It never goes back, even if the machine's clock does, and never stands still while somebody
    /// plays. Whoever signs in after that clock has caught up follows it again.
    /// </summary>
    public long Now
    {
        get
        {
            var now = BackendManager.ToServerTimestamp(Clock.UtcNow);
            if (current is not { } player) return Math.Max(now, SeasonCalendar.Begin);
            if (now + player.Notes.ClockAhead <= player.Profile.ServerTime) player.Notes.ClockAhead = player.Profile.ServerTime + 1 - now;
            return now + player.Notes.ClockAhead;
        }
    }

    /// <summary>Returns false if nobody has played on this device or with this account yet.</summary>
    public bool SignIn(string deviceId, string account)
    {
        (device, current) = (deviceId, null);
        // the device forgets who it is when its preferences are lost
        if (Current is null && account != "")
            database.Execute("UPDATE player SET device = ?1 WHERE id = (SELECT player FROM account WHERE code = ?2)", device, account);
        if (Current is not { } player) return false;
        if (BackendManager.ToServerTimestamp(Clock.UtcNow) > player.Profile.ServerTime) player.Notes.ClockAhead = 0;
        Remember(account);
        return true;
    }

    public void Add(string account, Func<long, PlayerFile> make)
    {
        var id = database.Insert("INSERT INTO player(device, profile, notes) VALUES(?1, '{}', '{}')", device);
        current = make(id);
        Remember(account);
    }

    /// <summary>Device and account belong to nobody any more. All that the player had stays stored.</summary>
    public void Leave()
    {
        var id = Current!.Id;
        database.Execute("UPDATE player SET device = 'formerly ' || id || ' ' || device WHERE id = ?1", id);
        database.Execute("DELETE FROM account WHERE player = ?1", id);
        (device, current) = (null, null);
    }

    public void Replace(PlayerProfile profile)
    {
        profile.FixupRaidPartyCards();
        current = current! with { Profile = profile };
    }

    void Remember(string account)
    {
        if (account != "") database.Execute("INSERT OR IGNORE INTO account(code, player) VALUES(?1, ?2)", account, current!.Id);
    }

    /// <summary>Discards the changes in memory; the next request loads the stored profile.</summary>
    public void Forget() => current = null;

    /// <summary>A copy of the profile to be sent, with the current time, by which the client recognises old copies.</summary>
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
