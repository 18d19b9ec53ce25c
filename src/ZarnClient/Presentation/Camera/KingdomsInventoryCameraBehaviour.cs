using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient.Kingdoms;
using ZarnCore;

namespace ZarnClient;

/// <summary>Looks straight down on the player's land while he places cards on it, and leaves room for the tray below.</summary>
public sealed class KingdomsInventoryCameraBehaviour : Component, ICameraBehavior
{
    const float HalfDegree = MathF.PI / 360, Margin = 4;

    public string Id { get; set; } = "";
    public bool Orthographic { get; init; }

    /// <summary>The least and the greatest height over the fortress.</summary>
    public float MinZoom { get; init; }

    public float MaxZoom { get; init; }
    public float FieldOfView { get; init; }

    /// <summary>The share of the picture's height that the tray covers.</summary>
    public float Covered { get; init; }

    public bool EnableAutoPanning { get; set; }
    public Vector3 FocalPoint { get; private set; }
    public CameraTransform CameraTransform { get; private set; } = new();

    public void Activate(ICameraBehavior? previous)
    {
        if (LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo is { } fortress)
            FocalPoint = KingdomMapHelper.GetHexWorldPos(fortress.Position);
        var hexes = KingdomMapHelper.MapDataHandler?.GetPlayerHexes() ?? [];
        var land = Bounds.Around([FocalPoint, .. hexes.Select(KingdomMapHelper.GetHexWorldPos)]).Size;
        var height = Math.Clamp(land.Length() / (2 - Covered) / MathF.Tan(FieldOfView * HalfDegree), MinZoom, MaxZoom);
        CameraTransform = new()
        {
            Position = FocalPoint + new Vector3(0, height, -Margin - land.Z * Covered / 2),
            Rotation = Maths.Euler(90, 0, 0),
            FieldOfView = FieldOfView,
            FocalDistance = height,
        };
    }
}
