/*
 * Checks that a ComponentsContainer creates its types in the given order, leaves out disabled ones
 * and destroys the rest in reverse, even when one of them throws. Each Loud component notes in the
 * shared list Heard that it was created or destroyed, and whether the factory knew it at that
 * moment.
 */
using TolmCommon.Core;

namespace Core.Tests.Common;

public class ComponentTests : CoreTest
{
    static readonly List<string> Heard = [];

    public abstract class Loud : IGameComponent
    {
        bool FindsItself => GameComponentFactory.Instance.HasComponent(GetType());

        public void Create() => Heard.Add($"+{GetType().Name} {FindsItself}");
        public virtual void Destroy() => Heard.Add($"-{GetType().Name} {FindsItself}");
    }

    public sealed class First : Loud;
    public sealed class Unwanted : Loud;
    public sealed class Last : Loud;

    public sealed class Clinging : Loud
    {
        bool asked;

        /// <summary>
        /// Throws only the first time, so that a later clean-up can still get rid of it.
        /// </summary>
        public override void Destroy()
        {
            if (asked) return;
            asked = true;
            throw new InvalidOperationException("I stay");
        }
    }

    sealed class Group : ComponentsContainer
    {
        public void Begin(params Type[] components) => CreateTypes(components);
        public void End() => DestroyTypes();
    }

    public ComponentTests() => Heard.Clear();

    [Fact]
    public void AGroupIsCreatedInOrderAndDestroyedInReverse()
    {
        var group = new Group();
        group.Disable(typeof(Unwanted));
        group.Begin(typeof(First), typeof(Clinging), typeof(Unwanted), typeof(Last));
        // The second call must find nothing left to destroy, or Heard would have more entries.
        group.End();
        group.End();

        Assert.Equal(["+First True", "+Clinging True", "+Last True", "-Last True", "-First True"], Heard);
        ExpectError($"ComponentsContainer: DestroyTypes: {typeof(Clinging).FullName}, I stay");
        Assert.True(GameComponentFactory.Instance.ContainsComponent<Clinging>());
    }
}
