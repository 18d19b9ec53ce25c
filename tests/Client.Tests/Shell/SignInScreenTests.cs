/*
 * Checks what the sign-in screen tells a player whom the service refuses. Refuse opens the screen
 * and then sends the failure as an event, so the screen is there to hear it; the tests read its
 * text, its button and whether a reset has been asked for. The string table is made in Start, as
 * the countdown's text needs it.
 */
using System.Text.Json;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore.Backend;

namespace Client.Tests.Shell;

public class SignInScreenTests : ShellTest
{
    protected override void Start()
    {
        base.Start();
        GameComponentFactory.Instance.CreateComponent<StringTableComponent>().Populate("en-us");
        ConfigIniDataFacade.Instance.OnLoadSet("");
    }

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<StringTableComponent>();
        base.End();
    }

    GenericAuthScreen Refuse(string code, long? inBattleUntil = null)
    {
        var door = Menu.Open<GenericAuthScreen>();
        // Without a time the data stays null, as for refusals that carry nothing but a code.
        var data = inBattleUntil is { } until ? JsonSerializer.SerializeToElement(new { inBattleUntilTs = until }) : default(JsonElement?);
        EventManager.Instance.SendEvent(new ClientAuthenticationFailed(new() { Code = code, Data = data }));
        return door;
    }

    [Theory]
    [InlineData("BANNED", "$AUTH_ERR_MSG_BANNED", false)]
    [InlineData("SERVER_OFFLINE", "$ERROR_MSG_SERVER_OFFLINE", true)]
    [InlineData("SOMETHING_ELSE", "$AUTH_ERR_MSG_UNABLE_TO_CONNECT", true)]
    public void ARefusedPlayerIsToldWhyAndGetsAButtonOnlyIfItHelps(string code, string message, bool helps)
    {
        var door = Refuse(code);
        Assert.Equal((message, true), (door.errorText.Text, door.errorPanel.ActiveInHierarchy));
        Assert.Equal(helps, door.button.SceneObject.ActiveInHierarchy);
    }

    [Fact]
    public void WhoeverIsRaidedWaitsAndThenTheGameStartsAgainByItself()
    {
        AppResetStateController.Block();
        var door = Refuse("IN_BATTLE", BackendManager.UtcNowServerAdjustedTs + 75_500);
        // The time is in milliseconds: 75,500 are 75.5 seconds, told as 1:15. Moving the clock on
        // by 76 seconds passes the end, and the next frames ask for the reset.
        Assert.Contains("1:15", door.errorText.Text);
        Assert.True(AppResetStateController.IsIdle);
        Clock.MoveOn(TimeSpan.FromSeconds(76));
        Pass(0.1f);
        Assert.False(AppResetStateController.IsIdle);
    }
}
