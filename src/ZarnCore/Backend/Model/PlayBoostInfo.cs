namespace ZarnCore.Backend.Model;

/// <summary>The one-shot spells that the player owns, and those he has equipped.</summary>
public sealed partial class PlayBoostInfo
{
    /// <summary>How many the player has, by the boost's id in decimal.</summary>
    public Dictionary<string, int> Inventory { get; set; } = [];

    /// <summary>An empty slot holds nothing.</summary>
    public List<PlayBoostSlot?> Slots { get; set; } = [];

    public int CountOf(int boostId) => Inventory.GetValueOrDefault(boostId.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public PlayBoostSlot? GetSlot(int boostId) => Slots.Find(slot => slot?.BoostId == boostId);

    internal object ForService() => new { Inventory, Slots };
}

public sealed partial class PlayBoostSlot
{
    public int BoostId { get; set; }
}
