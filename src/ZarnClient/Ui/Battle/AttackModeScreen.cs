using Engine.Input;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>What is around a running battle: the hand, the points it is paid with, and the ways out.</summary>
public sealed class AttackModeScreen : GameScreen
{
    public required CombatDeck combatDeck;
    public required ActionPointsBar actionPoints;

    CombatType combatType;

    protected override void OnPush()
    {
        combatType = CombatUtilities.GetCombatType();
        var hasHand = combatType is CombatType.Attack or CombatType.Replay;
        actionPoints.SceneObject.SetActive(hasHand);
        combatDeck.SceneObject.SetActive(hasHand);
        if (hasHand) combatDeck.OnPush();
    }

    protected override void OnPop()
    {
        if (combatDeck.SceneObject.ActiveSelf) combatDeck.OnPop();
    }

    protected override void OnShowBegin()
    {
        GameFinishedEvent.AddListener(OnGameFinished);
        Fingers.Tap.Add(OnScreenTap);
    }

    protected override void OnHideEnd()
    {
        Fingers.Tap.Remove(OnScreenTap);
        GameFinishedEvent.RemoveListener(OnGameFinished);
    }

    static void OnScreenTap(Finger finger)
    {
        if (!finger.OverInterface) ShowHealthBarsEvent.SendMessage();
    }

    void OnGameFinished()
    {
        actionPoints.SceneObject.SetActive(false);
        combatDeck.OnPop();
        combatDeck.SceneObject.SetActive(false);
    }
}
