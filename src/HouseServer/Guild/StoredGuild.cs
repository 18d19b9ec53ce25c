using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What the house keeps of a guild that the player has had to do with.</summary>
sealed class StoredGuild
{
    /// <summary>Decides all that chance decides about it.</summary>
    public int Number { get; set; }

    public Guild Guild { get; set; } = new();

    /// <summary>The hour up to which life has gone on there.</summary>
    public long LivedUntil { get; set; }

    /// <summary>Neighbours who have asked to join and wait for an answer.</summary>
    public List<string> Asking { get; set; } = [];

    /// <summary>Neighbours whom the player has invited, and when they answer.</summary>
    public Dictionary<string, long> Invited { get; set; } = [];
}
