/*
 * Checks how text is translated, revealed, wrapped, counted in Russian and cleaned as it is typed.
 * The tests on a label share the one made in the constructor; those on an input field make their
 * own. English is loaded by WidgetTest, and the Russian test replaces it before formatting.
 */
using Engine;
using Engine.Input;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class TextTests : WidgetTest
{
    readonly FluidText label;

    public TextTests() => label = Add(Ui.Word("")).Text;

    [Fact]
    public void KeysAreTranslatedWhereTheyAreSeen()
    {
        label.Text = "$BTN_OK";
        Assert.Equal(("OK", "$BTN_OK"), (label.ShownText, label.InputText));
        // A hidden label falls back to its raw key and is translated afresh when shown again.
        label.SceneObject.SetActive(false);
        Assert.Equal("$BTN_OK", label.ShownText);
        label.SceneObject.SetActive(true);
        Assert.Equal("OK", label.ShownText);
        label.IgnoreLoc = true;
        Assert.Equal("$BTN_OK", label.ShownText);
    }

    [Fact]
    public void ATextIsRevealedLetterByLetterWhileTheGameStands()
    {
        GameTime.Scale = 0;
        label.SetTextWithTypewriterEffect("Twenty letters of it", () => Heard.Add("done"), 0.05f);
        Assert.Equal(1, label.VisibleCharacters);
        Pass(0.5f);
        // The first letter shows at once and 0.5 / 0.05 = 10 more follow, although the game's time
        // scale is 0. All 20 need 0.95 s.
        Assert.Equal(11, label.VisibleCharacters);
        Assert.Empty(Heard);
        Pass(0.6f);
        Assert.False(label.IsTypeWriterActive);

        // Replacing the text ends the effect early. The callback still runs, once, and before the
        // new text is in place, which is why it reads "First".
        label.SetTextWithTypewriterEffect("First", () => Heard.Add(label.Text), 0.05f);
        label.Text = "Second";
        Pass(1);
        Assert.Equal(["done", "First"], Heard);
    }

    [Fact]
    public void ChineseBreaksIntoLinesWithoutBlanks()
    {
        const string sentence = "英雄会攻打自己那层看到的一切。你只决定卡牌何时落在何处。";
        var chinese = new Engine.Interface.Label { Text = sentence, FontSize = 20, Wraps = true };
        // The 28 characters need a width of about 560 at size 20, so they fit one line at 2000 and
        // must wrap inside a text without spaces at 100.
        Assert.True(chinese.HeightFor(100) > 2 * chinese.HeightFor(2000));
    }

    /// <summary>
    /// The last digits choose the form: 21 goes with 1, but 111 ends in 11 and takes the form of 5.
    /// Separators are ignored, and a value that is no number takes that form too.
    /// </summary>
    [Theory]
    [InlineData(1, "Проведи 1 набег.")]
    [InlineData(3, "Проведи 3 набега.")]
    [InlineData(5, "Проведи 5 набегов.")]
    [InlineData(12, "Проведи 12 набегов.")]
    [InlineData(21, "Проведи 21 набег.")]
    [InlineData(111, "Проведи 111 набегов.")]
    [InlineData("1,002", "Проведи 1,002 набега.")]
    [InlineData("many", "Проведи many набегов.")]
    public void RussianCountsWithTheRightFormOfAWord(object raids, string said)
    {
        StringTableComponent.Instance!.Populate("ru-ru");
        Assert.Equal(said, StringTableComponent.Instance.LocalizeFormat("$MISSION_DESC_1", raids));
    }

    /// <summary>
    /// A dollar sign, a lone "&gt;" and an emoji are dropped by themselves, a tag as a whole, and
    /// an unclosed "&lt;" takes the rest with it.
    /// </summary>
    [Theory]
    [InlineData("a$b", "ab")]
    [InlineData("<b>x", "x")]
    [InlineData("x<y", "x")]
    [InlineData("a>b", "ab")]
    [InlineData("\U0001F600 hi", " hi")]
    [InlineData("Ёж", "Ёж")]
    public void WhatIsWrittenHoldsNeitherKeysNorMarkup(string written, string kept)
    {
        var field = Add(Ui.Input("Write")).Part<FluidInputField>();
        field.Text = written;
        Assert.Equal(kept, field.Text);
    }

    [Fact]
    public void TheCaretStaysInPlaceWhenALetterIsRefused()
    {
        var field = Add(Ui.Input("Write")).Part<FluidInputField>();
        field.Text = "ad";
        field.Focus();
        // Left puts the caret between "a" and "d". Had a refused character moved it, "c" would
        // land behind "d".
        Pass(0.02f, InputEvent.Down(Key.Left), InputEvent.Up(Key.Left), InputEvent.Type(new('b')), InputEvent.Type(new('$')),
            InputEvent.Type(new(0x1F600)), InputEvent.Type(new('c')));
        Assert.Equal("abcd", field.Text);
    }
}
