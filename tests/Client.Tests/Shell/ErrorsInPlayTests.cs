/*
 * Plays the game on a service that answers the search for a campaign opponent with an error, and
 * checks that the player gets a dialog whose button starts the game again. Stumbling wraps the
 * house service and replaces that one answer, so reaching the fortress before and after the reset
 * runs on the house's own answers.
 */
using Client.Tests.Flow;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Shell;

public class ErrorsInPlayTests : GameTest
{
    static MultiOptionDialog? Shown => GameMenu.Instance?.GetLoadedLayout<MultiOptionDialog>(dialog => !dialog.IsInHiddenState);

    protected override IGameService Service(IGameService house) => new Stumbling(house);

    [Fact]
    public void WhatTheServiceCannotExplainIsToldAndStartsTheGameAgain()
    {
        ExpectError("GS event response error: FindCampaignOpponentRequest");
        ExpectError("OpenErrorDialog: $ERROR_MSG_DEFAULT");
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        PlayUntil(() => Shown is not null, "The error");
        // Counted before the click, because the fortress state may still hold from before it; a
        // higher count proves that a reset came in between.
        var before = AppResetStateController.Count;
        Shown!.buttons[0].Clicked.Send();
        PlayUntil(() => AppResetStateController.Count > before && IsIn<Modes.GameModeYourFortressState>(), "Home");
        Assert.Null(Shown);
    }

    /// <summary>A service that fails when it is asked for an opponent.</summary>
    sealed class Stumbling(IGameService house) : IGameService
    {
        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer)
        {
            // The error is delivered inside Send, before it returns, and the house never hears of
            // this request.
            if (request.Name == "FindCampaignOpponentRequest") onAnswer(new("""{"error":{"error":"internal"}}"""));
            else house.Send(request, onAnswer);
        }

        public void Update(IServiceListener listener) => house.Update(listener);
        public void Dispose() => house.Dispose();
    }
}
