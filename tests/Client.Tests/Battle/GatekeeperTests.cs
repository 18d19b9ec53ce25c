/*
 * Checks that the models of the gatekeepers fit the battle: the land lies where the boss stands,
 * and his armour falls off as his health sinks. Battle and model are joined by static combat
 * events, which the armour test sends itself instead of playing turns.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnClient;
using ZarnCore;

namespace Client.Tests.Battle;

public class GatekeeperTests : CoreTest
{
    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        Host.Reset();
        base.End();
    }

    [Theory]
    [InlineData("outpost-gateKeeper", "threshing-yard")]
    [InlineData("outpost-gateKeeper2", "ninepin-green")]
    public void TheLandIsBuiltWhereTheBattlePutsThem(string hold, string place)
    {
        var match = Begin(hold);
        var boss = Boss(match);
        // The template holds its land as a child named after the place; its position must be that
        // of the boss in width and height.
        var land = Templates.Copy(Templates.Find(place)!).Transform.Child($"land-{place}")!.Position;
        Assert.Equal((boss.Position.x, boss.Position.y), ((int)land.X, (int)land.Y));
    }

    [Theory]
    [InlineData("the-threshing-gate")]
    [InlineData("mother-ninepin")]
    public void ArmourThatWasLostBeforeIsGoneAndTheRestBreaksPieceByPiece(string model)
    {
        var match = Begin("outpost-gateKeeper");
        using var inside = match.Battle.World.Enter();
        var (boss, shown) = (Boss(match), Templates.Copy(Templates.Find(model)!).Get<BossRenderObject>()!);

        // 400 of 1000 is 40 percent, so pieces with a higher threshold are gone from the start
        // and, having no DestroyVFX, without a show.
        CombatEventsBossHealthSet.SendMessage(1000, 400);
        Assert.Equal([5, 14, 26, 38], Worn());
        Assert.All(shown.bossArmor, piece => Assert.Null(piece.DestroyVFX));

        (boss.CombatStats.MaxHealth, boss.CombatStats.Health) = (1000, 250);
        // A loss of 150 leads from 400 to 250, which is 25 percent: the pieces at 26 and 38 break
        // with an effect, those at 5 and 14 stay.
        CombatEventsCombatantHealthChanged.SendMessage(boss, -150, 0, -1, null);
        Assert.Equal([5, 14], Worn());
        Assert.Equal([26, 38], Those(piece => piece.DestroyVFX is not null));

        IEnumerable<int> Worn() => Those(piece => piece.armorObject.ActiveSelf);
        IEnumerable<int> Those(Func<Armor, bool> fit) => shown.bossArmor.Where(fit).Select(piece => piece.removeAtPercentHealth).Order();
    }

    static Combatant Boss(Match match) => match.Battle.Sim.State.Defenders.Find(one => one.IsBoss)!;

    static Match Begin(string hold)
    {
        Arena.LoadRules();
        return new(Arena.Attacker(10, "starter"), Arena.Defender(10, Arena.Hold(hold)), 1);
    }
}
