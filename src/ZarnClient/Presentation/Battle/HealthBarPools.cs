/*
 * One pool for each kind of bar is filled at the start, with sizes that depend on whether the
 * player defends. GetHealthBar picks the pool by team and hero status and notes the bar in used;
 * Release undoes both. Update sorts the visible bars and lifts those that overlap. Two independent
 * switches, one for the bars and one for the world camera, decide whether the container is shown.
 */
using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>The health bars of a battle, which are all made before it begins.</summary>
public sealed class HealthBarPools
{
    const int Attackers = 105, Defenders = 170;
    const float Touches = 0.5f;

    readonly SceneObject container = new("HealthContainer", new RectTransform());
    readonly Dictionary<HealthBarType, Pool<HealthBar>> pools;
    readonly List<HealthBar> used = [], seen = [];
    readonly bool defensive;
    bool healthBarsEnabled = true, worldCameraEnabled = true;

    public HealthBarPools(CombatConfig config, Transform canvas)
    {
        defensive = config.Defensive;
        container.Transform.SetParent(canvas);
        container.Add<Canvas>();
        container.Transform.SetAsFirstSibling();
        pools = new()
        {
            [HealthBarType.Hero] = Make(HeroHealth, HealthBarType.Hero, Tuning.Game.HeroesPerParty),
            [HealthBarType.Friendly] = Make(FriendlyHealth, HealthBarType.Friendly, defensive ? Defenders : Attackers),
            [HealthBarType.Enemy] = Make(EnemyHealth, HealthBarType.Enemy, defensive ? Attackers : Defenders),
        };
        CombatRendererSetHealthBarVisibility.AddListener(this, SetVisible);
        CameraEventSetWorldCameraEnabled.AddListener(this, OnSetWorldCameraEnabled);
    }

    /// <summary>
    /// Filtered from the live list while it is read, so bars mustn't be taken or released during a
    /// loop over it.
    /// </summary>
    public IEnumerable<HealthBar> Seen => used.Where(bar => bar.IsSeen);

    /// <summary>Holds all that is shown and hidden with the bars.</summary>
    public Transform Container => container.Transform;

    /// <summary>None when all of that kind are in use.</summary>
    public HealthBar? GetHealthBar(Combatant combatant)
    {
        // Reads as (team is attacker) != defensive. An attacker is own when the player attacks
        // (true != false) and an enemy when the player defends (true != true).
        var isOwn = combatant.TeamId == Constants.AttackerTeamID != defensive;
        var bar = pools[!isOwn ? HealthBarType.Enemy : combatant.IsHero ? HealthBarType.Hero : HealthBarType.Friendly].GetObject();
        if (bar is null) return null;
        bar.OnAttach();
        used.Add(bar);
        return bar;
    }

    public void Release(HealthBar bar)
    {
        bar.OnDetach();
        used.Remove(bar);
        pools[bar.Type].ReleaseObject(bar);
    }

    /// <summary>Heroes' bars stay at their heads, and others move up where they would cover them.</summary>
    public void Update()
    {
        seen.Clear();
        foreach (var bar in used)
            if (bar.IsSeen) seen.Add(bar);
        // The order decides who yields: a later bar moves for an earlier one. Types go by their
        // enum numbers, then bars from left to right.
        seen.Sort(static (a, b) => a.Type != b.Type ? (int)a.Type - (int)b.Type : a.Wanted.X.CompareTo(b.Wanted.X));
        KeepApart(seen);
    }

    /// <summary>The first ones keep their places, and each later one moves up until it covers none before it.</summary>
    static void KeepApart(List<HealthBar> bars)
    {
        for (var i = 0; i < bars.Count; i++)
        {
            var (at, reach) = (bars[i].Wanted, bars[i].Reach);
            var lift = 0f;
            for (var j = 0; j < i; j++)
            {
                var other = bars[j];
                var (apart, room) = (at + new Vector2(0, lift) - other.Wanted - new Vector2(0, other.Lift), reach + other.Reach);
                // The tolerance also keeps a rounding error after a lift from counting as a new
                // overlap, which would repeat the lift.
                if (Math.Abs(apart.X) >= room.X || Math.Abs(apart.Y) >= room.Y - Touches) continue;
                // Puts the bar exactly room.Y above the other. With room.Y 20 and apart.Y 5 it
                // rises by 15; with apart.Y -5 it rises by 25.
                lift += room.Y - apart.Y;
                // The lift may have pushed it into a bar that was already checked, so the search
                // starts over. It ends because lift only grows and each earlier bar can cause one
                // lift at most.
                j = -1;
            }
            bars[i].Lift = lift;
        }
    }

    public void SetVisible(bool visible)
    {
        healthBarsEnabled = visible;
        UpdateVisibility();
    }

    public void Deinit()
    {
        Listening.End(this);
        Scene.Destroy(container);
    }

    Pool<HealthBar> Make(string template, HealthBarType type, int count) => new(count, () =>
    {
        var bar = Templates.Copy(Templates.Find(template)!, container.Transform).Get<HealthBar>()!;
        // Release finds the right pool by this type.
        bar.OnCreate(type);
        return bar;
    });

    void OnSetWorldCameraEnabled(bool enabled)
    {
        worldCameraEnabled = enabled;
        UpdateVisibility();
    }

    void UpdateVisibility() => container.SetActive(healthBarsEnabled && worldCameraEnabled);
}
