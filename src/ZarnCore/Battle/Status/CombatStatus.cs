/*
 * Stores what status effects change and CombatStats reads: one current behaviour, a running sum
 * for each BodyStatus, and for each TrackedStatus the strongest bonus less the strongest penalty.
 * An effect takes back its share by applying the same amount with the opposite sign, so every
 * application needs one matching removal. ValueTracking remembers weaker amounts too, so that the
 * next one takes over when the strongest ends.
 */
namespace ZarnCore;

/// <summary>Counters and modifiers by which status effects change what a combatant can do.</summary>
public sealed class CombatStatus
{
    readonly int[] currentBodyStatus = new int[(int)BodyStatus.Count];
    readonly HighestValueStatus[] highestValueStatus = [.. Enumerable.Range(0, (int)TrackedStatus.Count)
        .Select(_ => new HighestValueStatus())];

    public BehaviorStatus BehaviorStatus { get; private set; }

    public void Init()
    {
        BehaviorStatus = BehaviorStatus.Normal;
        Array.Clear(currentBodyStatus);
        foreach (var tracked in highestValueStatus) tracked.Clear();
    }

    public int StatusAmount(BodyStatus status) => currentBodyStatus[(int)status];
    public int StatusAmount(TrackedStatus status) => highestValueStatus[(int)status].Value;

    /// <summary>
    /// Body changes add up, unlike tracked ones: +1, +1 and -1 give 1.
    /// </summary>
    public void ApplyBody(BodyStatus status, int delta) => currentBodyStatus[(int)status] += delta;

    /// <summary>A negative amount removes an earlier one. Returns whether the strongest value has changed.</summary>
    public bool ApplyTracked(TrackedStatus status, int amount, bool penalty)
    {
        var tracked = highestValueStatus[(int)status];
        // Penalties are passed as positive amounts as well; a negative sign means removal in both
        // lists.
        return (penalty ? tracked.Penalty : tracked.Bonus).Apply(amount);
    }

    public void ApplyBehavior(BehaviorStatus status) => BehaviorStatus = status;

    public void RemoveBehavior(BehaviorStatus status)
    {
        // A behaviour that has since been replaced by another is left alone.
        if (BehaviorStatus == status) BehaviorStatus = BehaviorStatus.Normal;
    }

    public void Copy(CombatStatus to)
    {
        to.BehaviorStatus = BehaviorStatus;
        currentBodyStatus.CopyTo(to.currentBodyStatus, 0);
        for (var i = 0; i < highestValueStatus.Length; i++) highestValueStatus[i].Copy(to.highestValueStatus[i]);
    }

    sealed class HighestValueStatus
    {
        public ValueTracking Bonus { get; } = new();
        public ValueTracking Penalty { get; } = new();
        /// <summary>
        /// Bonuses of 20 and 30 with a penalty of 10 give 20, not 40.
        /// </summary>
        public int Value => Bonus.Highest - Penalty.Highest;

        public void Clear()
        {
            Bonus.Clear();
            Penalty.Clear();
        }

        public void Copy(HighestValueStatus to)
        {
            Bonus.Copy(to.Bonus);
            Penalty.Copy(to.Penalty);
        }
    }
}

/// <summary>Several active amounts, of which only the highest counts.</summary>
public sealed class ValueTracking
{
    readonly List<int> values = new(4);

    public int Highest { get; private set; }

    public bool Apply(int amount) => amount switch { 0 => false, < 0 => Remove(-amount), _ => Add(amount) };

    public bool Add(int amount)
    {
        values.Add(amount);
        // The amount is stored even if it is not the highest, because it may become so after a
        // removal.
        if (amount <= Highest) return false;
        Highest = amount;
        return true;
    }

    public bool Remove(int amount)
    {
        // Removes one matching entry, even when it is not the highest. An unknown amount changes
        // nothing.
        if (!values.Remove(amount) || amount != Highest) return false;
        // Starting from 0 makes an empty list count as 0. Removing 30 from 10, 30 and 20 leaves
        // 20.
        Highest = 0;
        foreach (var value in values) Highest = Math.Max(Highest, value);
        return true;
    }

    public void Clear()
    {
        values.Clear();
        Highest = 0;
    }

    public void Copy(ValueTracking to)
    {
        // Add rebuilds Highest, so the target has to be empty first.
        to.Clear();
        foreach (var value in values) to.Add(value);
    }
}
