using System.Numerics;
using Engine;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// The scene objects of a combatant: a root at its position, below it a node that hits push and squeeze, and below that the model.
/// </summary>
public abstract class BaseRenderObject
{
    const string RenderObjectName = "Render Object", RendererParentName = "Renderer Parent", DefaultModel = "Cube";
    const int MaxConcurrentKnockBacks = 3;

    readonly KnockBack knockBack = new(MaxConcurrentKnockBacks);

    protected abstract CombatantType Type { get; }

    public SceneObject Root { get; } = new(RenderObjectName);
    public SceneObject RenderParent { get; } = new(RendererParentName);

    /// <summary>Null while the object is hidden.</summary>
    public RenderObject? Render { get; private set; }

    public HealthBar? HealthBar { get; protected set; }

    /// <summary>The point that shots and effects aim at.</summary>
    public Transform MyTargetPoint { get; protected set; } = null!;

    /// <summary>The distance of the model from the root, in the world.</summary>
    protected Vector3 Aside { get; set; }

    /// <summary>Where the model is seen.</summary>
    public Vector3 Seen => Root.Transform.Position + Aside;

    public int Id { get; protected set; }
    public int OwnerId { get; private set; }
    public int SpawnerId { get; private set; }
    public IBuildItem? OwningBuildItem { get; private set; }

    public ICombatantRow Rules { get; protected set; } = null!;

    /// <summary>Called once, when the object is made for its pool.</summary>
    public void Init(Transform parent)
    {
        Root.SetActive(false);
        Root.Transform.SetParent(parent);
        RenderParent.Transform.SetParent(Root.Transform);
        MyTargetPoint = Root.Transform;
    }

    public virtual void Show(Combatant combatant)
    {
        Id = combatant.Id;
        OwnerId = combatant.OwnerId;
        SpawnerId = combatant.SpawnerId;
        OwningBuildItem = combatant.OwningBuildItem;
        Rules = combatant.Rules;
        RenderParent.Transform.LocalScale = Vector3.One;
        knockBack.Refresh(combatant);
    }

    /// <summary>Returns the model to the store, from which the next combatant of its kind takes it.</summary>
    public virtual void Hide()
    {
        ReleaseHealthBar();
        if (Render is not null) CombatRendererStats.Instance?.ReturnRenderObject(Render, Type);
        Render = null;
        (SpawnerId, OwnerId, OwningBuildItem) = (0, 0, null);
        Root.SetActive(false);
    }

    public virtual void Deinit()
    {
        ReleaseHealthBar();
        Scene.Destroy(Root);
    }

    public virtual void SetPosition(Vector3 position) => Root.Transform.Position = position;

    public virtual void LookAtIgnoreY(Vector3 point) => LookAt(new(point.X, Root.Transform.Position.Y, point.Z));

    public void LookAt(Vector3 point) => Root.Transform.Rotation = Maths.LookRotation(point - Root.Transform.Position);

    public void ApplyKnockBack(KnockBack.Direction direction, float multiplier) => knockBack.ApplyHit(direction, multiplier);

    public virtual void Update(float deltaTime)
    {
        var (shove, scale) = knockBack.Update() ? (knockBack.Offset, knockBack.Scale) : (default, Vector3.One);
        RenderParent.Transform.LocalPosition = Root.Transform.VectorToLocal(Aside + shove);
        RenderParent.Transform.LocalScale = GetSelectionScale(scale);
    }

    public virtual Vector3 GetSelectionScale(Vector3 scale) => scale;

    protected virtual void CreateRender(string model)
    {
        Root.Transform.LocalRotation = Quaternion.Identity;
        if (model.Length == 0) model = DefaultModel;
        Render = CombatRendererStats.Instance?.GetRenderObject(model, Type);
        if (Render is null)
        {
            Render = new(RenderParent.Transform, model, Root, Id);
            CombatRendererStats.Instance?.AddRenderObject(model, Render);
        }
        else
        {
            Render.ResetRender(RenderParent.Transform, Root);
            Render.OwnerId = Id;
        }
    }

    /// <summary>The named part of the model, or the root if there is none.</summary>
    protected Transform BoneOrRoot(string name) => (name.Length > 0 ? Root.Find(name) : null)?.Transform ?? Root.Transform;

    void ReleaseHealthBar()
    {
        if (HealthBar is not null) Accessors.CombatRenderer?.ReleaseHealthBar(HealthBar);
        HealthBar = null;
    }
}
