using System.Numerics;
using Content.Stage;
using Engine;
using ZarnClient.Kingdoms;

namespace Content.World.Map;

/// <summary>What all buildings on the kingdom map have in common: they can be tapped, burn, and come and go in dust.</summary>
static class MapBuildings
{
    /// <summary>Effects are made for rooms, which are much larger than their likenesses on the map.</summary>
    const float EffectSize = 0.2f;

    public static SceneObject Building()
    {
        SceneObject[] damage = [Effects.Smoking(), Effects.Smoking().Add(Effects.Smoking()), Effects.Burning()];
        foreach (var state in damage) state.SetActive(false);
        var harvest = Effects.Harvested();
        harvest.SetActive(false);
        var effects = new SceneObject("effects").Add(damage).Add(harvest);
        effects.Transform.LocalScale = new(EffectSize);
        return new SceneObject("") { Layer = KingdomMap.BuildingLayer }.Add(effects).With(new BoxCollider(), new KingdomMapBuilding
        {
            effects = effects.Transform,
            destructionStatesVFX = damage,
            harvestVFX = harvest,
            destroyedVFX = Templates.Find("fx-burning"),
            placementVFX = Templates.Find("fx-dust"),
        });
    }

    /// <summary>A shot has hit an airship.</summary>
    public static SceneObject Burst()
    {
        var burst = Effects.HitSpark();
        burst.Transform.LocalScale = new(EffectSize);
        return burst;
    }

    /// <summary>A dome of light around a hold that nobody may raid.</summary>
    public static SceneObject Shield() => Effects.Dome();
}
