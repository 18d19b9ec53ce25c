/*
 * Drives a SeenBattle frame by frame and writes a picture whenever the film's own clock reaches
 * the next mark. Step is the only place where time advances: SeenBattle calls it during the scenes
 * before the fight, and the main loop calls it afterwards. The loop ends at the results screen or
 * after the given seconds, and a short epilogue follows.
 */
using Engine;
using Engine.Desktop.Drawing;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>Plays a battle in the real game, faster than real time, and saves pictures of it.</summary>
static class FilmCommand
{
    [Command(
        "film",
        "pictures of a battle as it is seen",
        "HOLD --png DIR [--party starter] [--heroes ID,ID,ID] [--level N] [--portal N] [--cards none|auto] [--health PERCENT] "
            + "[--from 0] [--every 5] [--seconds 90] [--size 1280x720] [--drawing High|Low] [--bare]",
        Notes = "--health is that of a gatekeeper when it begins. --bare leaves out the interface, draws as finely as it goes, and shows a "
            + "little more.")]
    public static int Film(Arguments arguments)
    {
        var hold = arguments.Word(0, "the hold's name");
        var folder = arguments["png"] ?? throw new UsageException("--png is missing");
        Arena.Hold(hold);
        var every = arguments.Number("every", 5f);
        var (width, height) = arguments.Size(1280, 720);
        using var battle = new SeenBattle(
            arguments.Choice("drawing", DrawingClass.High), width, height,
            hold, arguments.Number("level", StoredHolds.LevelOf(hold)), arguments["party"] ?? "starter", arguments["heroes"]);
        var (next, time) = ((float)arguments.Number("from", 0), 0f);
        // Step already runs inside Begin, so next and time need values before this call. They are
        // set again below so that the fight counts from zero. With --from 10, the scenes before
        // the fight also go without pictures for their first 10 seconds.
        battle.Begin(Step, arguments["portal"] is null ? null : arguments.Number("portal", 0), arguments.Number("health", 100f));
        var cards = arguments["cards"] == "none" ? null : new CardPlayer();
        (next, time) = (arguments.Number("from", 0), 0);
        for (var end = arguments.Number("seconds", 90); time < end && !SeenBattle.IsOver;)
        {
            if (cards is not null) battle.Play(cards);
            Step("");
        }
        // The clock isn't reset here, so the names of these pictures continue the time of the
        // fight.
        for (var i = 0; i < 150; i++) Step("after");
        return 0;

        Picture Look()
        {
            if (!arguments.Has("bare")) return battle.Game.Read();
            var camera = Engine.Graphics.World.Camera!;
            var seen = camera.FieldOfView;
            // The stage is drawn a second time by a renderer of its own, through the game's
            // camera. Its field of view is widened by a quarter for that drawing only and then put
            // back, or the next picture would widen it again.
            camera.FieldOfView = seen * 1.25f;
            using var still = new WorldRenderer(DrawingClass.Still, width, height);
            still.Draw(Engine.Graphics.World.Stage, camera, time);
            camera.FieldOfView = seen;
            return still.Read();
        }

        void Step(string scene)
        {
            var shown = time >= next;
            if (shown)
            {
                // Adding to the mark and not to the current time keeps the spacing from drifting.
                // With --every 5 the marks are 0, 5, 10, whatever frame comes just after them.
                next += every;
                battle.Game.Draw();
                Look().Save(Path.Combine(folder, $"{scene}{time:000.0}.png"));
            }
            else Host.Frame(GameRun.FrameSeconds);
            time += GameRun.FrameSeconds;
        }
    }
}
