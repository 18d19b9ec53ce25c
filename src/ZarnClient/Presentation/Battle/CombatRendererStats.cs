using Engine;

namespace ZarnClient;

/// <summary>Keeps models that have served, for the next of their kind. What nobody has asked for in a while goes.</summary>
public sealed class CombatRendererStats
{
    const int TurnsUnused = 60;

    sealed class RenderCollection(RenderObject render)
    {
        public RenderObject Render => render;
        public bool InUse { get; set; } = true;
        public int TickLastUsed { get; set; }
    }

    readonly Dictionary<string, List<RenderCollection>> renderReuseCollection = [];
    readonly SceneObject container = new("RenderContainer");

    public CombatRendererStats()
    {
        container.SetActive(false);
        Instance = this;
    }

    public static CombatRendererStats? Instance { get; private set; }

    static int Turn => ZarnCore.Accessors.Sim?.Turn ?? 0;

    public RenderObject? GetRenderObject(string template)
    {
        if (renderReuseCollection.GetValueOrDefault(template)?.Find(parked => !parked.InUse) is not { } free) return null;
        free.InUse = true;
        return free.Render;
    }

    public void AddRenderObject(string template, RenderObject render)
    {
        if (!renderReuseCollection.TryGetValue(template, out var same)) renderReuseCollection[template] = same = [];
        same.Add(new(render));
    }

    public void ReturnRenderObject(RenderObject render)
    {
        foreach (var same in renderReuseCollection.Values)
        {
            if (same.Find(lent => lent.Render == render) is not { } found) continue;
            (found.InUse, found.TickLastUsed) = (false, Turn);
            render.SetAlpha(1);
            render.Transform.SetParent(container.Transform);
            return;
        }
    }

    /// <summary>At most one of a kind goes each frame.</summary>
    public void Update()
    {
        foreach (var same in renderReuseCollection.Values)
        {
            var old = same.FindIndex(parked => !parked.InUse && Turn - parked.TickLastUsed > TurnsUnused);
            if (old < 0) continue;
            Scene.Destroy(same[old].Render.RenderSceneObject);
            same.RemoveAt(old);
        }
    }

    public void DeInit()
    {
        foreach (var known in renderReuseCollection.Values.SelectMany(same => same)) Scene.Destroy(known.Render.RenderSceneObject);
        Scene.Destroy(container);
        Instance = null;
    }
}
