/*
 * Plants an event without listeners, a method called only by a test and an unused class, and
 * expects UnusedCode to name exactly these.
 */
using Engine;
using TolmCommon.Core;
using Workbench.Lint;

namespace Client.Tests.Lint;

public class UnusedCodeTests
{
    sealed class Rung : GameEvent;

    static class Bell
    {
        public static int Rings { get; private set; }

        /// <summary>
        /// This mark counts as a use, so Build isn't reported.
        /// </summary>
        [Template("Bell")]
        public static SceneObject Build()
        {
            Rings++;
            EventManager.Instance.SendEvent(new Rung());
            return new("bell");
        }

        public static void Muffle() => Build();
    }

    sealed class Rope;

    [Fact]
    public void WhatOnlyTestsCallIsNamedAndWhatAMarkCallsIsNot()
    {
        Bell.Muffle();
        const string here = "Client.Tests.Lint.UnusedCodeTests";
        // Nested types have a plus sign in their full names, so the filter keeps only findings
        // about those declared here.
        Assert.Equal(
            [$"nobody listens to {here}+Rung", $"nothing uses Void Muffle() of {here}+Bell", $"nothing uses {here}+Rope"],
            UnusedCode.Find().Where(finding => finding.Contains(here + '+')));
    }
}
