using System.Globalization;
using System.Text;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The state of a battle, with the attacker's points and cards.</summary>
public sealed class CombatState : BaseSimState
{
    static readonly PerWorld<StringBuilder> stateHere = new(static () => new(8192));
    static StringBuilder stateString => stateHere.Value;

    public int ActionPoints { get; private set; }
    public CombatDeck CombatDeck { get; } = new();
    public CombatPlayBoostManager PlayBoostManager { get; } = new();

    public void ModifyActionPoints(int delta) => ActionPoints += delta;

    /// <summary>Everything that must be equal in a replay, as one text. The turn's checksum is computed from it.</summary>
    public override string ToString()
    {
        var culture = CultureInfo.InvariantCulture;
        stateString.Clear().Append(culture, $"{ActionPoints}");
        foreach (var combatant in Combatants)
            stateString.Append(culture, $"{(int)combatant.Type}{combatant.Id}{combatant.OwnerId}{combatant.Rules.Index}{combatant.TeamId}")
                .Append(culture, $"{combatant.CombatStats.Health}{combatant.Position.ToString()}");
        foreach (var pile in Enum.GetValues<CombatDeckPile>())
            foreach (var card in CombatDeck.GetPile(pile)) stateString.Append(culture, $"{card.CardId}");
        return stateString.ToString();
    }
}
