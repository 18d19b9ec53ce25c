/*
 * Checks that mistakes in the designers' text files are told with file, line and the offending
 * word.
 */
using Workbench.Packing.Rules;

namespace Client.Tests.Lint;

public class DesignersMistakesTests
{
    [Theory]
    [InlineData("room 7 Pantry: stores Golds 800", "stores knows no \"Golds\"")]
    [InlineData("room 7 Pantry: stores Gold", "stores takes a currency and an amount, not \"Gold\"")]
    [InlineData("room Pantry: stores Gold 800", "room Pantry needs a number between the two")]
    public void AMistakeIsToldWithItsPlaceAndWord(string line, string told)
    {
        // ToList walks the rows inside the lambda, so a mistake found only while reading them is
        // caught too.
        var mistake = Assert.ThrowsAny<Exception>(() => StoreRows.Storage(Entry.Parse("rooms.txt:12", line)).ToList());
        Assert.Equal($"rooms.txt:12: {told}", mistake.Message);
    }

    [Fact]
    public void WhatHasTheSignOfAnotherIsNamed()
    {
        Entry[] rooms = [Entry.Parse("rooms.txt:12", "room 7 Pantry: sign PA"), Entry.Parse("rooms.txt:30", "room 8 Parlour: sign PA")];
        var mistake = Assert.ThrowsAny<Exception>(() => Catalogue.By(room => room.Needed("sign"), rooms, room => room));
        Assert.Equal("rooms.txt:30: something else has \"PA\" already", mistake.Message);
    }
}
