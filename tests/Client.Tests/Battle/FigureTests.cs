/*
 * Checks how figures are shown: what is left on them when they go back to their container, how
 * ElbowRoom moves them apart, where they look while walking and whether effects end with them.
 * Some tests use bare characters from Somebody, others place real combatants in a Duel and hang
 * figures on them. Positions are compared as Ground plus Beside, the place where a figure is seen
 * and not the one where it stands for the battle.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnClient;
using ZarnCore;

namespace Client.Tests.Battle;

public class FigureTests : CoreTest
{
    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    [Fact]
    public void WhoeverIsReleasedHasLeftHisRoomAndHisSizeBehind()
    {
        var figures = new Container<Character>(1, "figures");
        var (room, guard) = (new SceneObject("room"), figures.Take()!);
        // The figure hangs below the room, so destroying the room would destroy it as well unless
        // Release has taken it out.
        guard.RenderObject.Root.Transform.SetParent(room.Transform);
        guard.RenderObject.Root.Transform.LocalScale = new(0.6f);

        figures.Release(guard);
        Scene.DestroyNow(room);

        Assert.False(guard.RenderObject.Root.IsDestroyed);
        Assert.Equal(Vector3.One, guard.RenderObject.Root.Transform.LocalScale);
    }

    /// <summary>Each row of places is one moment; the last tells where everybody is seen then.</summary>
    [Theory]
    [InlineData("with room enough all stay", "0 8 20", "0 8 20")]
    [InlineData("who would stand in another steps aside", "10 10 40", "6.25 13.75 40")]
    [InlineData("a row pushes the next one", "10 10 18", "5.17 12.67 20.17")]
    [InlineData("who came from the left stays there", "0 10, 12 10", "7.25 14.75")]
    [InlineData("until he has clearly passed", "0 10, 18 10", "18 10")]
    [InlineData("a crowd stands closer together", "10 10 10 10 10 10 10 10 10 10 10", "-18 -12.4 -6.8 -1.2 4.4 10 15.6 21.2 26.8 32.4 38")]
    public void NobodyIsSeenInAnother(string _, string moments, string seen)
    {
        Arena.LoadRules();
        // One ElbowRoom and the same people serve all moments of a case, because who stays on the
        // left depends on the moment before.
        var (room, people) = (new ElbowRoom(), new List<Character>());
        foreach (var moment in moments.Split(", "))
        {
            var places = moment.Split(' ').Select(int.Parse).ToArray();
            while (people.Count < places.Length) people.Add(Somebody());
            for (var i = 0; i < places.Length; i++) people[i].RenderObject.SetPosition(new(places[i], 0, 0));
            room.Arrange(people, []);
        }
        // Neighbours are seen 7.5 apart around their common middle: 10 and 10 become 6.25 and
        // 13.75, and 10, 10 and 18 spread around 12.67. At 18 and 10 they are 8 apart and stay
        // where they are. Eleven in one place stand 5.6 apart, from -18 to 38.
        var shown = people.Select(who => who.RenderObject.Ground.X + who.RenderObject.Beside);
        Assert.Equal(seen, string.Join(' ', shown.Select(x => x.ToString("0.##", CultureInfo.InvariantCulture))));
    }

    [Fact]
    public void ThoseWhoStrikeAChestStandOnBothSidesOfIt()
    {
        var duel = new Duel();
        using var inside = duel.World.Enter();
        var chest = new StationaryObject();
        chest.RenderObject.Init(new SceneObject("stage").Transform);
        chest.Init(duel.Place(Tables.Objects[2003], Constants.DefenderTeamID, 0), null);
        var at = chest.RenderObject.Root.Transform.Position;
        var people = new List<Character> { Somebody(), Somebody(), Somebody() };
        // All three come from 12 to the left of the chest, so whoever is seen on its right was put
        // there by Arrange.
        foreach (var striker in people)
        {
            striker.TargetId = chest.RenderObject.Id;
            striker.RenderObject.SetPosition(at - new Vector3(12, 0, 0));
        }
        new ElbowRoom().Arrange(people, [chest]);
        // Exactly one is seen on the right, so the other two stay on the left.
        Assert.Single(people, striker => striker.RenderObject.Ground.X + striker.RenderObject.Beside > at.X);
    }

    [Fact]
    public void NobodyTurnsHisFaceAwayToChangeHisLane()
    {
        Arena.LoadRules();
        var walker = Somebody();
        walker.GoToIdle();
        walker.RenderObject.SetPosition(default);
        walker.Stats.SpeedGear = SpeedGear.Fast;
        // Both places belong to one turn; the second differs from the first in depth alone, which
        // is where he might turn away.
        foreach (var place in new Vector3[] { new(4, 0, 4), new(4, 0, 8) }) walker.MoveToPosition(place, MovementOptions.None, 1);

        // At most 5 seconds in steps of 0.05, ending as soon as he is beyond depth 4 and so on the
        // second piece.
        for (var i = 0; i < 100 && walker.RenderObject.Ground.Z <= 4; i++) walker.Update(0.05f);

        // Tells a walker who got there from a loop that ran out, in which case his direction would
        // prove nothing.
        Assert.True(walker.RenderObject.Ground.Z > 4);
        Assert.Equal(1, walker.RenderObject.Root.Transform.Forward.X, 0.001);
    }

    [Fact]
    public void ADoorOfLightShinesAlsoAfterAnEarlierOneWasBroken()
    {
        var duel = new Duel();
        using var inside = duel.World.Enter();
        GameComponentFactory.Instance.CreateComponent<VFXManager>();
        var (store, doors) = (new CombatRendererStats(collect: false), new Container<StationaryObject>(1, "doors"));
        // The second round repeats the first after a door has been released, and its light must
        // shine as well.
        for (var i = 0; i < 2; i++)
        {
            var door = doors.Take()!;
            door.Init(duel.Place(Tables.Objects[2032], Constants.AttackerTeamID, 0), null);
            var root = door.RenderObject.Root.Transform;
            CombatVFXManager.Instance.CreateTriggerVFX("Door_Of_Light", door.RenderObject.Id, root, default, door);
            Assert.Contains(Scene.Find(nameof(VFXManager))!.Transform.Children, light => light.SceneObject.ActiveSelf);
            doors.Release(door);
            // Releasing the door has to switch its light off; one left burning would also let the
            // check of the next round pass wrongly.
            Assert.DoesNotContain(Scene.Find(nameof(VFXManager))!.Transform.Children, light => light.SceneObject.ActiveSelf);
        }
        store.DeInit();
        GameComponentFactory.Instance.DestroyComponent<VFXManager>();
    }

    /// <summary>
    /// Reads the first row of the characters, so the rules must be loaded before, by
    /// Arena.LoadRules or by creating a Duel.
    /// </summary>
    static Character Somebody()
    {
        var somebody = new Character();
        somebody.RenderObject.Init(new SceneObject("stage").Transform);
        somebody.InitIntro(Tables.Characters.Rows[0], 1);
        somebody.RenderObject.Root.SetActive(true);
        return somebody;
    }
}
