/*
 * Checks that chat messages stay away once their sender is ignored or they are reported. The test
 * polls, complains about two messages and polls again, and Said shows what ChatManager holds at
 * that moment.
 */
using TolmCommon.Core;
using ZarnClient.Chat;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class ChatTests : GameTest
{
    protected override string? FirstHold => "level10";

    /// <summary>
    /// Evaluated anew at each use, so it follows the manager after a poll.
    /// </summary>
    static IEnumerable<PlayerMessageData> Said =>
        ChatManager.Instance!.Messages.Select(message => message.Data).OfType<PlayerMessageData>();

    /// <summary>The panel and the line below it show what is remembered here, also at the next visit to the map.</summary>
    [Fact]
    public void WhoIsIgnoredAndWhatIsReportedStaysAway()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Poll();
        // The second message comes from another player, so that ignoring the first sender cannot
        // also hide the reported message.
        var (first, last) = (Said.First(), Said.Last(message => message.PlayerId != Said.First().PlayerId));
        Complain();
        Poll();
        Assert.NotEmpty(Said);
        Assert.DoesNotContain(Said, message => message.PlayerId == first.PlayerId || message.MessageId == last.MessageId);

        async void Complain()
        {
            var service = ZarnClient.House.Service;
            var (ignored, reported) = (service.IgnorePlayer(first.PlayerId!), service.ReportChatMessage(last.MessageId!));
            await ignored;
            PlayerChatIgnored.SendMessage(first.PlayerId!);
            await reported;
            PlayerMessageReported.SendMessage(last.MessageId!);
        }
    }

    /// <summary>
    /// The listener is set before asking, so that even an immediate answer is noticed, and removed
    /// afterwards because the next poll brings its own flag.
    /// </summary>
    void Poll()
    {
        var isDone = false;
        EventManager.Instance.AddListener<MapChatReceived>(Note);
        ChatManager.Instance!.PollForNewMessages();
        PlayUntil(() => isDone, "The messages");
        EventManager.Instance.RemoveListener<MapChatReceived>(Note);

        void Note() => isDone = true;
    }
}
