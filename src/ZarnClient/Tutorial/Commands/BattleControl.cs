/*
 * Tutorial commands that steer a battle: cards, action points, portals, immortality, display,
 * camera and time. The immediate ones do their work in Do, while the last one listens for
 * movements and completes itself when an attacker is in the room. Commands that need the battle's
 * state do nothing without it. Those that change the deck, the action points or a hero's
 * immortality also send MarkInvalidReplay, and a new command that interferes in this way should do
 * the same.
 */
using System.Numerics;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Gives the attacker other cards.</summary>
public sealed class FTUECommandSetCombatDeck : FTUEImmediateCommand
{
    /// <summary>Whether the attacker gets the cards of his party back.</summary>
    public bool ResetToRaidParty { get; set; }

    /// <summary>
    /// Used only without ResetToRaidParty. The order is kept, ids of cards that the player lacks
    /// are skipped, and repeated ids repeat the card: 7, 7, 9 without card 9 gives card 7 twice.
    /// </summary>
    public int[] CardIds { get; set; } = [];

    protected override void Do()
    {
        if (ZarnCore.Accessors.CombatSim?.CombatDeckManager is not { } deck) return;
        var profile = LocalPlayer.LocalProfile;
        List<Card> cards = [];
        if (ResetToRaidParty)
        {
            // Empty places in the party are dropped. Abilities and spells go into the deck
            // themselves, while a hero brings in his ability cards instead of his own.
            Card[] party = [.. profile.CurrentRaidParty?.Cards.OfType<Card>() ?? []];
            cards.AddRange(party.Where(card => card.CardType is CardType.Ability or CardType.Spell));
            foreach (var hero in party.Where(card => card.CardType == CardType.Hero))
                CombatDependencyBuilder.AddAbilityCardsForHero(profile, hero.TargetId, cards, 1);
        }
        else cards.AddRange(CardIds.Select(id => profile.PlayerCards.Find(card => card.CardId == id)).OfType<Card>());
        // The order matters: the old hand goes first, then the deck is replaced, and only then is
        // a full hand drawn, so that it comes from the new cards.
        deck.DiscardPlayerHand();
        deck.SetCardsInDeck(cards);
        deck.Draw(deck.MaxPlayerHandSize, false);
        MarkInvalidReplay.SendMessage();
    }
}

public sealed class FTUECommandSetActionPoints : FTUEImmediateCommand
{
    public int Points { get; set; }

    protected override void Do()
    {
        if (ZarnCore.Accessors.CombatSim?.CombatState is not { } state) return;
        // The state takes a change, not a total: for 5 points with 3 at hand it gets 2, and for 0
        // points it gets -3.
        state.ModifyActionPoints(Points - state.ActionPoints);
        MarkInvalidReplay.SendMessage();
    }
}

public sealed class FTUECommandSelectPortal : FTUEImmediateCommand
{
    public int PortalIndex { get; set; }

    protected override void Do()
    {
        // Until the register is initialized, the command has no effect.
        if (PortalPlacementRegister.Initialized)
            PortalPlacementRegister.Instance.SetNewPortal(PortalPlacementRegister.Instance.PortalByIndex(PortalIndex));
    }
}

/// <summary>Makes one of the attacker's heroes immortal, or mortal again.</summary>
public sealed class FTUECommandSetCombatantUnkillable : FTUEImmediateCommand
{
    public int Id { get; set; }
    public bool Unkillable { get; set; }

    protected override void Do()
    {
        if (FTUEBattle.FindAttacker(Id) is not { } hero) return;
        // The present state is compared with the wanted one, so that the effect is neither added
        // twice nor removed when it is absent. The replay is marked in either case once the hero
        // is found.
        var isUnkillable = hero.CombatStats.IndexOfID(StatusBehaviorID.Unkillable) >= 0;
        if (isUnkillable && !Unkillable) CombatEvents.RemoveStatusEffect(hero, StatusBehaviorID.Unkillable);
        else if (!isUnkillable && Unkillable && ZarnCore.Accessors.CombatSim!.StatusEffectManager.NewDataObject() is { } effect)
        {
            effect.StatusType = StatusBehaviorID.Unkillable;
            effect.CreatorId = hero.Id;
            effect.CreatorTeamId = hero.TeamId;
            effect.AbilityIndex = -1;
            // Both durations start at the largest int, so this command's removal, not a short
            // countdown, is what makes the hero mortal again.
            effect.UserData = effect.InitialDuration = effect.RemainingDuration = int.MaxValue;
            CombatEvents.CreateStatusEffect(hero, effect);
        }
        MarkInvalidReplay.SendMessage();
    }
}

