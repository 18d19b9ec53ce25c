/*
 * Checks the queue that sends backend requests one after another: timeouts, repeated sending, late
 * or doubled answers, errors and shutdown. TheService.Answers decides what the fake service
 * replies, with null for silence, while Frames and PassTime drive the queue forward. Hear
 * registers a callback for an answer, and Errors.Unexplained collects the errors that reached the
 * default handler. Requests only move on when frames run, so each test has to run enough of them
 * before it asserts.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.Backend;

public class RequestQueueTests : BackendTest
{
    [Fact]
    public void OneRequestIsUnderWayAtATimeAndEachCallerSeesHisOwnProfile()
    {
        var heard = new List<string>();
        // Gold is the number of requests received so far, so the first caller must see 1 and the
        // second 2. Had both been sent before the first answer was heard, the numbers would not
        // match.
        TheService.Answers = _ => $$$$"""{"scriptData":{"playerProfile":{"gold":{{{{TheService.Received.Count}}}}}}}""";
        Hear(Backend.SyncCompleteProfile("a test"), _ => heard.Add($"first {LocalPlayer.LocalProfile.Gold}"));
        Hear(Backend.MarkTutorialComplete("intro"), _ => heard.Add($"second {LocalPlayer.LocalProfile.Gold}"));

        Frames(2);
        Assert.Single(TheService.Received);
        Frames(10);
        Assert.Equal(["first 1", "second 2"], heard);
        Assert.Equal("""{"eventKey":"MarkTutorialComplete","tutorialKey":"intro"}""", TheService.Received[1].Request.Text);
        Assert.False(Backend.RequestsPending);
    }

    [Fact]
    public void AnAnswerThatNeverComesEndsInAFatalTimeOutAndALateOneIsNotHeard()
    {
        TheService.Answers = _ => null;
        var answers = new List<BaseResponseData>();
        Hear(Backend.SyncCompleteProfile("a test"), answer =>
        {
            // A fatal error reaches the default handler even though the caller marks it as handled
            // here; an ordinary one would not.
            answer.BaseResponse.ErrorsHandled = true;
            answers.Add(answer.BaseResponse);
        });
        Frames(3);
        PassTime(TimeSpan.FromSeconds(31));
        Frames(3);
        // The request has already been given up, so the gold of 9 must not create a profile.
        TheService.Received[0].Answer(new("""{"scriptData":{"playerProfile":{"gold":9}}}"""));
        Frames(3);

        var error = Assert.Single(answers).ErrorContainer;
        Assert.Equal(("fatal", ErrorCode.ServerTimeout), (error.Level, error.ErrorCode));
        Assert.Same(error, Assert.Single(Errors.Unexplained));
        Assert.Null(LocalPlayer.Instance!.Profile);
    }

    [Fact]
    public void ARequestMayBeSentAgainBeforeItIsGivenUp()
    {
        TheService.Answers = _ => null;
        // A queue of its own, apart from the one in Backend, so the number of attempts can be set;
        // the test has to create and destroy it itself.
        var queue = new GSProxy();
        queue.Create();
        BaseResponseData? heard = null;
        Hear(
            queue.QueueRequest(ServiceRequest.Event("Knock", null), RequestTimeout.Default with { Attempts = 2 }),
            answer => heard = answer.State);
        Frames(3);
        PassTime(TimeSpan.FromSeconds(31));
        Frames(3);
        // After the first 31 seconds the request has gone out twice and the caller has heard
        // nothing. Only when the second attempt runs out as well is the timeout reported, without
        // a third sending.
        Assert.Equal((2, null), (TheService.Received.Count, heard));
        PassTime(TimeSpan.FromSeconds(31));
        Frames(3);
        queue.Destroy();
        Assert.Equal((2, ErrorCode.ServerTimeout), (TheService.Received.Count, heard?.ErrorContainer.ErrorCode));
    }

    [Fact]
    public void ASignInThatTimesOutIsForItsCallerToExplain()
    {
        TheService.Answers = _ => null;
        AuthResponse? answer = null;
        Hear(Backend.DeviceAuthenticate([], []), response =>
        {
            answer = response;
            response.BaseResponse.ErrorsHandled = true;
        });
        Frames(3);
        // Nine seconds are enough here, and the result is an ordinary SystemError instead of a
        // fatal ServerTimeout. Since the caller marks it as handled, nothing reaches the default
        // handler.
        PassTime(TimeSpan.FromSeconds(9));
        Frames(3);
        Assert.Equal(
            ("error", ErrorCode.SystemError), (answer!.BaseResponse.ErrorContainer.Level, answer.BaseResponse.ErrorContainer.ErrorCode));
        Assert.Empty(Errors.Unexplained);
    }

    [Fact]
    public void AnAnswerGivenTwiceAnswersNothingElse()
    {
        var heard = new List<string>();
        Hear(Backend.SyncCompleteProfile("a test"), _ => heard.Add("first"));
        Hear(Backend.StartTutorial("intro"), answer => heard.Add($"second {answer.BaseResponse.HasErrors}"));
        Frames(3);
        // Both answers carry an error and belong to the first request. If the repeated one were
        // taken for the second request, that caller would hear HasErrors as True.
        TheService.Received[0].Answer(new("""{"error":{}}"""));
        Frames();
        TheService.Received[0].Answer(new("""{"error":{}}"""));
        Frames(5);
        Assert.Equal(["first", "second False"], heard);
    }

    [Fact]
    public void AListenerThatFailsDoesntHoldUpTheQueue()
    {
        TheService.Answers = _ => """{"scriptData":{"playerProfile":{"gold":5}}}""";
        EventManager.Instance.AddListener<PlayerProfileUpdated>(() => throw new InvalidOperationException("a screen fell over"));
        var heard = new List<string>();
        Hear(Backend.SyncCompleteProfile("a test"), _ => heard.Add("first"));
        Hear(Backend.StartTutorial("intro"), _ => heard.Add("second"));
        // Each frame is caught separately, because an exception from the listener would otherwise
        // end the test before the queue could show that it carries on.
        for (var frame = 0; frame < 10; frame++) Record.Exception(() => Frames());
        Assert.Equal(["first", "second"], heard);
    }

    [Fact]
    public void AnErrorThatIsWrittenOddlyDoesntHoldUpTheQueue()
    {
        // The members of Tolm have unexpected JSON types, such as a number for level and an array
        // for message, and eventDuration is not whole. Both callers must still be answered.
        TheService.Answers = _ => """
            {"error":{"accessToken":1,"Tolm":{"level":2,"message":[],"code":7,"reportable":"no"}},"scriptData":{"eventDuration":1.5}}
            """;
        ExpectError("GS event response error");
        var heard = new List<string>();
        Hear(Backend.SyncCompleteProfile("a test"), _ => heard.Add("first"));
        Hear(Backend.StartTutorial("intro"), _ => heard.Add("second"));
        for (var frame = 0; frame < 10; frame++) Record.Exception(() => Frames());
        Assert.Equal(["first", "second"], heard);
    }

    [Fact]
    public void AMessageInTheMiddleOfARequestCountsAtOnce()
    {
        TheService.Answers = _ => null;
        Backend.SyncCompleteProfile("a test");
        Frames(2);
        // The request stays unanswered, yet messages are applied within the frame. "sync" in lower
        // case has no effect, so gold stays 5, and a vault with empty data is not added.
        TheService.Messages.Add(("Sync", """{"playerProfile":{"gold":5}}"""));
        TheService.Messages.Add(("sync", """{"playerProfile":{"gold":6}}"""));
        TheService.Messages.Add(("Sync", """{"syncData":{"add":[{"type":6,"data":{}}]}}"""));
        Frames();
        Assert.Equal((5, 0), (LocalPlayer.LocalProfile.Gold, LocalPlayer.LocalProfile.Vaults.Count));
        Assert.True(Backend.RequestsPending);
    }

    [Fact]
    public void ARefusalKeepsItsReasonAndReachesTheDefaultHandlerUnlessItWasShown()
    {
        ExpectError("IN_BATTLE");
        TheService.Answers = _ => """
            {"error":{"accessToken":"secret","error":"refused",
             "Tolm":{"level":"error","message":"held","code":"IN_BATTLE","data":{"inBattleUntilTs":7,"gameApiSecret":"secret"}}}}
            """;
        // Nobody looks at this answer, so nothing marks the error as handled and it goes to the
        // default handler.
        Backend.UpgradeCard(71001, []);
        Frames(5);
        var error = Assert.Single(Errors.Unexplained);
        Assert.Equal((ErrorCode.InBattle, 7), (error.ErrorCode, error.Data!.Value.GetProperty("inBattleUntilTs").GetInt32()));
        // The answer's token values must not turn up in Complaints, although the error keeps its
        // data for the handler.
        Assert.DoesNotContain(Complaints, line => line.Contains("secret"));
    }

    [Fact]
    public void WhoeverAwaitsARefusalCanExplainItBeforeTheDefaultHandlerDoes()
    {
        ExpectError("BANNED");
        TheService.Answers = _ => """{"error":{"Tolm":{"level":"error","code":"BANNED"}}}""";
        Explain(Backend.JoinGuild("g"));
        Frames(5);
        Assert.Empty(Errors.Unexplained);

        // The continuation after await must run before the default handler looks at ErrorsHandled,
        // or the error would be counted as unexplained.
        static async void Explain(Task<GetGuildResponse> asked) => (await asked).BaseResponse.ErrorsHandled = true;
    }

    [Fact]
    public void NobodyIsCalledAfterTheEnd()
    {
        Hear(Backend.SyncCompleteProfile("a test"), _ => Assert.Fail("called"));
        Hear(Backend.SyncCompleteProfile("a test"), _ => Assert.Fail("called"));
        Frames();
        // One frame leaves requests unfinished. Destroying the manager must drop them without
        // calling their callers, even in later frames.
        GameComponentFactory.Instance.DestroyComponent<BackendManager>();
        Frames(5);
    }
}
