/*
 * Follows a battle through its static events and writes one line for each thing that happens,
 * headed by the turn. The constructor subscribes and Dispose unsubscribes, so the object has to
 * live exactly as long as the battle is to be told. Most handlers only choose words and pass them
 * to Say, which puts the combatant's name in front. Targets raise no event here and are compared
 * once a turn instead.
 */
using XnaGeometry;
using ZarnCore;

namespace Workbench.Battles;

/// <summary>Writes the events of a battle as text, turn by turn.</summary>
sealed class BattleTale : IDisposable
{
    readonly StreamWriter file;
    readonly CombatSim sim;
    /// <summary>
    /// The target last told for each combatant.
    /// </summary>
    readonly Dictionary<Combatant, Combatant?> targets = [];

    public BattleTale(string path, CombatSim sim)
    {
        (file, this.sim) = (new(path), sim);
        // Those already present raise no created event any more, so they are told here. The file
        // and the simulation must be set by then, as Line uses both.
        foreach (var combatant in sim.State.Combatants) Came(combatant);
        CombatEventsCombatantCreated.AddListener(Came);
        CombatEventsCombatantRemoved.AddListener(Left);
        CombatEventsCombatantMoved.AddListener(Moved);
        CombatEventsTurnUpdated.AddListener(TellTargets);
        CombatEventsCombatantStartAbility.AddListener(Began);
        CombatEventsCombatantHealthChanged.AddListener(Hurt);
        CombatEventsStatusEffectApplied.AddListener(Felt);
        CombatEventsStatusEffectRemoved.AddListener(Shed);
        CombatEventsCombatDeckCardMoved.AddListener(Played);
        CombatEventsGameFinished.AddListener(Ended);
    }

    /// <summary>
    /// Listeners go before the file is closed, as a later event would otherwise write to a closed
    /// file. Each one added in the constructor needs its counterpart here.
    /// </summary>
    public void Dispose()
    {
        CombatEventsGameFinished.RemoveListener(Ended);
        CombatEventsCombatDeckCardMoved.RemoveListener(Played);
        CombatEventsStatusEffectRemoved.RemoveListener(Shed);
        CombatEventsStatusEffectApplied.RemoveListener(Felt);
        CombatEventsCombatantHealthChanged.RemoveListener(Hurt);
        CombatEventsCombatantStartAbility.RemoveListener(Began);
        CombatEventsTurnUpdated.RemoveListener(TellTargets);
        CombatEventsCombatantMoved.RemoveListener(Moved);
        CombatEventsCombatantRemoved.RemoveListener(Left);
        CombatEventsCombatantCreated.RemoveListener(Came);
        file.Dispose();
    }

    void TellTargets(int turn)
    {
        foreach (var who in sim.State.Combatants)
        {
            // An unknown combatant yields null, the same as no target. One that never had a target
            // is therefore passed over, and "has no target" appears only when one is lost.
            // Projectiles are left out.
            if (who.Type == CombatantType.Projectile || targets.GetValueOrDefault(who) == who.TargetCombatant) continue;
            targets[who] = who.TargetCombatant;
            Say(who, who.TargetCombatant is { } target ? $"turns to {NameOf(target)} ({who.TargetType})" : "has no target");
        }
    }

    void Came(Combatant who)
    {
        var role = (who.IsObjective ? ", an objective" : "") + (who.IsRoomHeart ? ", the heart" : "");
        Say(who, $"comes to {Place(who)}, health {who.CombatStats.Health}{role}");
    }

    /// <summary>
    /// Removal alone doesn't mean death, so Dead decides the wording.
    /// </summary>
    void Left(Combatant who) => Say(who, who.Dead ? "falls" : "is gone");
    void Began(Combatant who, int target, int ability, int duration) => Say(who, $"begins {AbilityOf(ability)} for {duration} turns");
    void Felt(Combatant who, int effect, int ability, int duration, int creator) =>
        Say(who, $"is under {EffectOf(effect)} of {AbilityOf(ability)} for {duration} turns");
    void Shed(Combatant who, int effect, int ability, int creator) => Say(who, $"is free of {EffectOf(effect)}");
    void Ended(CombatOutcome outcome) => Line($"{outcome}: {sim.VictoryConditions.CombatResults.CompleteCondition}");

    void Moved(Combatant who, Int3 position, SpecialMovementType movement, bool forced)
    {
        // Other combatants, such as projectiles, would fill the file with their moves.
        if (who.Type == CombatantType.Character)
            Say(who, $"moves to {Place(who)}{(movement == SpecialMovementType.None ? "" : $" ({movement})")}");
    }

    void Hurt(Combatant who, int delta, int ability, int abilityType, Combatant? source)
    {
        // The sign goes into the verb: -30 becomes "loses 30", and 0 counts as a loss.
        var change = $"{(delta <= 0 ? "loses" : "gains")} {Math.Abs(delta)}";
        var origin = source is null ? "" : " from " + NameOf(source);
        // The name comes from abilityType, not from ability; a negative one reads "nothing". The
        // health is the value after the change.
        Say(who, $"{change}{origin} by {AbilityOf(abilityType)}, health {who.CombatStats.Health}");
    }

    void Played(CombatDeckPile from, CombatDeckPile to, int index)
    {
        // The card has already moved when the event arrives, so the index applies to the pile it
        // went to.
        var card = sim.CombatState.CombatDeck.GetPile(to)[index];
        if (from == CombatDeckPile.Hand) Line($"the card {CardPlayer.RulesOf(card).Look.Name} goes to {to}");
    }

    void Say(Combatant who, string what) => Line($"{NameOf(who)} {what}");
    /// <summary>
    /// The turn is padded to five places to keep the texts aligned.
    /// </summary>
    void Line(string what) => file.WriteLine($"{sim.Turn,5}  {what}");

    static string Place(Combatant who) => $"{who.Position.x},{who.Position.y},{who.Position.z}";
    /// <summary>
    /// Events carry the position of a row in its table, not its id, so the id is looked up for the
    /// reader.
    /// </summary>
    static string EffectOf(int index) => Tables.Statuses.Rows[index].Id.ToString();
    static string AbilityOf(int index) => index < 0 ? "nothing" : Tables.AbilityLooks.At(index).Name;

    /// <summary>
    /// The id tells apart combatants of the same name, and a star marks heroes, as in Name#12*.
    /// Where the rules are neither a character nor an object, the combatant's type stands in for
    /// the name.
    /// </summary>
    static string NameOf(Combatant who)
    {
        var name = who.Rules switch
        {
            CharacterRow character => character.Look.Name,
            ObjectRow thing => thing.Look.Name,
            _ => who.Type.ToString(),
        };
        return $"{name}#{who.Id}{(who.IsHero ? "*" : "")}";
    }
}
