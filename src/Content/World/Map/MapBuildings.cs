using Content.Stage;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Kingdoms;

namespace Content.World.Map;

/// <summary>What all buildings on the kingdom map have in common: they can be tapped, burn, and come and go in dust.</summary>
static class MapBuildings
{
    /// <summary>Effects are made for rooms, which are much larger than their likenesses on the map.</summary>
    const float EffectSize = 0.2f;

    /// <summary>A whole hold burns, not a room.</summary>
    const float DamageSize = 2;

    public static SceneObject Building()
    {
        SceneObject[] damage =
        [
            Damage((-4, Effects.SmallSmoke())),
            Damage((-5, Effects.SmallSmoke()), (5, Effects.SmallFire())),
            Damage((-6, Effects.SmallFire()), (0, Effects.SmallFire()), (6, Effects.SmallFire())),
        ];
        var harvest = Effects.Harvested();
        harvest.SetActive(false);
        var effects = new SceneObject("effects").Add(damage).Add(harvest);
        effects.Transform.LocalScale = new(EffectSize);
        return new SceneObject("") { Layer = KingdomMap.BuildingLayer }.Add(effects).With(new BoxCollider(), new KingdomMapBuilding
        {
            effects = effects.Transform,
            destructionStatesVFX = damage,
            harvestVFX = harvest,
            destroyedVFX = Templates.Make("ablaze", Ablaze),
            placementVFX = Templates.Find("fx-dust"),
        });
    }

    /// <summary>Burns from the ground up.</summary>
    static SceneObject Ablaze()
    {
        var fire = Damage((-2, Effects.SmallFire()), (0, Effects.CracklingFire()), (2, Effects.SmallFire()));
        fire.SetActive(true);
        return fire;
    }

    /// <summary>Smoke and fire side by side on the roof.</summary>
    static SceneObject Damage(params ReadOnlySpan<(float X, SceneObject Effect)> signs)
    {
        var state = new SceneObject("damage");
        foreach (var (x, effect) in signs)
        {
            effect.Transform.LocalPosition = new(x, 0, 0);
            state.Add(effect);
        }
        state.Transform.LocalScale = new(DamageSize);
        state.SetActive(false);
        return state;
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

    /// <summary>A raid party hangs under its umbrellas and swings.</summary>
    public static SceneObject Flight()
    {
        var swing = new Clip(3.2f) { Loops = true }.Turn("party", z: Curve.Through((0, -5), (1.6f, 5), (3.2f, -5)));
        var airship = new SceneObject("airship").Add(MapLooks.Make("map-airship").Named("party"))
            .With(new ClipPlayer(("Swing", swing)) { PlaysAtOnce = "Swing" });
        var shadow = Marks.BlobShadow();
        shadow.Transform.LocalScale = new(1.6f, 1, 2.4f);
        var path = new MeshRenderer { SharedMaterial = ModelObjects.Glow };
        var reticule = new MeshRenderer { SharedMaterial = FlatMaterial.Of(null) };
        return new SceneObject("flight").Add(airship, shadow, new SceneObject("path").With(path), new SceneObject("mark").With(reticule))
            .With(new RaidFlight { airship = airship, shadow = shadow, path = path, reticule = reticule });
    }
}
