using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>
/// A chapter of the campaign as a place in the world, with a house for each level. The camera looks down on it; its plane faces the camera
/// and goes through the middle.
/// </summary>
public sealed class WorldCampaignMap : Component
{
    /// <summary>The camera shows only this layer while the player is here.</summary>
    public const int Layer = 11;

    const float Widescreen = 16 / 9f;

    /// <summary>In the order of their ids.</summary>
    public required WorldCampaignMapLevel[] levels;

    /// <summary>The width and height of what may be seen, on the plane.</summary>
    public required Vector2 extents;

    /// <summary>The camera's distance from the plane, its angle of view in wide windows, and how far it looks down, in degrees.</summary>
    public required float offset, fov, pitch;

    public AmbienceType ambience = AmbienceType.CampaignMapAmbience;

    public IReadOnlyList<WorldCampaignMapLevel> Levels => levels;
    public float Offset => offset;
    public Quaternion Facing => Maths.Euler(pitch, 0, 0);

    /// <summary>Wider in windows narrower than 16:9, which show all houses like others, with more sky and water around them.</summary>
    public float Fov => MathF.Atan(HalfView.Y / offset) * 360 / MathF.PI;

    /// <summary>Half of what the camera sees of the plane.</summary>
    public Vector2 HalfView
    {
        get
        {
            var aspect = World.Camera?.Aspect ?? Screen.Size.X / Screen.Size.Y;
            var high = MathF.Tan(fov * MathF.PI / 360) * offset * Math.Max(1, Widescreen / aspect);
            return new(high * aspect, high);
        }
    }

    /// <summary>Where on the plane the middle of the picture may be, so that nothing outside the map is seen.</summary>
    public (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var room = Vector2.Max(extents / 2 - HalfView, default);
            return (-room, room);
        }
    }

    /// <summary>A place on the plane in the world.</summary>
    public Vector3 FromPlane(Vector2 place) => Transform.Position + Vector3.Transform(new(place, 0), Facing);

    /// <summary>Where on the plane something is seen that isn't far from it.</summary>
    public Vector2 ToPlane(Vector3 place)
    {
        var seen = Vector3.Transform(place - Transform.Position, Quaternion.Conjugate(Facing));
        return new(seen.X, seen.Y);
    }

    /// <summary>
    /// Lights the ways to levels that the player may enter. While the chapter has an unopened vault, ways to new levels stay dark.
    /// </summary>
    /// <returns>How many ways are lit.</returns>
    public int CreateCampaignPaths(IReadOnlyList<CampaignMapLevelOverlay> overlays)
    {
        var (vaultPending, lit) = (overlays.Any(overlay => overlay.HasVault), 0);
        foreach (var to in overlays)
        {
            if (to.Place.way is not { } way) continue;
            var isLit = to.StarCount >= 1 || !to.IsLocked && !vaultPending;
            way.Show(isLit, leadsOn: isLit && to.StarCount == 0);
            if (isLit) lit++;
        }
        return lit;
    }
}

/// <summary>The house of a level. It is shut and dark while the level is locked.</summary>
public sealed class WorldCampaignMapLevel : Component
{
    public required int levelId;
    public required SceneObject newLevelHighlight;

    /// <summary>What is shown while the level is open, and instead of it while it is locked.</summary>
    public required SceneObject[] lit, dark;

    /// <summary>The way that leads here. The first level has none.</summary>
    public CampaignWay? way;

    /// <summary>The middle of the house above its door, and half of what it takes up in the picture.</summary>
    public Vector2 offset = new(0, 3), extents = new(4.5f, 4);

    public int LevelId => levelId;
    public bool EnableNewLevelHighlight { get => newLevelHighlight.ActiveSelf; set => newLevelHighlight.SetActive(value); }

    /// <summary>What the house covers of the picture, whose lower left corner is 0, 0 and whose upper right one is 1, 1.</summary>
    public (Vector2 Min, Vector2 Max) ScreenRect
    {
        get
        {
            if (World.Camera is not { } camera) return default;
            var middle = Transform.Position + camera.Transform.Right * offset.X + camera.Transform.Up * offset.Y;
            var reach = camera.Transform.Right * extents.X + camera.Transform.Up * extents.Y;
            var (low, high) = (camera.ToPicture(middle - reach), camera.ToPicture(middle + reach));
            return (new(low.X, low.Y), new(high.X, high.Y));
        }
    }

    public void SetLocked(bool locked)
    {
        foreach (var part in lit) part.SetActive(!locked);
        foreach (var part in dark) part.SetActive(locked);
    }
}

/// <summary>A way between two levels, with lamps on both sides.</summary>
public sealed class CampaignWay : Component
{
    const float BetweenLamps = 0.16f;

    /// <summary>From the way's beginning to its end: each lamp burning, and the same one dead.</summary>
    public required (SceneObject Lit, SceneObject Dark)[] lamps;

    /// <summary>The notes of lamps that light up, from the first to the last one, and the sound of the house behind them.</summary>
    public required ClipData[] notes;

    public required ClipData arrival;

    /// <summary>A small light that goes ahead to a house that nobody has won yet.</summary>
    public required SceneObject guide;

    public void Show(bool lit, bool leadsOn)
    {
        foreach (var lamp in lamps) Turn(lamp, lit);
        guide.SetActive(leadsOn);
    }

    /// <summary>Lights one lamp after another, and then the house to which they lead.</summary>
    public IEnumerator<Wait> LightUp(WorldCampaignMapLevel house)
    {
        Show(lit: false, leadsOn: false);
        house.SetLocked(true);
        var isNext = house.EnableNewLevelHighlight;
        house.EnableNewLevelHighlight = false;
        yield return Wait.Seconds(0.5f);
        for (var i = 0; i < lamps.Length; i++)
        {
            Turn(lamps[i], true);
            AudioManager.Instance?.PlayUIAudio(notes[i * notes.Length / lamps.Length]);
            yield return Wait.Seconds(BetweenLamps);
        }
        house.SetLocked(false);
        house.EnableNewLevelHighlight = isNext;
        guide.SetActive(isNext);
        AudioManager.Instance?.PlayUIAudio(arrival);
    }

    static void Turn((SceneObject Lit, SceneObject Dark) lamp, bool on)
    {
        lamp.Lit.SetActive(on);
        lamp.Dark.SetActive(!on);
    }
}