public sealed class FTUECommandSetHealthBarAndDamageVisiblility : FTUEImmediateCommand
{
    public bool BarsVisible { get; set; }
    public bool DamageVisible { get; set; }

    /// <summary>
    /// Both settings are sent each time. If a step sets only one of them, the other is sent as
    /// false.
    /// </summary>
    protected override void Do()
    {
        CombatRendererSetHealthBarVisibility.SendMessage(BarsVisible);
        CombatRendererSetDamageTextVisibility.SendMessage(DamageVisible);
    }
}

public sealed class FTUECommandSetFollowCameraAutoSwapEnabled : FTUEImmediateCommand
{
    public bool Enabled { get; set; }

    protected override void Do() => CameraEventSetFollowCameraAutoSwapEnabled.SendMessage(Enabled);
}

/// <summary>Pauses or continues the game, or only the battle. If the tutorial is skipped, the game continues.</summary>
public sealed class FTUECommandSetPaused : FTUEImmediateCommand
{
    public enum PauseMode { Timescale, Sim }

    public PauseMode Mode { get; set; }
    public bool Paused { get; set; }

    /// <summary>The seconds it takes to stop or to continue.</summary>
    public float DeltaGameTime { get; set; }

    protected override void Do()
    {
        // DeltaGameTime counts only for the time scale; the battle alone stops or continues at
        // once.
        if (Mode == PauseMode.Sim) PauseSim(Paused);
        else TimeManagerComponent.Instance?.SetPausedOverScaledTime(Paused, DeltaGameTime);
        // The clean-up is a static method and not a lambda that captures state: delegates of the
        // same static method are equal, so a later command that continues the game can name the
        // one that an earlier command registered.
        Action resume = Mode == PauseMode.Sim ? ResetSimPaused : ResetTimescale;
        if (Paused) FTUETutorialRegisterSkipCleanupAction.SendMessage(resume);
        else FTUETutorialUnregisterSkipCleanupAction.SendMessage(resume);
        if (Mode == PauseMode.Timescale && !Paused) TimeManagerComponent.Instance?.ResetAllDriftTracking();
    }

    /// <summary>
    /// The game mode and the renderer are told separately, so both must be kept in step. Without a
    /// battle mode only the message goes out.
    /// </summary>
    static void PauseSim(bool paused)
    {
        Accessors.CombatGameMode?.Paused = paused;
        CombatRendererEventIntroPaused.SendMessage(paused);
    }

    static void ResetSimPaused() => PauseSim(false);
    /// <summary>
    /// Skipping the tutorial continues at once, without the gradual change that Do uses.
    /// </summary>
    static void ResetTimescale() => TimeManagerComponent.Instance?.SetPausedImmediate(false);
}

public sealed class FTUECommandModifyTimeScale : FTUEImmediateCommand
{
    public string Id { get; set; } = "";
    public float Time { get; set; }

    protected override void Do() => TimeManagerComponent.Instance?.AddCurveManipulator(Id, Time);
}

/// <summary>Waits until an attacker enters a room.</summary>
public sealed class FTUECommandWaitForAttackerInRoom : FTUEBattleWait
{
    /// <summary>
    /// The room's bounds in world space, set in Begin before OnMoved can read them.
    /// </summary>
    Vector3 roomWorldMin, roomWorldMax;

    public int RoomId { get; set; }

    protected override bool Begin()
    {
        // Without such a room there are no bounds to compare with, so no listener is added.
        if (FTUEBattle.FindRoom(RoomId) is not { } room) return false;
        roomWorldMin = Nodes.ToWorldSpacePosition(room);
        roomWorldMax = roomWorldMin + Nodes.ToWorldSpaceScale(room);
        CombatEventsCombatantMoved.AddListener(this, OnMoved);
        return true;
    }

    void OnMoved(Combatant combatant, XnaGeometry.Int3 to, SpecialMovementType movement, bool forced)
    {
        if (combatant.TeamId != Constants.AttackerTeamID) return;
        // The lower bounds belong to the room and the upper ones do not: from 4 to 7, x may be 4,
        // 5 or 6. Depth is not compared. A move within the room counts as well as one into it.
        if (to.x < roomWorldMin.X || to.x >= roomWorldMax.X || to.y < roomWorldMin.Y || to.y >= roomWorldMax.Y) return;
        Complete();
    }
}
