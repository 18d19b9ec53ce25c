/*
 * Checks how ModelJson turns backend records into JSON and back. The tests read small JSON texts,
 * or a profile that FilledRecord has filled, and look at the resulting members or at the text
 * written again. Together they fix which input is tolerated, such as unknown names, unknown enum
 * numbers and an unreadable subscription, and which makes the whole read throw.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using ZarnCore.Backend.Model;
using StoredFortress = ZarnCore.Backend.Model.Fortress;

namespace Core.Tests.Backend;

public class ModelJsonTests
{
    [Fact]
    public void EveryMemberOfAProfileCrossesTheWire()
    {
        var sent = FilledRecord.Of<PlayerProfile>();
        var text = ModelJson.Write(sent);
        var received = ModelJson.Read<PlayerProfile>(text);

        Assert.Equal(text, ModelJson.Write(received));
        // Equal texts alone would not show a member that is never written, because it would be
        // absent from both. So the members read back are also compared with those of a new
        // profile, and the names of the equal ones are listed in the failure.
        var missing = typeof(PlayerProfile).GetProperties().Where(member => member.CanWrite && member.Name != nameof(BaseModel.Id))
            .Where(member => Equals(member.GetValue(received), member.GetValue(new PlayerProfile { VaultSlotCount = 1 })));
        Assert.Empty(missing.Select(member => member.Name));
    }

    /// <summary>
    /// Only the first letter may differ in case: "pep" matches nothing and leaves 0, and the
    /// unknown member is skipped along with its nested content.
    /// </summary>
    [Theory]
    [InlineData("""{"pEP":5}""", 5)]
    [InlineData("""{"PEP":5}""", 5)]
    [InlineData("""{"pep":5,"unknown":[1,{"a":2}]}""", 0)]
    public void ANameIsTakenWithItsFirstLetterEitherWay(string text, int expected) =>
        Assert.Equal(expected, ModelJson.Read<PlayerProfile>(text).PEP);

    [Theory]
    [InlineData("""{"level":null}""")]
    [InlineData("""{"level":"3"}""")]
    [InlineData("""{"level":1.5}""")]
    [InlineData("""{"playerType":"nobody"}""")]
    [InlineData("""{"playerCards":7}""")]
    public void AWrongKindOfValueFailsTheWholeRecord(string text) =>
        Assert.Throws<JsonException>(() => ModelJson.Read<PlayerProfile>(text));

    /// <summary>
    /// The comparison starts from the members of the input, so members that Write adds from
    /// defaults don't matter.
    /// </summary>
    [Theory]
    [InlineData(typeof(Vault), """{"type":99,"tier":2,"state":42}""")]
    [InlineData(typeof(BattleSummary), """{"battleType":9,"completeCondition":-1,"emoji":31,"rewards":{"3":-40,"99":1}}""")]
    public void NumbersThatOnlyNewerContentKnowsAreKept(Type type, string text)
    {
        var kept = JsonNode.Parse(ModelJson.Write(JsonSerializer.Deserialize(text, type, ModelJson.Options)!))!;
        Assert.All(JsonNode.Parse(text)!.AsObject(), member => Assert.Equal($"{member.Value}", $"{kept[member.Key]}"));
    }

    [Fact]
    public void OneUnreadableSubscriptionLeavesTheRestOfTheProfile()
    {
        // A null list ends up empty here, whereas a null number such as level fails the whole
        // record.
        var profile = ModelJson.Read<PlayerProfile>(
            """
            {"subscriptions":{"nonsense":{},"vaultSpeedUp":{"expirationTs":9,"subscribedTs":4}},
             "playerType":"npc","playerCards":null,"gold":7}
            """);
        Assert.Equal(
            (9, 7, PlayerType.NPC),
            (profile.PlayerSubscriptions[SubscriptionType.VaultSpeedUp].ExpirationTs, profile.Gold, profile.PlayerType));
        Assert.Empty(profile.PlayerCards);
    }

    [Fact]
    public void AFortressKeepsItsLayoutAsText()
    {
        // The layout arrives either as an object under data or as a string under rawData. Both
        // must give the same RawData, and writing turns the string back into an object under data.
        const string layout = """{"Rooms":[{"typeHashId":105,"x":7}]}""";
        var asObject = ModelJson.Read<StoredFortress>($$"""{"_id":{"$oid":"f-1"},"data":{{layout}}}""");
        var asText = ModelJson.Read<StoredFortress>($$"""{"rawData":{{JsonSerializer.Serialize(layout)}}}""");
        Assert.Equal(("f-1", layout, layout), (asObject.Id, asObject.RawData, asText.RawData));
        Assert.Equal(layout, JsonNode.Parse(ModelJson.Write(asText))!["data"]!.ToJsonString());
    }
}
