/*
 * Checks how a house starts when its database is in use, can't be written, or is damaged, empty or
 * gone. The tests bring about such a state, then open the house through Refused, which demands a
 * StartObstacleException, and look at its text key or apply its first remedy. Houses made in
 * preparation are disposed at once, since one that is still open would itself be the obstacle.
 */
using TolmCommon.Core;

namespace Core.Tests.House;

public class StoredHouseTests : CoreTest
{
    string Stored => Path.Combine(DataFolder, "house.db");

    [Fact]
    public void TwoGamesNeverShareAHouse()
    {
        using var first = new HouseServer.House(DataFolder);
        Assert.Equal("$START_MSG_IN_USE", Refused().TextKey);
    }

    [Fact]
    public void WhoCantWriteWhereTheHouseLiesIsToldThatAndNotThatItIsDamaged()
    {
        // A folder under the file's name can't be opened as a database, whatever rights the user
        // has.
        Directory.CreateDirectory(Stored);
        Assert.Equal("$START_MSG_CANT_WRITE", Refused().TextKey);
    }

    [Fact]
    public void ADamagedHouseIsPutAsideAndItsCopyOrANewOneTakesItsPlace()
    {
        new HouseServer.House(DataFolder, worldSeed: 1).Dispose();
        File.WriteAllText(Stored, "rain came in");
        var withoutCopy = Refused();
        Assert.Equal("$START_MSG_DAMAGED_HOUSE_WITHOUT_COPY", withoutCopy.TextKey);
        withoutCopy.Remedies[0].Apply();
        Assert.Equal("rain came in", File.ReadAllText(Stored + ".damaged"));

        // After two starts there is a copy to fall back on; after the single start above there was
        // none.
        for (var start = 0; start < 2; start++) new HouseServer.House(DataFolder).Dispose();
        using (var middle = File.OpenWrite(Stored))
        {
            // Overwrites a quarter of the file from its middle, bytes 50 to 74 of 100, so its
            // beginning and length stay as they were.
            middle.Position = middle.Length / 2;
            middle.Write(new byte[middle.Length / 4]);
        }
        var withCopy = Refused();
        Assert.Equal("$START_MSG_DAMAGED_HOUSE", withCopy.TextKey);
        withCopy.Remedies[0].Apply();
        new HouseServer.House(DataFolder).Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEmptyOrMissingHouseIsNeverTakenForANewOneWhileThereIsACopy(bool isMissing)
    {
        for (var start = 0; start < 2; start++) new HouseServer.House(DataFolder, worldSeed: 5).Dispose();
        var copy = File.ReadAllBytes(Stored + ".copy");
        if (isMissing) File.Delete(Stored);
        else File.WriteAllText(Stored, "");

        // Refusing twice shows that a failed start leaves the copy alone; the remedy is taken from
        // the second refusal.
        Refused();
        var refused = Refused();
        Assert.Equal(copy, File.ReadAllBytes(Stored + ".copy"));
        refused.Remedies[0].Apply();
        Assert.Equal(copy, File.ReadAllBytes(Stored));
        new HouseServer.House(DataFolder).Dispose();
    }

    StartObstacleException Refused() => Assert.Throws<StartObstacleException>(() => new HouseServer.House(DataFolder));
}
