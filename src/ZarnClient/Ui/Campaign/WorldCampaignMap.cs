using System.Numerics;
using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>The painted map of a chapter: a place for each level, and the ways between them.</summary>
public sealed class WorldCampaignMap : Component
{
    public required WorldCampaignMapLevel[] levels;

    /// <summary>Pieces of way, as long as the template; behind the places.</summary>
    public required SceneObject pathsParent, completePathTemplate, activePathTemplate, lockedPathTemplate;

    readonly List<SceneObject> pathsBetweenLevels = [];

    public IReadOnlyList<WorldCampaignMapLevel> Levels => levels;

    /// <summary>Ways lead to what is won and to what is open; a vault that waits is opened first.</summary>
    public void CreateCampaignPaths(IReadOnlyList<CampaignMapLevelOverlay> overlays)
    {
        CleanUpPaths();
        var vaultPending = overlays.Any(overlay => overlay.HasVault);
        foreach (var to in overlays)
            foreach (var from in overlays.Where(overlay => to.PrerequisiteLevels.Contains(overlay.LevelId)))
            {
                var template = to.StarCount >= 1 ? completePathTemplate : to.IsLocked || vaultPending ? lockedPathTemplate : activePathTemplate;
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

/// <summary>Where a level lies: dark until it is won.</summary>
public sealed class WorldCampaignMapLevel : Component
{
    public required FluidImage picture;
    public required string litPicture, darkPicture;
    public required SceneObject newLevelHighlight;

    public bool EnableNewLevelHighlight { get => newLevelHighlight.ActiveSelf; set => newLevelHighlight.SetActive(value); }

    public void SetLit(bool lit) => picture.Sprite = Engine.Graphics.Sprites.Find("campaign/" + (lit ? litPicture : darkPicture));
}
