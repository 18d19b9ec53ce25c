using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Until a battle is over. The tutorial may only count as done when it ended that way.</summary>
public sealed class FTUECommandWaitForCombatComplete : FTUECommand
{
    public enum ConfirmCompletionMode { Any, OnWin, OnLose, OnTie }

    public ConfirmCompletionMode ConfirmCompletion { get; set; }

    public override void Run() => BattleComplete.AddListener(this, OnBattleComplete);

    void OnBattleComplete(BattleComplete.EventParams battle)
    {
        var lead = battle.CombatResults.AttackerStars - battle.CombatResults.DefenderStars;
        if (battle.DefenderProfile.PlayerId == LocalPlayer.LocalProfile.PlayerId) lead = -lead;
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

/// <summary>Shows how the fortress gains ground.</summary>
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

/// <summary>Until one of some layouts is there, on top of its stack or in its group.</summary>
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
        && (WaitForGroupNotStack ? menu.GetGroup(StackID).GetLayoutInGroup(IsWanted) : menu.GetStack(StackID).TopLayout) is { } layout
        && IsWanted(layout) && layout.SceneObject.ActiveInHierarchy && !(WaitForTransition && layout.IsTransitioning);

    bool IsWanted(FluidLayout layout) => wanted.Contains(layout.GetType());
}

/// <summary>Until an element is to be seen, or isn't any more.</summary>
public sealed class FTUECommandWaitForLayoutElementActive : FTUELastingCommand
{
    public bool Active { get; set; }
    public string ElementName { get; set; } = "";

    /// <summary>The class of the layout that holds it; empty for any.</summary>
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

/// <summary>Until the player has changed his raid party.</summary>
public sealed class FTUECommandWaitForRaidPartyUpdated : FTUECommand
{
    public override void Run() => DeckEdited.AddListener(this, OnEdited);

    void OnEdited(int party, Card? leaving, Card? coming) => Complete();
}

/// <summary>Until what holds a room together is broken.</summary>
public sealed class FTUECommandWaitForRoomHeartDestroyed : FTUECommand
{
    public int RoomId { get; set; }

    public override void Run()
    {
        if (FTUEBattle.FindRoom(RoomId) is { } room && CombatLevelSetup.GetHeart(room) is { IsActive: true })
            CombatEventsCombatantRemoved.AddListener(this, OnRemoved);
        else Complete();
    }

    void OnRemoved(Combatant combatant)
    {
        if (combatant.IsRoomHeart && combatant.OwningBuildItem?.TypeId == RoomId) Complete();
    }
}

/// <summary>Goes on while the game stands still.</summary>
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

public sealed class FTUECommandWaitTurns : FTUECommand
{
    int end;

    public int Count { get; set; }

    public override void Run()
    {
        end = (ZarnCore.Accessors.CombatSim?.Turn ?? 0) + Count;
        CombatEventsTurnUpdated.AddListener(this, OnTurn);
    }

    void OnTurn(int turn)
    {
        if (turn >= end) Complete();
    }
}
