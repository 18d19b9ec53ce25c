using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.GameModes;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Waits for the end of a battle. The tutorial counts as completed only with a certain result.</summary>
public sealed class FTUECommandWaitForCombatComplete : FTUECommand
{
    public enum ConfirmCompletionMode { Any, OnWin, OnLose, OnTie }

    public ConfirmCompletionMode ConfirmCompletion { get; set; }

    public override void Run()
    {
        BattleComplete.AddListener(this, battle => End(battle.CombatResults.AttackerStars - battle.CombatResults.DefenderStars));
        DefenseBattleComplete.AddListener(
            this, battle => End(battle.CombatResults.DefenderStars - battle.CombatResults.AttackerStars));
        // without an answer from the game service there are no results
        CombatExitEventFinishBattleComplete.AddListener(this, Complete);
    }

    /// <param name="lead">How many stars the player has more than his opponent.</param>
    void End(int lead)
    {
        var isWanted = ConfirmCompletion switch
        {
            ConfirmCompletionMode.OnWin => lead > 0,
            ConfirmCompletionMode.OnLose => lead < 0,
            ConfirmCompletionMode.OnTie => lead == 0,
            _ => true,
        };
        if (isWanted) FTUETutorialConfirmCompletable.SendMessage();
        Complete();
    }
}

/// <summary>Shows the animation for newly unlocked ground.</summary>
public sealed class FTUECommandWaitForFortressUnlockAnimation : FTUELastingCommand
{
    const float LongestSeconds = 5;

    float left;

    public int UnlockLevel { get; set; }

    public override void Run()
    {
        left = LongestSeconds;
        StartUpdating();
        FortressUnlockAnimationFinished.AddListener(this, Finish);
        PlayFortressUnlockAnimation.SendMessage(UnlockLevel);
    }

    protected override void Update()
    {
        if ((left -= CameraUtilities.DeltaTime) <= 0) Finish();
    }
}

/// <summary>Waits until one of the layouts is open, on top of its stack or in its group.</summary>
public sealed class FTUECommandWaitForLayout : FTUELastingCommand
{
    Type[] wanted = [];

    public string[] LayoutNames { get; set; } = [];
    public GameMenuLayoutCollectionID StackID { get; set; }
    public bool WaitForTransition { get; set; }
    public bool WaitForGroupNotStack { get; set; }

    public override void Run()
    {
        wanted = FTUEUtilities.FindTypes(LayoutNames);
        if (IsThere) Complete();
        else StartUpdating();
    }

    protected override void Update()
    {
        if (IsThere) Finish();
    }

    bool IsThere => GameMenu.Instance is { } menu
        && (WaitForGroupNotStack ? menu.GetGroup(StackID).GetLayoutInGroup(IsWanted) : FTUEElements.InFront(StackID)) is { } layout
        && IsWanted(layout) && layout.SceneObject.ActiveInHierarchy && !(WaitForTransition && layout.IsTransitioning);

    bool IsWanted(FluidLayout layout) => wanted.Contains(layout.GetType());
}

/// <summary>Waits until an element is visible or hidden.</summary>
public sealed class FTUECommandWaitForLayoutElementActive : FTUELastingCommand
{
    public bool Active { get; set; }
    public string ElementName { get; set; } = "";

    /// <summary>The class of the layout that contains it; empty for any.</summary>
    public string LayoutName { get; set; } = "";

    public override void Run()
    {
        if (IsOver) Complete();
        else StartUpdating();
    }

    protected override void Update()
    {
        if (IsOver) Finish();
    }

    bool IsOver => FTUEElements.InLayouts(LayoutName).SelectMany(FTUEElements.Below).Any(element => element.Name == ElementName) == Active;
}

/// <summary>Waits until the player has changed his raid party.</summary>
public sealed class FTUECommandWaitForRaidPartyUpdated : FTUECommand
{
    public override void Run() => DeckEdited.AddListener(this, OnEdited);

    void OnEdited(int party, Card? leaving, Card? coming) => Complete();
}

public sealed class FTUECommandWaitForRoomHeartDestroyed : FTUEBattleWait
{
    public int RoomId { get; set; }

    protected override bool Begin()
    {
        if (FTUEBattle.FindRoom(RoomId) is not { } room || CombatLevelSetup.GetHeart(room) is not { IsActive: true }) return false;
        CombatEventsCombatantRemoved.AddListener(this, OnRemoved);
        return true;
    }

    void OnRemoved(Combatant combatant)
    {
        if (combatant.IsRoomHeart && combatant.OwningBuildItem?.TypeId == RoomId) Complete();
    }
}

/// <summary>Also runs while the game is paused.</summary>
public sealed class FTUECommandWaitSeconds : FTUELastingCommand
{
    float left;

    public float Seconds { get; set; }

    public override void Run()
    {
        left = Seconds;
        StartUpdating();
    }

    protected override void Update()
    {
        if ((left -= CameraUtilities.DeltaTime) <= 0) Finish();
    }
}

public sealed class FTUECommandWaitTurns : FTUEBattleWait
{
    int end;

    public int Count { get; set; }

    protected override bool Begin()
    {
        end = ZarnCore.Accessors.CombatSim!.Turn + Count;
        CombatEventsTurnUpdated.AddListener(this, OnTurn);
        return true;
    }

    void OnTurn(int turn)
    {
        if (turn >= end) Complete();
    }
}
