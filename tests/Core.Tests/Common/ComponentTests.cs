using TolmCommon;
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
    public sealed class Second : Loud;
    public sealed class Third : Loud;

    public sealed class Clinging : Loud
    {
        bool asked;

        public override void Destroy()
        {
            if (asked) return;
            asked = true;
            throw new InvalidOperationException("I stay");
        }
    }

    sealed class Group : ComponentsContainer;

    public ComponentTests() => Heard.Clear();

    static string NameOf<T>() => typeof(T).FullName!;

    [Fact]
    public void AGroupIsCreatedInOrderAndDestroyedInReverse()
    {
        var group = new Group();
        group.Populate(
        [
            new(NameOf<First>(), true), new("Core.Tests.Common.Missing", true), new(NameOf<Clinging>(), true),
            new(NameOf<Second>(), false), new(NameOf<Third>(), false),
        ]);
        group.Enable(NameOf<Third>());
        group.CreateTypes();
        group.DestroyTypes();
        group.DestroyTypes();

        Assert.Equal(["+First True", "+Clinging True", "+Third True", "-Third True", "-First True"], Heard);
        ExpectError("There is no component Core.Tests.Common.Missing");
        ExpectError($"ComponentsContainer: DestroyTypes: {NameOf<Clinging>()}, I stay");
        Assert.True(GameComponentFactory.Instance.ContainsComponent<Clinging>());
    }
}
