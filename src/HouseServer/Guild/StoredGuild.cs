using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A guild that the player has had to do with, as it is stored.</summary>
sealed class StoredGuild
{
    /// <summary>Everything random about the guild is computed from its number.</summary>
    public int Number { get; set; }

    public Guild Guild { get; set; } = new();

    /// <summary>The hour up to which the guild has been simulated.</summary>
    public long LivedUntil { get; set; }

    /// <summary>The hour in which its members were drawn. Whoever came before is one of them.</summary>
    public long DrawnAt { get; set; }

    /// <summary>Computed players who have asked to join and wait for an answer.</summary>
    public List<string> Asking { get; set; } = [];

    /// <summary>The beginning of the last week whose vault the wall has told of, and its last tier there.</summary>
    public long VaultWeek { get; set; }

    public int VaultTier { get; set; }

    /// <summary>How many quarters of a gatekeeper's health the wall last told of, by seasons.</summary>
    public Dictionary<int, int> Sieges { get; set; } = [];

    /// <summary>When it broke the first gate, or 0 if that was before the player came.</summary>
    public long FirstGateBroken { get; set; }

    /// <summary>Computed players whom the player has invited, and when they will answer.</summary>
    public Dictionary<string, long> Invited { get; set; } = [];
}
