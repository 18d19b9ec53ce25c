/*
 * Runs a headless battle for the selected portal in a background task and draws the ways the
 * raiders took as lines. Create listens for portal selections and for the game's updates; Search
 * removes the old lines, gathers the battle's data and starts the task, and ShowFound looks at the
 * task on every update until it is complete. The scene is touched outside the task. The field
 * search holds the latest task, so the result of a search that was replaced meanwhile is never
 * shown.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// Shows the ways that raiders will take from the selected portal, while one is chosen. They aren't the shortest: raiders turn off for gold
/// and guards.
/// </summary>
public sealed class RaidWays : IGameComponent
{
    const int TurnsBetweenCards = 5;
    const float TilesPerMeter = 0.2f, StairWidth = 16;

    readonly SceneObject lines = new("RaidWays");
    /// <summary>
    /// Null when nothing is awaited: no portal with a valid path is selected, or the result was
    /// already taken.
    /// </summary>
    Task<IEnumerable<IReadOnlyList<XnaGeometry.Int3>>>? search;

    public void Create()
    {
        KillPathPreview.SendMessage();
        PortalSelectedEvent.AddListener(this, Search);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, ShowFound);
        // A portal may have been selected before the listener was added.
        Search();
    }

    public void Destroy() => Scene.Destroy(lines);

    /// <summary>Another party may take other ways.</summary>
    public void Search() => Search(PortalPlacementRegister.Instance.SelectedPortal);

    /// <summary>The battle is fought beside the game, with copies of both players.</summary>
    void Search(IPortal? portal)
    {
        Clear();
        search = null;
        if (portal is null || !PortalPlacementRegister.PortalHasValidPathToObjective(portal)) return;
        var entrance = PortalPlacementRegister.Instance.PortalIndex(portal);
        var (metadata, seed) = (CombatMetadataComponent.Instance!, CombatStateContainer.RandomSeed);
        var (challenge, target) = (metadata.Challenge, metadata.KingdomBattleInfo);
        // Both profiles become text before the task starts. The task reads its own copies from
        // that text, so the battle doesn't change the players of the game.
        var defender = ModelJson.Write(DefendingPlayer.Instance!.Profile!);
        var attacker = ModelJson.Write(challenge is null ? AttackingPlayer.Instance!.Profile! : new PlayerProfile());
        search = Task.Run(() =>
        {
            var owner = ModelJson.Read<PlayerProfile>(defender);
            var battle = new HeadlessBattle(
                owner.Fortress!.RawData!, owner, ModelJson.Read<PlayerProfile>(attacker), seed, challenge, target);
            return RaidForecast.WaysThrough(battle, entrance, challenge is null ? new CardPlayer(TurnsBetweenCards) : null);
        });
    }

    void ShowFound()
    {
        // A failed task is complete too, so its exception is checked before Result, which would
        // throw. Clearing search first makes sure that a result is handled once.
        if (search is not { IsCompleted: true } found) return;
        search = null;
        if (found.Exception is { } failure)
        {
            Log.Exception(failure, "The raiders' ways");
            return;
        }
        // Both are shared by all ways of this search: the first way that uses a flight of stairs
        // sets its x for the later ones.
        var (stretches, stairs) = (new Stretches(), new List<float>());
        foreach (var way in found.Result)
            foreach (var stretch in stretches.Add([.. OnStairs(way, stairs)])) Draw(stretch);
    }

    /// <summary>All raiders use the same steps, so that each flight of stairs has one line.</summary>
    static IEnumerable<Vector3> OnStairs(IReadOnlyList<XnaGeometry.Int3> way, List<float> stairs)
    {
        for (var i = 0; i < way.Count; i++)
        {
            var point = NavRouteRendererComponent.ToLine(way[i]);
            // A point is on stairs if the point before or after it has another height. With the
            // heights 0, 0, 1, 1 these are the two in the middle.
            if (i > 0 && way[i - 1].y != way[i].y || i < way.Count - 1 && way[i + 1].y != way[i].y)
            {
                // With stairs known at x = 100, a point at 110 moves to 100, while one at 116 is
                // 16 away and begins a flight of its own.
                var known = stairs.FindIndex(x => MathF.Abs(x - point.X) < StairWidth);
                if (known >= 0) point.X = stairs[known];
                else stairs.Add(point.X);
            }
            yield return point;
        }
    }

    void Draw(List<Vector3> stretch)
    {
        var line = Templates.Copy(Templates.Find("PathVisualization")!, lines.Transform).Get<LineRenderer>()!;
        line.SetPoints([.. stretch]);
        line.Tiling = TilesPerMeter;
    }

    void Clear()
    {
        // Walks over a copy of the list, because destroying lines can change the children.
        foreach (var line in lines.Transform.Children.ToArray()) Scene.Destroy(line.SceneObject);
    }
}
