using Engine.Desktop.Drawing;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;
using Staged = Engine.Graphics.World;

namespace Workbench.World;

/// <summary>The kingdom map in the real game, over the hold of a new player.</summary>
static class MapCommand
{
    static readonly Dictionary<string, float> Views = new() { ["far"] = 0, ["near"] = 0.7f, ["close"] = 1 };

    [Command(
        "map",
        "pictures of the kingdom map",
        "[far,near,close] --png DIR [--hold level5] [--at X,Y] [--raid X,Y] [--size 1280x720] [--drawing High|Low|Still] [--bare]",
        Notes = "--raid sends a party of the player to a hex. --bare leaves out the interface.")]
    public static int Draw(Arguments arguments)
    {
        var folder = arguments["png"] ?? throw new UsageException("--png is missing");
        var (width, height) = arguments.Size(1280, 720);
        var drawing = arguments.Choice("drawing", DrawingClass.High);
        using var game = new GameRun(drawing, width, height, arguments["hold"] ?? "level5");
        Enter();
        if (arguments.Hex("at") is var (x, y)) KingdomMapHelper.SetCameraLocation(new Int2(x, y));
        if (arguments.Hex("raid") is var (column, row)) SendParty(new(column, row));
        foreach (var view in (arguments.Words.ElementAtOrDefault(0) ?? "far,near,close").Split(','))
        {
            Zoom(Views.GetValueOrDefault(view));
            game.Draw();
            var picture = Path.Combine(folder, $"{view}.png");
            if (!arguments.Has("bare"))
            {
                game.Read().Save(picture);
                continue;
            }
            using var renderer = new WorldRenderer(drawing, width, height);
            renderer.Draw(Staged.Stage, Staged.Camera!, 3);
            renderer.Read().Save(picture);
            Console.Error.WriteLine($"{view}: {renderer.DrawCalls} draw calls, {renderer.Triangles} triangles");
        }
        return 0;
    }

    static void SendParty(Int2 target)
    {
        const int seconds = 150;
        var (player, home) = (LocalPlayer.LocalProfile, LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!);
        EventManager.Instance.SendEvent(new KingdomMapRaidSync(new()
        {
            Id = "workbench",
            DepartTs = BackendManager.UtcNowServerAdjustedTs - seconds * 1000 / 3,
            TravelTime = seconds,
            HeroCards = [player.PlayerCards.First(card => card.CardType == CardType.Hero).CardId],
            Origin = new() { X = home.X, Y = home.Y, AttackerId = player.PlayerId, AttackerName = player.PlayerName },
            Destination = new() { X = target.x, Y = target.y },
        }));
    }

    /// <summary>Leads the player to the map, and waits until all around his hold is known.</summary>
    public static void Enter()
    {
        KingdomsHUDWidget.TransitionToKingdoms("workbench");
        GameRun.Pass(() => KingdomMapHelper.KingdomMap is { Initialized: true }
            && CloudTransitionOverlayComponent.Instance is not { TransitionStarted: true });
        for (var frame = 0; frame < 60; frame++) Engine.Host.Frame(GameRun.FrameSeconds);
    }

    /// <param name="wanted">0 for the farthest view, 1 for the nearest.</param>
    public static void Zoom(float wanted)
    {
        var camera = (KingdomCameraBehaviour)CameraControllerComponent.Instance!.ActiveCameraBehavior!;
        for (var step = 0; step < 60; step++) camera.OnPinch(0.5f);
        camera.UpdateCamera();
        for (var passed = 0; passed < 90; passed++) Engine.Host.Frame(GameRun.FrameSeconds);
        for (var zoom = 0f; zoom < wanted - 0.001f; zoom += 0.05f) camera.OnPinch(1 + 0.05f / camera.PinchZoomMultiplier);
        for (var passed = 0; passed < 5; passed++) Engine.Host.Frame(GameRun.FrameSeconds);
    }
}
