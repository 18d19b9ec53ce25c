/*
 * Brings attackers into a battle at a portal, either a player's raid party or the troops of a
 * challenge. The methods look up the portal's spawn position, create the combatants from there and
 * then adjust them, with a start delay or with the health left from earlier battles. Raid parties
 * end with FinishEntrance, which announces the battle and draws the opening hand. A wave can take
 * several calls, because the caller passes the returned number back to go on where room ran out.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The attackers have been created, and the battle isn't a recording.</summary>
[Offered] public sealed class TelemetrySendBattleStarted : StaticBaseEvent<TelemetrySendBattleStarted>;

public static partial class CombatEvents
{
    /// <summary>The heroes enter one after the other, those with the shortest range first.</summary>
    public static void CreateRaidPartyAtPortal(int portalIndex)
    {
        // Without a portal the method stops before FinishEntrance, so no beginning is announced
        // and no hand is drawn.
        if (SpawnPosition(portalIndex) is not { } entrance) return;
        var (delay, previousRange) = (0, -1);
        var heroes = CombatUtilities.HeroesByRange(RaidPartyOfAttacker());
        for (var i = 0; i < heroes.Count; i++)
        {
            var hero = heroes[i];
            var range = CombatUtilities.BasicRange(hero.TargetId);
            var speed = Math.Max(1, (int)Tables.Characters[hero.TargetId].Speed);
            // The wait grows by the time this hero needs to walk the difference in range. With
            // ranges of 1 and 4, a node distance of 100 and a speed of 50, that is (4 - 1) * 100 /
            // 50 = 6. The sum doesn't shrink, as the heroes come in order of range.
            if (previousRange >= 1) delay += (range - previousRange) * AStarInterface.NodeDistance / speed;
            previousRange = range;
            // A hero that can't be created is skipped only after the delay was updated, so those
            // behind him keep their timing.
            if (CreateHero(hero, new(entrance.x, entrance.y, i * AStarInterface.NodeDistance)) is not { } combatant) continue;
            if (delay >= 1 && KingdomBattleInfo.Current is not { IsGateKeeper: true }) SetStartDelay(combatant, delay);
            PostRaidHeroCreated(combatant, hero);
        }
        FinishEntrance();
    }

    public static void CreateRaidPartyAtPortalIntroPositions(int portalIndex)
    {
        if (SpawnPosition(portalIndex) is not { } entrance) return;
        var (heroes, offsets) = (new List<Card>(), new List<Int3>());
        CombatUtilities.SortedHeroesByRange(RaidPartyOfAttacker(), heroes, offsets);
        // Odd portals mirror the formation: an x offset of 200 is added to the entrance at portal
        // 0 and subtracted at portal 1. The z offset is used as it is, without the entrance's z.
        var side = portalIndex % 2 == 0 ? 1 : -1;
        foreach (var (hero, offset) in heroes.Zip(offsets))
            if (CreateHero(hero, new(entrance.x + side * offset.x, entrance.y + offset.y, offset.z)) is { } combatant)
                PostRaidHeroCreated(combatant, hero);
        FinishEntrance();
    }

    /// <summary>Creates all attackers of a challenge at once; each waits for its turn.</summary>
    public static void CreateDefenseAttackersAtPortal(int portalIndex, ChallengeRow challenge)
    {
        SpawnAttackers(portalIndex, challenge, int.MinValue, int.MaxValue, 0, 0);
        TellOfBeginning();
    }

    /// <summary>
    /// Creates a wave of a challenge. Returns -1 when all attackers have been created, else how many there was room for; the next call with
    /// that number continues there.
    /// </summary>
    public static int CreateDefenseAttackerWaveAtPortal(int portalIndex, ChallengeRow challenge, int waveIndex, int spawnIndex)
    {
        var start = challenge.WaveStart(waveIndex);
        var end = waveIndex + 1 < challenge.WaveCount ? challenge.WaveStart(waveIndex + 1) : int.MaxValue;
        // In a wave that starts at turn 100, an entry for turn 130 waits 30 turns. If it only
        // finds room in a later call at turn 120, it waits 10, and at turn 150 it doesn't wait.
        var spawned = SpawnAttackers(portalIndex, challenge, start, end, spawnIndex, spawnIndex == 0 ? start : Sim.Turn);
        // A result of -1 counts as spawned too. If the first call finds no room for anyone, the
        // next one passes 0 again and sends the event then.
        if (spawnIndex == 0 && spawned != 0) CombatEventsChallengeWaveSpawned.SendMessage(waveIndex);
        return spawned;
    }

    [Offered]
    public static void SetStartDelayForAttackers(IEnumerable<Combatant> attackers, int delay)
    {
        foreach (var attacker in attackers) SetStartDelay(attacker, delay);
    }

    /// <summary>Heroes enter battles on the kingdom map with the damage from earlier ones.</summary>
    public static void PostRaidHeroCreated(Combatant combatant, Card card)
    {
        var stats = combatant.CombatStats;
        if (KingdomBattleInfo.Current is not null
            && AttackingPlayer.Instance?.Profile?.KingdomMap?.CardHealth?.Find(known => known.CardId == card.CardId) is { } known
            && stats.Health >= known.Health)
        {
            // The event gets the distance from the maximum as a negative number or 0: 300 left of
            // 1000 gives -700. A hero who is already below the known health keeps his own.
            stats.Health = known.Health;
            CombatEventsChangeCombatantStartingHealth.SendMessage(combatant, stats.Health - stats.MaxHealth);
        }
        CombatEventsHeroCombatantCreated.SendMessage(combatant, card.CardId);
    }

    /// <returns>-1 if all attackers from <paramref name="from"/> to <paramref name="to"/> were created, else their number.</returns>
    static int SpawnAttackers(int portalIndex, ChallengeRow challenge, int from, int to, int alreadyThere, int now)
    {
        if (SpawnPosition(portalIndex) is not { } entrance) return -1;
        var spawned = 0;
        foreach (var entry in challenge.Entries)
        {
            if (entry.SpawnTurn < from) continue;
            // The entries have to be in order of SpawnTurn, because the first one at or after the
            // end stops the search.
            if (entry.SpawnTurn >= to) break;
            for (var troop = 0; troop < entry.Count; troop++, spawned++)
            {
                // Troops from earlier calls are counted but not created again, so the returned
                // number covers the whole wave: with 3 already there and room for 2 more, it is 5.
                if (spawned < alreadyThere) continue;
                if (CreateAttacker(entry, entrance) is not { } attacker) return spawned;
                SetStartDelay(attacker, Math.Max(0, entry.SpawnTurn - now));
                if (attacker.IsHero)
                    CombatEventsHeroCombatantCreated.SendMessage(attacker, CombatUtilities.CardOf(entry.CombatantId, CardType.Hero));
            }
        }
        return -1;
    }

    static Combatant? CreateAttacker(ChallengeEntry entry, Int3 entrance)
    {
        var character = Tables.Characters[entry.CombatantId];
        // TeamId keeps its default of 0, the attackers. They share one entrance, so each asks for
        // an unoccupied node near it.
        return CreateCombatant(new()
        {
            Id = Sim.CombatantFactory.NewId(),
            Level = entry.Level,
            DisplayLevel = entry.Level + CardUtilities.GetLevelDisplayAdjustment(entry.Rarity),
            Rules = character,
            Node = AStarInterface.GetClosestUnoccipiedNode(entrance, character.IsFlying),
            TargetPosition = entrance,
        });
    }

    static Combatant? CreateHero(Card hero, Int3 position) => CreateCombatant(new()
    {
        Id = Sim.CombatantFactory.NewId(),
        Level = hero.Level,
        DisplayLevel = hero.DisplayLevel,
        Rules = Tables.Characters[hero.TargetId],
        Node = AStarInterface.GetClosestNavigableNode(position),
        TargetPosition = position,
    });

    static void SetStartDelay(Combatant combatant, int delay)
    {
        // When there is no data object to be had, the combatant simply starts without a delay.
        if (Sim.StatusEffectManager.NewDataObject() is not { } data) return;
        data.StatusType = StatusBehaviorID.StartDelay;
        data.CreatorId = combatant.Id;
        data.CreatorTeamId = combatant.TeamId;
        data.InitialDuration = data.RemainingDuration = delay;
        CreateStatusEffect(combatant, data);
    }

    static void FinishEntrance()
    {
        TellOfBeginning();
        Battle.CombatDeckManager.Draw(Battle.CombatDeckManager.MaxPlayerHandSize, false);
    }

    static void TellOfBeginning()
    {
        if (!Battle.RunningReplay) TelemetrySendBattleStarted.SendMessage();
    }

    static Int3? SpawnPosition(int portalIndex)
    {
        if (PortalPlacementRegister.Instance.PortalByIndex(portalIndex) is { } portal) return GridSpaceConvertor.ToSpawnPosition(portal);
        Log.Error("Portal has not been set when creating raid party");
        return null;
    }

    static RaidParty RaidPartyOfAttacker() => AttackingPlayer.Instance!.Profile!.CurrentRaidParty!;
}
