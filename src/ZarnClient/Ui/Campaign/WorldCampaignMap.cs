using System.Numerics;
using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>The painted map of a chapter, with a place for each level and the paths between them.</summary>
public sealed class WorldCampaignMap : Component
{
    public required WorldCampaignMapLevel[] levels;

    /// <summary>Parts of paths. Each is as long as its template and is drawn behind the levels.</summary>
    public required SceneObject pathsParent, completePathTemplate, activePathTemplate, lockedPathTemplate;

    readonly List<SceneObject> pathsBetweenLevels = [];

    public IReadOnlyList<WorldCampaignMapLevel> Levels => levels;

    /// <summary>Draws the paths to levels. While the chapter has an unopened vault, paths to new levels are drawn as locked.</summary>
    public void CreateCampaignPaths(IReadOnlyList<CampaignMapLevelOverlay> overlays)
    {
        CleanUpPaths();
        var vaultPending = overlays.Any(overlay => overlay.HasVault);
        foreach (var to in overlays)
            foreach (var from in overlays.Where(overlay => to.PrerequisiteLevels.Contains(overlay.LevelId)))
            {
                var template = to.StarCount >= 1 ? completePathTemplate
                    : to.IsLocked || vaultPending ? lockedPathTemplate
                    : activePathTemplate;
                var path = Templates.Copy(template, pathsParent.Transform);
                Stretch(path.RectTransform, from.MapPosition, to.MapPosition);
                pathsBetweenLevels.Add(path);
            }
    }

    public void CleanUpPaths()
    {
        foreach (var path in pathsBetweenLevels) Scene.Destroy(path);
        pathsBetweenLevels.Clear();
    }

    static void Stretch(RectTransform path, Vector2 from, Vector2 to)
    {
        var way = to - from;
        path.AnchoredPosition = (from + to) / 2;
        path.LocalEulerAngles = new(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + (way.X < 0 ? 180 : 0));
        path.SizeDelta = path.SizeDelta with { X = way.Length() };
    }
}

/// <summary>A level's place on the map. It is dark until the level is won.</summary>
public sealed class WorldCampaignMapLevel : Component
{
    public required FluidImage picture;
    public required string litPicture, darkPicture;
    public required SceneObject newLevelHighlight;

    public bool EnableNewLevelHighlight { get => newLevelHighlight.ActiveSelf; set => newLevelHighlight.SetActive(value); }

    public void SetLit(bool lit) => picture.Sprite = Engine.Graphics.Sprites.Find("campaign/" + (lit ? litPicture : darkPicture));
}
