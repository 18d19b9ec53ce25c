using Engine;
using Engine.Animation;
using Engine.Desktop.Drawing;
using Engine.Graphics;

namespace Workbench.World;

static class MotionCommand
{
    [Command("motion", "draws a packed figure's motions step by step", "FIGURE STATE[,STATE...] --png FILE [--steps 8] [--turn 90]")]
    public static int Motion(Arguments arguments)
    {
        var template = Templates.Find(arguments.Word(0, "the figure's name")) ?? throw new UsageException("there is no such figure");
        var states = arguments.Word(1, "the state's name").Split(',');
        var steps = arguments.Number("steps", 8);
        var (wide, high) = (9f, 13f);
        using var window = new HiddenWindow();
        for (var row = 0; row < states.Length; row++)
            for (var step = 0; step < steps; step++)
            {
                var copy = Templates.Copy(template);
                copy.Transform.Position = new(wide * (step + 0.5f), high * (states.Length - 1 - row), 0);
                copy.Transform.LocalEulerAngles = new(0, arguments.Number("turn", 90), 0);
                var animator = copy.Get<Animator>()!;
                animator.SetFloat("AttackSpeed", 1);
                animator.SetBool("Move", states[row] == "Walk");
                if (!animator.HasState(states[row])) throw new UsageException($"there is no state {states[row]}");
                animator.Play(states[row], 0, (float)step / steps);
            }
        Host.Frame(0.00001f);
        var camera = new Camera { FieldOfView = 12, Far = 3000 };
        new SceneObject("camera").With(camera);
        var (width, height) = (wide * steps, high * states.Length);
        var distance = height * 1.04f / 2 / MathF.Tan(6 * MathF.PI / 180);
        camera.Transform.Position = new(width / 2, height / 2 - 1, -distance);
        Engine.Graphics.World.Stage.Air = new() { ShadowCentre = new(width / 2, height / 2, 6), ShadowRadius = width / 2 + 20 };
        using var renderer = new WorldRenderer(DrawingClass.Still, 1600, (int)(1600 * height / width));
        renderer.Draw(Engine.Graphics.World.Stage, camera, 0);
        renderer.Read().Save(arguments["png"] ?? "motion.png");
        return 0;
    }
}
