using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>The model of a combatant.</summary>
public sealed class RenderObject
{
    /// <summary>Whoever glows can still be told from others.</summary>
    const float StrongestGlow = 0.9f;

    readonly MeshRenderer[] surfaces;
    readonly List<RendererAddOn> addOns;
    float alpha = 1, emission;

    public RenderObject(Transform parent, string template, SceneObject owner, int id)
    {
        if (Templates.Find(template) is { } found) RenderSceneObject = Templates.Copy(found, parent);
        else
        {
            Breadcrumbs.Add($"Null object in register {template}");
            RenderSceneObject = new(template);
            Transform.SetParent(parent);
        }
        // parts that only glow have no surface that can be coloured or faded
        surfaces = [.. RenderSceneObject.GetAllBelow<MeshRenderer>(inactiveToo: true)
            .Where(renderer => renderer.SharedMaterial.Queue < Material.Transparent)];
        var animator = RenderSceneObject.GetBelow<Animator>(inactiveToo: true);
        Animated = animator is null ? null : new(owner, animator);
        (animator?.SceneObject ?? RenderSceneObject).Add(EventHandler);
        addOns = RenderSceneObject.GetAllBelow<RendererAddOn>(inactiveToo: true);
        OwnerId = id;
    }

    public SceneObject RenderSceneObject { get; }
    public AnimationEventHandler EventHandler { get; } = new();

    /// <summary>The combatant that it stands for.</summary>
    public int OwnerId
    {
        set
        {
            EventHandler.CombatOwnerId = value;
            foreach (var addOn in addOns) addOn.CombatantID = value;
        }
    }

    /// <summary>Null for models that never move.</summary>
    public Animated? Animated { get; }

    public Transform Transform => RenderSceneObject.Transform;

    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds => surfaces.Aggregate(Bounds.Nothing, (all, surface) => all.With(surface.Bounds));

    /// <summary>Prepares a used model for another owner.</summary>
    public void ResetRender(Transform parent, SceneObject owner)
    {
        Transform.SetParent(parent);
        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        Animated?.SetOwner(owner);
        Animated?.Reset();
    }

    /// <summary>Lights its edges in a colour; 0 takes it off.</summary>
    public void SetEmissionColor(Vector3 color, float amount)
    {
        if (amount == 0 && emission == 0) return;
        emission = amount;
        foreach (var surface in surfaces) surface.Material.Set("_EmissionColor", new Vector4(color, amount * StrongestGlow));
    }

    /// <summary>A width of 1 is that of a usual outline.</summary>
    public void SetOutlineColor(Vector3 color, float width)
    {
        foreach (var surface in surfaces) surface.Material.Set("_OutlineColor", new Vector4(color, width));
    }

    /// <summary>Changes the colour of scarves, shields and banners; null is the usual one.</summary>
    public void SetLivery(Vector3? color)
    {
        foreach (var surface in surfaces) surface.Material.Set("_Livery", color is { } own ? new Vector4(own, 1) : default);
    }

    public void SetAlpha(float value)
    {
        if (value == alpha) return;
        alpha = value;
        foreach (var surface in surfaces)
        {
            surface.Material.Set("_Alpha", alpha);
            surface.Material.Queue = alpha < 1 ? Material.Transparent : Material.Opaque;
        }
    }

    public void SetVisibility(bool visible)
    {
        foreach (var surface in surfaces) surface.Enabled = visible;
    }
}
