/*
 * Checks the map chat, where neighbours run by the house talk, answer and can be ignored or
 * reported. Tests begin with Enter, which signs in and raises the level, and then read messages by
 * page or by a range of time. Message and player ids tie what was read to later requests.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class ChatTests : HouseTest
{
    [Fact]
    public void NeighboursTalkForDaysWithoutRepeatingThemselves()
    {
        Enter();
        // Keyed by message id, because later rounds read the same history again and a message may
        // count only once.
        var said = new Dictionary<string, PlayerMessageData>();
        for (var hour = 0; hour < 6 * 24; hour += 12)
        {
            // Pages are read until one comes back empty.
            for (var page = 0; Page(page) is { Count: > 0 } messages; page++)
                foreach (var message in messages) said[message.MessageId!] = message;
            PassTime(TimeSpan.FromHours(12));
        }
        Assert.InRange(said.Count, 100, 600);
        // Case and a closing full stop are ignored, so the same sentence in another dress counts
        // as a repetition.
        Assert.Equal(said.Count, said.Values.Select(message => message.Message!.ToLowerInvariant().TrimEnd('.')).Distinct().Count());
        Assert.True(said.Values.Select(message => message.PlayerId).Distinct().Count() > 15);
        // A brace would be a placeholder that was not filled in.
        Assert.DoesNotContain(said.Values, message => message.Message!.Contains('{'));

        List<PlayerMessageData> Page(int page) =>
            Ask(Backend.GetMapChatHistory(page)).PlayerMessages;
    }

    [Fact]
    public void NeighboursSayWhatTheyAreEachTimeSomebodyAsks()
    {
        Enter();
        var answers = new HashSet<string?>();
        for (var time = 0; time < 9; time++)
        {
            // Taken before sending, so the range holds this round's answer and not those of
            // earlier rounds.
            var asked = BackendManager.UtcNowServerAdjustedTs;
            Assert.False(Send("Are you a bot?").BaseResponse.HasErrors);
            PassTime(TimeSpan.FromMinutes(1));
            var heard = Ask(Backend.GetMapChatHistoryWithinDateRange(asked, BackendManager.UtcNowServerAdjustedTs)).PlayerMessages;
            // Exactly one neighbour may own up per question. The player's own line is left out by
            // its id, and the set keeps only different wordings, of which nine questions must
            // bring at least six.
            answers.Add(Assert.Single(heard, message =>
                message.PlayerId != LocalPlayer.LocalProfile.PlayerId && ItSaysSo(message.Message!)).Message);
        }
        Assert.True(answers.Count > 5);

        static bool ItSaysSo(string message) => message.Contains("house") || message.Contains("game") || message.Contains("omputed");
    }

    [Fact]
    public void WhoeverIsIgnoredOrReportedIsMarkedForGood()
    {
        Enter();
        var messages = Ask(Backend.GetMapChatHistory(0)).PlayerMessages;
        // The reported message must be from somebody else than the ignored player, whose messages
        // vanish; Single would otherwise find nothing below.
        var (ignored, reported) = (messages[0], messages.First(message => message.PlayerId != messages[0].PlayerId));
        Ask(Backend.IgnorePlayer(ignored.PlayerId!));
        Ask(Backend.ReportChatMessage(reported.MessageId!));
        Restart();
        SignIn();
        messages = Ask(Backend.GetMapChatHistory(0)).PlayerMessages;
        Assert.DoesNotContain(messages, message => message.PlayerId == ignored.PlayerId);
        Assert.Equal(
            [LocalPlayer.LocalProfile.PlayerId!], messages.Single(message => message.MessageId == reported.MessageId).ReportedBy!);
    }

    [Theory]
    [InlineData("What a fucking gong")]
    [InlineData("   ")]
    [InlineData(null)]
    public void SomeThingsArentSaid(string? text)
    {
        Enter();
        // Null stands for 161 letters, which an attribute can't build. Rude, blank and overlong
        // texts all come back under the one flag MessageTooLong.
        Assert.True(Send(text ?? new('a', 161)).MessageTooLong);
        // Harmless words that contain rude ones have to pass, so a plain search for substrings
        // would fail here.
        Assert.False(Send("Scunthorpe has a fine cockerel").MessageTooLong);
    }

    void Enter()
    {
        SignIn();
        // Both profiles are set, so that game and service agree on the level.
        House.Profile!.Level = LocalPlayer.LocalProfile.Level = 5;
    }

    SendMapChatMessageResponse Send(string text) => Ask(Backend.SendMapChatMessage(text));
}
