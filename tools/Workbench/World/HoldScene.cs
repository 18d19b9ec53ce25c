using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using Workbench.Battles;
using Workbench.Holds;
using ZarnClient;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.World;

/// <summary>A fortress from the packed content with its guards, as its owner sees it, and a camera in front of it.</summary>
sealed class HoldScene : IDisposable
{
    static readonly Type[] Components = [typeof(CombatDependencyBuilder), typeof(FortressEnvSimMode)];

    readonly HoldSite site;
    readonly SceneObject? land;

    public HoldScene(string hold)
    {
        site = new(StoredHolds.LevelOf(hold));
        LocalPlayer.Instance!.Profile = Arena.Defender(StoredHolds.LevelOf(hold), Arena.Hold(hold)).Profile();
        LocalPlayer.LocalProfile.Guild = new()
        {
            Banner = new()
            {
                Frame = "frame-shield", Icon = "emblem-owl", BackgroundPrimaryImage = "background-rays",
                BackgroundPrimaryColor = new("2BB3A3"), BackgroundSecondaryColor = new("1E2A47"),
            },
        };
        (LocalPlayer.LocalProfile.Gold, LocalPlayer.LocalProfile.Crystals) = (int.MaxValue / 2, int.MaxValue / 2);
        GameComponentFactory.Instance.CreateComponent(Components[0]);
        if (HoldSite.Build(StoredHolds.Layout(hold)) is { } reason) throw new UsageException(reason);
        land = Templates.Find(FortressJSONSerialization.SceneBundle) is { } surroundings ? Templates.Copy(surroundings) : null;
        StartAStarScanEvent.SendMessage();
        GameComponentFactory.Instance.CreateComponent(Components[1]);
        Camera = new Camera { FieldOfView = 40, Near = 10, Far = 2500 };
        new SceneObject("camera").With(Camera);
    }

    public Camera Camera { get; }

    /// <summary>The fortress that a name such as "hold-level5" stands for, or null.</summary>
    public static string? Called(string name) =>
        name.StartsWith("hold-", StringComparison.Ordinal) && StoredHolds.Owners.ContainsKey(name["hold-".Length..])
            ? name["hold-".Length..]
            : null;

    /// <summary>Moves the camera so that it sees the whole fortress with some land and sky.</summary>
    public void Frame()
    {
        var rooms = RoomsRenderer.Instance!.RenderObjects.Select(shown => shown.Room).ToList();
        Vector2 Corner(IRoom room, int far) =>
            new Vector2(room.NavNodePos.x + far * room.NavNodeGridSize.x, room.NavNodePos.y + far * room.NavNodeGridSize.y) * 4;
        var min = rooms.Select(room => Corner(room, 0)).Aggregate(Vector2.Min);
        var max = rooms.Select(room => Corner(room, 1)).Aggregate(Vector2.Max);
        var height = MathF.Max(max.Y - min.Y + 80, (max.X - min.X) / 0.7f * 9 / 16);
        var distance = height / 2 / MathF.Tan(Camera.FieldOfView * MathF.PI / 360);
        var middle = new Vector3((min.X + max.X) / 2, (min.Y + max.Y) / 2, 0);
        Camera.Transform.Position = middle + new Vector3(0, distance * 0.035f, -distance);
        Camera.Transform.LookAt(middle);
    }

    /// <summary>Puts three raiders in front of the first portal, to show the size of things.</summary>
    public static void Visit()
    {
        if (PortalPlacementRegister.Instance.PortalByIndex(0) is not { } portal) return;
        var gate = PortalRenderObject.StartPointOf(portal);
        foreach (var (name, ahead, depth) in ((string, float, float)[])
        [
            ("yewl-marrow", 2, 2),
            ("gorrim-millward", 11, 4),
            ("marda-quill", 20, 3),
        ])
        {
            var raider = Templates.Copy(Templates.Find(name)!).Transform;
            raider.Position = gate + new Vector3(ahead, 0, depth - gate.Z);
            raider.LocalEulerAngles = new(0, 90, 0);
            raider.LocalScale *= 1.2f;
        }
    }

    /// <summary>Lets time pass in the scene.</summary>
    public static void Pass(float seconds)
    {
        const float frame = 1 / 30f;
        for (var passed = 0f; passed < seconds; passed += frame)
        {
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.Update, frame);
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.LateStep, frame);
            Host.Frame(frame);
        }
    }

    public void Dispose()
    {
        if (land is not null) Scene.DestroyNow(land);
        foreach (var component in Components.Reverse()) GameComponentFactory.Instance.DestroyComponent(component);
        site.Dispose();
        GameLoopEventInvoker.Instance.Deinit();
        Host.Reset();
    }
}
