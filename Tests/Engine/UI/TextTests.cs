/*
 * Checks how a Label reads its markup, measures itself and fits its text into a rectangle. Make
 * builds a label with font size 40, and the tests mostly compare its measures with those of a
 * plainer label, so that they need no widths of real glyphs. The fitting tests change the
 * rectangle, Wrap and Fit of one label and read the shown font size, the cut and the shown size
 * again after each change.
 */
using System;
using System.Linq;
using System.Numerics;

namespace Engine.Tests.UI;

public class TextTests : EngineTest
{
    /// <summary>Each text takes the room of the plain one beside it, times a factor.</summary>
    [Theory]
    [InlineData("<color=#F00>a<alpha=#80>b</color></b>c", "abc", 1)]
    [InlineData("<size=50%>ab<size=20>cd", "abcd", 0.5)]
    [InlineData("<size=20>a<i></size>b</i></size>", "a", 0.5, "b")]
    [InlineData("a<space=0.5em><space=0><space=20>", "a", 1, "", 40)]
    [InlineData("<font=\"Other\" material=\"Shine\">ab<rotate=\"180\">c<rotate=-25>d", "abcd", 1)]
    [InlineData("a\0\u200b\u0301\u0007b", "ab", 1)]
    public void TagsChangeTheLookAndNothingElse(string text, string plain, double factor, string rest = "", double gap = 0)
    {
        // The gap is in units of the font size 40: 0.5em is 20, and with the spaces of 0 and 20
        // that makes 40. A factor of 0.5 stands for size 20, whether it is written as 50% or as
        // 20.
        var width = Make(plain).PreferredWidth * factor + (rest.Length > 0 ? Make(rest).PreferredWidth : 0) + gap;
        Assert.Equal(width, Make(text).PreferredWidth, 0.01);
    }

    /// <summary>
    /// A tag with an unknown name, a bad value or no end counts character by character. In the last
    /// row "&lt;sprite " gives 8 characters and x one, while the complete &lt;b&gt; inside it still
    /// works as a tag and adds nothing.
    /// </summary>
    [Theory]
    [InlineData("a < b > c <reward> </nothing>", 29)]
    [InlineData("<size=abc>x<color=#12><size=1e30>", 33)]
    [InlineData("<b", 2)]
    [InlineData("<sprite <b>x", 9)]
    public void WhatIsNoTagIsText(string text, int characters) => Assert.Equal(characters, Make(text).CharacterCount);

    [Fact]
    public void SpritesAndLineBreaksCountAsCharacters()
    {
        TextSprites.Add("Icon", Sprite.FromSvg("Icon_4", "<svg viewBox='0 0 2 1'/>"));
        var one = Make("<sprite=\"Icon\" name=Icon_4>");
        // The picture is twice as wide as high and stands 1.2 font sizes high, so it takes 2 * 48
        // = 96.
        Assert.Equal(2 * 1.2f * 40, one.PreferredWidth, 0.01f);
        Assert.Equal(one.PreferredWidth * 4,
            Make("<sprite=\"Icon\" tint name=\"Icon_4\"><sprite name=\"Icon_4\"><sprite=\"Icon\" color=#f00 name=Icon_4><sprite name=Icon_4>").PreferredWidth,
            0.01f);
        // An unknown sprite still takes a square of 48, so the text around it keeps a gap.
        Assert.Equal(one.PreferredWidth / 2, Make("<sprite=\"Nobody\">").PreferredWidth, 0.01f);
        // The six are a, the break, b, the sprite, the newline and c. They make three lines, and
        // the sprite makes its line no higher than a plain one.
        Assert.Equal(6, Make("a<br>b<sprite name=Icon_4>\n<b>c</b>").CharacterCount);
        Assert.Equal(Make("a").PreferredHeight * 3, Make("a<br>b<sprite name=Icon_4>\n<b>c</b>").PreferredHeight, 0.01f);
        // Half a surrogate pair, a Chinese character and an emoji must be measured without an
        // exception.
        Assert.True(Make("\ud800 中 😀").PreferredWidth > 0);
    }

