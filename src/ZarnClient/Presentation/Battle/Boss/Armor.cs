using Engine;

namespace ZarnClient;

/// <summary>A piece of armour, which breaks off when its wearer has no more than this percentage of his health.</summary>
public sealed class Armor
{
    public required SceneObject armorObject { get; init; }
    public required int removeAtPercentHealth { get; init; }

    /// <summary>The name of the effect that is shown when it breaks; empty for none.</summary>
    public string vfxDestroyTemplate { get; init; } = "";

    /// <summary>The light that it covers.</summary>
    public SceneObject? wound { get; init; }

    public SceneObject? DestroyVFX { get; private set; }
    public bool ArmorDisabled { get; private set; }

    public void Remove(bool showBreak)
    {
        if (showBreak && vfxDestroyTemplate.Length > 0 && Templates.Find(vfxDestroyTemplate) is { } template)
        {
            DestroyVFX = Templates.Copy(template);
            (DestroyVFX.Transform.Position, DestroyVFX.Transform.Rotation) =
                (armorObject.Transform.Position, armorObject.Transform.Rotation);
        }
        armorObject.SetActive(false);
        wound?.SetActive(true);
        ArmorDisabled = true;
    }

    public void RemoveVFX()
    {
        if (DestroyVFX is not null) Scene.Destroy(DestroyVFX);
        DestroyVFX = null;
    }
}
