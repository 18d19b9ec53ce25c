/*
 * Checks the order in which a state machine enters, updates, messages and exits its states. The
 * small states derived from Willing write each call to the shared list Heard, and a listener adds
 * the machine's own change events to it. Each test starts a Machine with the state types it needs,
 * drives it, and compares Heard with the expected lines, so a changed order fails as surely as a
 * missing call.
 */
using FSMHelper;
using TolmCommon.Core;

namespace Core.Tests.Common;

public class StateMachineTests : CoreTest
{
    /// <summary>
    /// Static because the machine makes the states from their types, so no test can hand them a
    /// list. The constructor empties it before each test.
    /// </summary>
    static readonly List<string> Heard = [];

    /// <summary>
    /// Logs each call under the name of its class and passes a request for another state straight
    /// to DoTransition.
    /// </summary>
    abstract class Willing : BaseFSMState
    {
        public override string Name() => GetType().Name;
        public override void Enter() => Heard.Add($"enter {Name()}");
        public override void Update(float deltaTime) => Heard.Add($"update {Name()}");
        public override void Exit() => Heard.Add($"exit {Name()}");
        public override void ReceiveMessage(string message) => Heard.Add($"{message} {Name()} in {GetParentState()?.Name()}");
        public override void SetNextState(Type nextState) => DoTransition(nextState);
    }

    sealed class A : Willing;
    sealed class B : Willing;
    sealed class Undeclared : Willing;

    /// <summary>
    /// Asks for B while its own Enter is still running.
    /// </summary>
    sealed class Hasty : Willing
    {
        public override void Enter()
        {
            base.Enter();
            DoTransition(typeof(B));
        }
    }

    /// <summary>
    /// With Type_AND both children are active at the same time instead of one of them.
    /// </summary>
    sealed class Both : Willing
    {
        public override void SetupDefinition(ref FSMStateType stateType, ref List<Type> children)
        {
            stateType = FSMStateType.Type_AND;
            children = [typeof(A), typeof(B)];
        }
    }

    sealed class Machine(params Type[] states) : FSMStateMachine
    {
        public override void SetupDefinition(ref FSMStateType stateType, ref List<Type> children) => children.AddRange(states);
    }

    public StateMachineTests()
    {
        Heard.Clear();
        // The next state is null when the machine stops; TrimEnd then removes the space left
        // behind, as in "PreExited B".
        EventManager.Instance.AddListener<FSMOnStateChangingEvent>(change =>
            Heard.Add($"{change.StateChangingType} {change.StateType!.Name} {change.NextStateType?.Name}".TrimEnd()));
    }

    [Fact]
    public void ASiblingIsSwappedInAndAnythingElseIsRefused()
    {
        var machine = new Machine(typeof(A), typeof(B));
        machine.StartSM();
        // Undeclared isn't among the machine's states, so the request leaves no trace in Heard.
        machine.SetNextState(typeof(Undeclared));
        machine.SetNextState(typeof(B));
        Assert.True(machine.IsInState(typeof(B)));
        Assert.False(machine.IsInState(typeof(A)));
        machine.StopSM();

        Assert.Equal(
        [
            "enter A", "PostEntered A", "PreExited A B", "exit A",
            "enter B", "PostEntered B", "PreExited B", "exit B",
        ], Heard);
    }

    [Fact]
    public void ARequestMadeWhileEnteringIsCarriedOutAtOnce()
    {
        var machine = new Machine(typeof(A), typeof(Hasty), typeof(B));
        machine.StartSM();
        Heard.Clear();
        // The change to B is nested inside the entering of Hasty. Therefore "PostEntered Hasty" is
        // heard last, when B is already the current state.
        machine.SetNextState(typeof(Hasty));

        Assert.True(machine.IsInState(typeof(B)));
        Assert.Equal(
        [
            "PreExited A Hasty", "exit A", "enter Hasty", "PreExited Hasty B", "exit Hasty",
            "enter B", "PostEntered B", "PostEntered Hasty",
        ], Heard);
    }

    [Fact]
    public void StatesSideBySideAreSteppedBeforeTheirParentAndNeverSwapped()
    {
        var machine = new Machine(typeof(Both));
        machine.StartSM();
        Heard.Clear();
        // Both children are already active, so there is nothing to swap and nothing is heard.
        machine.SetNextState(typeof(B));
        machine.UpdateSM(0);
        Assert.Equal(["update A", "update B", "update Both"], Heard);

        Heard.Clear();
        machine.BroadcastMessage("news:");
        // Children get the message before their parent. Both has no named state above it, so its
        // line ends after "in ".
        Assert.Equal(["news: A in Both", "news: B in Both", "news: Both in "], Heard);

        Heard.Clear();
        machine.StopSM();
        Assert.Equal(["exit A", "exit B", "exit Both"], Heard.Where(line => line.StartsWith("exit")));
    }
}