    [Fact]
    public void TextStaysInItsRectangle()
    {
        var label = Make("A rather long text for a small room");
        label.RectTransform.SizeDelta = new Vector2(label.PreferredWidth, label.PreferredHeight);
        Assert.Equal((40, false), (label.ShownFontSize, label.IsCut));

        // At three quarters of the width one line fits at about 0.75 * 40 = 30, so the text
        // shrinks and nothing is cut.
        label.RectTransform.SetSize(Axis.Horizontal, label.PreferredWidth * 0.75f);
        Assert.InRange(label.ShownFontSize, 29, 31);
        Assert.False(label.IsCut);

        // With wrapping and height for two lines the full size comes back, because breaking the
        // line is enough.
        label.Wrap = true;
        label.RectTransform.SetSize(Axis.Vertical, 100);
        Assert.Equal((40, false), (label.ShownFontSize, label.IsCut));
        Assert.Equal(Make("a<br>b").PreferredHeight, label.PreferredHeight);
        // A width of 30 is too little even for wrapped text: shrinking stops at 20, half the font
        // size, and the rest is cut.
        label.RectTransform.SetSize(Axis.Horizontal, 30);
        Assert.Equal((20, true), (label.ShownFontSize, label.IsCut));

        label.Wrap = false;
        label.Fit = TextFit.Ellipsis;
        Assert.Equal((40, true), (label.ShownFontSize, label.IsCut));
        label.Fit = TextFit.Overflow;
        Assert.False(label.IsCut);
    }

    [Fact]
    public void AWordShrinksBeforeItBreaks()
    {
        var label = Make("Congratulations");
        label.Wrap = true;
        // The height of 500 leaves the width as the limit. The word fits at 0.8 * 40 = 32, and
        // shrinking to that is preferred to breaking it at size 40.
        label.RectTransform.SizeDelta = new Vector2(label.PreferredWidth * 0.8f, 500);
        Assert.InRange(label.ShownFontSize, 31, 32.1f);
    }

    [Fact]
    public void NoTextSpillsOutOfAnyRoom()
    {
        string[] bits =
        [
            "i", "WWW", "Congratulations", " ", " ", "\n", "<br>", "\t", "\u00a0", "\ud800", "😀", "中", "<", ">", "\"", "=", "<b>", "</size>", "<size=300%>",
            "<size=3>", "<size=9999>", "<voffset=2em>", "<voffset=-90>", "<space=70>", "<rotate=45>", "<color=",
            "<sprite", "<sprite=\"../x\">", "<sprite name=_>",
        ];
        // The fixed seed gives the same 5000 cases in each run, so a failure can be repeated. One
        // label serves them all, which also shows whether anything is left over from the text or
        // room before.
        var chance = new Random(4);
        var label = Make("");
        for (var i = 0; i < 5000; i++)
        {
            // Wrap changes with every round and Fit with every second one, so four rounds go
            // through the four combinations.
            var room = label.RectTransform.SizeDelta = new Vector2(chance.Next(2, 500), chance.Next(2, 250));
            (label.Wrap, label.Fit) = (i % 2 == 0, i % 4 < 2 ? TextFit.Shrink : TextFit.Ellipsis);
            label.Text = string.Concat(chance.GetItems(bits, chance.Next(16)).AsEnumerable());
            var shown = label.ShownSize;
            Assert.True(shown.X <= room.X + 1 && shown.Y <= room.Y + 1, $"{shown} in {room}: {label.Text}");
        }
    }

    [Theory]
    [InlineData("confirm", "Confirm")]
    [InlineData("<b>upgrade</b><br>now", "<b>Upgrade</b><br>now")]
    [InlineData("x3 power", "x3 power")]
    [InlineData("", "")]
    public void AStyleCanGiveAFirstWordItsCapital(string text, string shown)
    {
        var label = Make(text);
        // The capital is seen in the width alone. In the second row the tag before the word is
        // skipped and "now" after the break stays small; "x3" isn't taken for a word, and "power"
        // after it gets no capital either.
        label.Style = new TextStyle { Capital = true };
        Assert.Equal(Make(shown).PreferredWidth, label.PreferredWidth);
    }

    private static Label Make(string text)
    {
        var label = new SceneObject("label", null, true).Add<Label>();
        label.FontSize = 40;
        label.Text = text;
        return label;
    }
}
