/*
 * Checks when code after an await goes on in the game. Listen waits for answer, which the tests
 * set directly, from another thread or after a new GameThread.Begin, and heard shows whether and
 * when it went on.
 */
using TolmCommon.Core;

namespace Core.Tests.Common;

public class GameThreadTests : CoreTest
{
    readonly TaskCompletionSource<string> answer = new();
    readonly List<string> heard = [];

    [Fact]
    public void WhoeverWaitsGoesOnInTheMiddleOfTheCallThatAnswers()
    {
        Listen();
        heard.Add("asked");
        answer.SetResult("answered");
        heard.Add("after it");
        Assert.Equal(["asked", "answered", "after it"], heard);
    }

    [Fact]
    public void WhatAnotherThreadAnswersWaitsForTheNextFrame()
    {
        Listen();
        var other = new Thread(() => answer.SetResult("answered"));
        other.Start();
        // Once the thread has ended the answer is surely there, so an empty list means it waits
        // for the frame.
        other.Join();
        Assert.Empty(heard);
        Frames();
        Assert.Equal(["answered"], heard);
    }

    [Fact]
    public void AnExceptionAfterWaitingIsLogged()
    {
        ExpectError("a screen fell over");
        Fail();
        answer.SetResult("");
        Assert.Contains(Complaints, line => line.Contains("a screen fell over"));

        // An async void method has no task to hold its exception, so it goes to the
        // synchronization context.
        async void Fail()
        {
            await answer.Task;
            throw new InvalidOperationException("a screen fell over");
        }
    }

    [Fact]
    public void NothingOfTheOldGameGoesOnInTheNewOne()
    {
        Listen();
        GameThread.Begin();
        answer.SetResult("answered");
        Frames();
        Assert.Empty(heard);
    }

    async void Listen() => heard.Add(await answer.Task);
}
