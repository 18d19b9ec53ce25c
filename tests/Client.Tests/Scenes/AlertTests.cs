/*
 * Shows two alerts over a game button and presses through them; one list records whose callback
 * ran, so its contents and order prove both the queueing and the blocking.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace Client.Tests.Scenes;

public class AlertTests : SceneFixture
{
    [Fact]
    public void AlertsWaitForTheirTurnAndKeepEverythingElseFromBeingPressed()
    {
        var pressed = new List<string>();
        var game = new SceneObject("game", new RectTransform()).With(new Canvas { Order = 5 }, new Image(), new Button());
        game.Get<Button>()!.Clicked.Add(() => pressed.Add("game"));
        Alerts.Show(
            "Storage",
            "There is no room left.",
            new AlertButton("Quit", () => pressed.Add("quit")),
            new AlertButton("Again", () => pressed.Add("again")));
        Alerts.Show("", "Second");

        // Lands on the game's button while an alert is up, so "game" must not be recorded until
        // the same press is repeated at the end.
        Press(new(10, 10));
        Press(MiddleOf("Again"));
        Press(MiddleOf("OK"));
        Assert.False(Alerts.IsShown);
        Press(new(10, 10));
        Assert.Equal(["again", "game"], pressed);

        // Single throws unless exactly one label has these words, so asking for "OK" also proves
        // that the second alert, given no buttons, has taken the first one's place.
        static Vector2 MiddleOf(string words) =>
            Scene.Find("Alert")!.GetAllBelow<Label>().Single(label => label.Text == words).RectTransform.ScreenRect.Center;

        static void Press(Vector2 at) => Host.Frame(0.02f, InputEvent.Press(at), InputEvent.Release(at));
    }
}
