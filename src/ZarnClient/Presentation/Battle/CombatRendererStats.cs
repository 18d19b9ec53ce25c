/*
 * Models and effects that leave the battle go onto shelves by template and are handed out again on
 * a later request. A caller asks first; on null it makes its own and registers it with the
 * matching Add method. Requests and returns also move the counters in stats, which exists only if
 * collecting was asked for. Update ages both shelves by the simulation's turn, and DeInit empties
 * them and clears Instance.
 */
using Engine;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>
/// Keeps used models and effects for later, so that fewer have to be made during a battle, and counts how often that works.
/// </summary>
public sealed class CombatRendererStats
{
    sealed class StatCollection
    {
        public int Current { get; set; }
        public int Max { get; set; }
        /// <summary>
        /// Requests that found nothing to reuse, so that the caller had to make one. The others go
        /// to Saved.
        /// </summary>
        public int Total { get; set; }
        public int Saved { get; set; }
    }

    readonly SceneObject container = new("RenderContainer");
    readonly Shelf<RenderObject> models = new(static model => Scene.Destroy(model.RenderSceneObject));
    readonly Shelf<VFX> effects = new(static effect => Scene.Destroy(effect.SceneObject));

    /// <summary>By the kind of model or effect. Only battles are counted.</summary>
    readonly Dictionary<Enum, StatCollection>? stats;

    public CombatRendererStats(bool collect)
    {
        if (collect) stats = [];
        // Returned models are hidden by being moved under this inactive container. Effects aren't
        // moved, so they are switched off and on themselves.
        container.SetActive(false);
        Instance = this;
    }

    public static CombatRendererStats? Instance { get; private set; }

    static int Turn => ZarnCore.Accessors.Sim?.Turn ?? 0;

    public RenderObject? GetRenderObject(string template, ZarnCore.CombatantType type) => Counted(models.Take(template), type);

    public void AddRenderObject(string template, RenderObject render) => models.Add(template, render);

    public void ReturnRenderObject(RenderObject render, ZarnCore.CombatantType type)
    {
        // Counted before the shelf answers, because the model is out of use even if the shelf
        // refuses it.
        Destroyed(type);
        if (!models.Return(render, Turn)) return;
        render.SetAlpha(1);
        render.Transform.SetParent(container.Transform);
    }

    public VFX? GetVFXObject(string template, VFX.VFXType type)
    {
        var effect = Counted(effects.Take(template), type);
        effect?.SceneObject.SetActive(true);
        return effect;
    }

    public void AddVfxObject(string template, VFX effect) => effects.Add(template, effect);

    /// <summary>Returns false if the effect wasn't made here; then its owner has to destroy it.</summary>
    public bool ReturnVFXObject(VFX effect)
    {
        Destroyed(effect.Type);
        if (!effects.Return(effect, Turn)) return false;
        effect.SceneObject.SetActive(false);
        return true;
    }

    public void Update()
    {
        models.Age(Turn);
        effects.Age(Turn);
    }

    public void LogStats()
    {
        if (stats is null) return;
        foreach (var (kind, count) in stats)
        {
            TelemetryObjectPoolUsage.SendMessage(kind.ToString(), count.Max, count.Total);
            Log.Message($"{kind} - Peak : {count.Max} - Total : {count.Total} - Saved : {count.Saved}");
        }
        foreach (var (kind, count) in models.Counts) Log.Message($"{kind} - {count}");
    }

    public void DeInit()
    {
        models.Clear();
        effects.Clear();
        Scene.Destroy(container);
        Instance = null;
    }

    T? Counted<T>(T? reused, Enum kind) where T : class
    {
        if (stats is null) return reused;
        if (!stats.TryGetValue(kind, out var count)) stats[kind] = count = new();
        // Request, request, return, request gives Current 1, 2, 1, 2 and Max 2. If the shelf was
        // empty at first and took the return, Total is 2 and Saved 1.
        count.Max = Math.Max(count.Max, ++count.Current);
        if (reused is null) count.Total++;
        else count.Saved++;
        return reused;
    }

    void Destroyed(Enum kind)
    {
        if (stats?.TryGetValue(kind, out var count) == true) count.Current--;
    }
}
