using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Only the first eight after <see cref="AdvanceTurn"/> have an effect; recordings may contain the others.</summary>
public enum CombatExternalActionType
{
    AdvanceTurn,
    ActivateAbilityCard,
    ActivateSpellCard,
    SpawnSquadAtPortal,
    MulliganBurnCard,
    StartDefenseAtPortal,
    Emoji,
    ActivatePlayBoost,
    SetBossHealth,
    CreateCombatant,
    RemoveCombatant,
    ReverseTurn,
    AddStatusEffect,
    CreateSquad,
    CreateEnemySquad,
    RemoveAllCombatants,
    HealCombatant,
    HealAllCombatants,
}

/// <summary>An action of a player in a battle. The meaning of the two numbers depends on the type.</summary>
public sealed class CombatExternalAction
{
    public CombatExternalActionType Type { get; set; }
    public int UserData0 { get; set; }
    public int UserData1 { get; set; }
    public int UserData2 { get; set; }
    public int[] UserData3 { get; set; } = [0];
    public Int3 Position { get; set; }

    public CombatExternalAction Copy() => new()
    {
        Type = Type,
        UserData0 = UserData0,
        UserData1 = UserData1,
        UserData2 = UserData2,
        UserData3 = [.. UserData3],
        Position = Position,
    };
}

// Requests by players. They are carried out at the beginning of the next turn.
public sealed class CombatExternalActionPlayCard : StaticBaseEvent<CombatExternalActionPlayCard, Card, Int3>;
public sealed class CombatExternalActionSpawnSquadAtPortal : StaticBaseEvent<CombatExternalActionSpawnSquadAtPortal, int>;
public sealed class CombatExternalActionMulliganBurnCard : StaticBaseEvent<CombatExternalActionMulliganBurnCard, Card>;
public sealed class CombatExternalActionBeginDefenseAtPortal : StaticBaseEvent<CombatExternalActionBeginDefenseAtPortal, ChallengeRow, int>;
public sealed class CombatExternalActionEmoji : StaticBaseEvent<CombatExternalActionEmoji, EmojiTypeEnum>;
public sealed class CombatExternalActionPlayPlayBoost : StaticBaseEvent<CombatExternalActionPlayPlayBoost, CombatPlayBoost, Int3>;

/// <summary>Runs the next turn at once, also while the battle is paused.</summary>
public sealed class CombatExternalActionAdvanceTurn : StaticBaseEvent<CombatExternalActionAdvanceTurn>;

/// <summary>A card or boost couldn't be played when its turn came.</summary>
public sealed class CombatExternalActionCastFailed : StaticBaseEvent<CombatExternalActionCastFailed>;
