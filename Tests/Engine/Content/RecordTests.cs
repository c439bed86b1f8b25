/*
 * Checks how asset files become records of the types at the end of the listing. A test writes
 * small XML files, loads them with Content.Get or TryGet or inspects them with Content.Check, and
 * compares the fields or the logged mistakes with what it expects. Expected mistakes have to be
 * fetched with TakeErrors, since the base class fails a test that ends with errors left over.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine.Tests;

public class RecordTests : ContentTest
{
    [Fact]
    public void ARecordHoldsWhatItsFileSays()
    {
        Write("Records/Lamps/Tall.xml", """
            <LampRecord power="2.5" tint="#FF0000" kinds="Indoor, Street" place="1 2 3" next="Short" fade="0 0, 1 2" mask="Default, 5" count="">
              <steps><LampStep length="2" /><LongStep length="3" extra="4" /></steps>
              <best length="7" />
              <tags>Tags/Red, Tags/Blue</tags>
              <rule><LongStep length="0" extra="1" /></rule>
            </LampRecord>
            """);
        Write("Records/Lamps/Short.xml", """<LampRecord next="Records/Lamps/Tall" reference="Blue" />""");
        Write("Tags.xml", """<Assets><LampTag name="Red" /><LampTag name="Blue" /></Assets>""");

        var tall = Content.Get<LampRecord>("Records/Lamps/Tall");
        // The mask is 33 because Default sets bit 0 and the number 5 sets bit 5: 1 + 32. An empty
        // count gives null, not 0.
        Assert.Equal((2.5f, new Color(1, 0, 0), LampKinds.Indoor | LampKinds.Street, new Vector3(1, 2, 3), 33, null),
            (tall.Power, tall.Tint, tall.Kinds, tall.Place, (int)tall.Mask, tall.Count));
        Assert.Equal(["2", "3+4"], tall.Steps.Select(step => step.ToString()));
        Assert.Equal(("7", "0+1", 2f), (tall.Best.ToString(), tall.Rule!.ToString(), tall.Fade.Evaluate(1)));
        Assert.Equal(["Red", "Blue"], tall.Tags.Select(tag => tag.Name));
        // Tall and Short name each other, one by bare name and one by full path, so a circle of
        // references has to load and lead back to the same object.
        Assert.Same(tall, tall.Next!.Next);
        Assert.Same(tall.Tags[1], Content.Get<LampTag>(tall.Next.Reference));
        Assert.Equal(1, tall.Next.Power);
    }

    [Fact]
    public void EveryMistakeOfAFileShowsWithItsLine()
    {
        Write("Records/Good.xml", """<LampRecord power="1" />""");
        Write("Records/Broken.xml", "<LampRecord>");
        Write("Records/Bad.xml", """
            <LampRecord powr="2" tint="reddish" next="Records/Godo"
                        kinds="Indoors">
              <steps><LampStep /><LampStepp /></steps>
              <best length="-1" />
              <tags>Records/Good</tags>
            </LampRecord>
            """);
        Assert.False(Content.TryGet<LampRecord>("Records/Broken", out _));
        // The misspelt powr sets nothing, so Power keeps its initial 1 while the rest of the file
        // is still read.
        Assert.Equal(1, Content.Get<LampRecord>("Records/Bad").Power);
        // Drops the start of each message up to the first slash, so that the lines begin with the
        // path inside the content folder.
        var lines = TakeErrors().Select(line => line.Message[(line.Message.IndexOf('/') + 1)..]);
        const string fields = "power (number), tint (colour), kinds (None|Indoor|Street), place (3 numbers), next (LampRecord), reference (asset), "
            + "tags (list of LampTag), steps (list of LampStep), best (LampStep), rule (ILampRule), fade (curve), mask (layers), count (whole number)";
        Assert.Equal($"""
            Records/Broken.xml:1: Unexpected end of file has occurred. The following elements are not closed: LampRecord. Line 1, position 13.
            Records/Bad.xml:1: <LampRecord powr> LampRecord has no field "powr"; did you mean "power"? Its fields: {fields}
            Records/Bad.xml:1: <LampRecord tint> expects a colour such as #3B4A6B, not "reddish"
            Records/Bad.xml:1: <LampRecord next> finds no asset "Records/Godo"; did you mean "Records/Good"?
            Records/Bad.xml:2: <LampRecord kinds> expects one of None, Indoor, Street, not "Indoors"
            Records/Bad.xml:3: <LampStep> needs length
            Records/Bad.xml:3: <LampStepp> is no LampStep; did you mean "LampStep"? There are: LampStep, LongStep
            Records/Bad.xml:5: <tags> expects a LampTag, but Records/Good is a LampRecord
            Records/Bad.xml:4: <best> Records/Bad: a length is 0 or more
            """, string.Join("\n", lines));
    }

    [Fact]
    public void APartWithoutWhatItNeedsIsLeftOutSoThatOnlyItsMistakeIsTold()
    {
        Write("Records/Good.xml", "<LampRecord />");
        Write("Records/Row.xml", """<LampRow><lamps><Item lamp="Good" /><Item lamp="Godo" /></lamps></LampRow>""");
        // The second Item fails on its required lamp and is dropped whole. A further message that
        // the lamp is missing would break the Single below.
        Assert.Equal("Good", Assert.Single(Content.Get<LampRow>("Records/Row").Lamps).Lamp.Name);
        var error = Assert.Single(TakeErrors());
        Assert.EndsWith("""<Item lamp> finds no asset "Godo"; did you mean "Good"?""", error.Message);
        Assert.Equal("", error.Stack);
    }

    [Theory]
    [InlineData("""<LampRecord power="2,5" />""", "expects a number")]
    [InlineData("""<Object><Light type="7" /></Object>""", "expects one of")]
    [InlineData("""<Object template="Other" />""", "has no field \"template\"")]
    [InlineData("""<Object><PickyLamp watts="-1" /></Object>""", "can't be set: no power")]
    [InlineData("""<AnimationClip basis="It" />""", "builds on itself")]
    [InlineData("""<MusicRecipe like="It" bpm="100" bars="1" />""", "builds on itself")]
    [InlineData("""<AnimatorOverrideController controller="It" />""", "needs a controller")]
    [InlineData("""<AnimationClip><events><Event call="Explode" /></events></AnimationClip>""", "no component has a callable method")]
    public void WhatWouldGoWrongLaterIsAMistakeNow(string file, string problem)
    {
        Write("It.xml", file);
        var mistake = Assert.Single(Content.Check());
        Assert.Contains(problem, mistake.Text);
        Assert.Equal(1, mistake.Line);
        // Check has logged the mistake as well; left there, it would make Dispose fail.
        TakeErrors();
    }
}

public class PickyLamp : Component
{
    /// <summary>
    /// A negative value throws, and the loader turns the exception into a mistake of the file: -1
    /// yields "can't be set: no power".
    /// </summary>
    [Authored] public int Watts { get; set => field = value >= 0 ? value : throw new System.ArgumentException("no power"); }
}

[System.Flags]
public enum LampKinds { None = 0, Indoor = 1, Street = 2 }

public class LampTag : Asset;

public class LampStep
{
    [Authored(Required = true)] private float length;

    public float Length => length;

    public override string ToString() => $"{length}";
}

/// <summary>
/// Being both a LampStep and an ILampRule, it can stand among the steps and as the rule.
/// </summary>
public class LongStep : LampStep, ILampRule
{
    [Authored] private int extra;

    public override string ToString() => $"{base.ToString()}+{extra}";
}

public interface ILampRule;

[Authored]
public class LampRow : Asset
{
    public LampPlace[] Lamps = [];
}

[Authored]
public class LampPlace
{
    /// <summary>
    /// Null lasts just until loading fills it, for an Item whose lamp isn't found doesn't get into
    /// Lamps.
    /// </summary>
    [Authored(Required = true)] public LampRecord Lamp = null!;
}

[Authored]
public class LampRecord : Asset
{
    public float Power = 1;
    public Color Tint;
    public LampKinds Kinds;
    public Vector3 Place;
    public LampRecord? Next;
    public AssetReference Reference;
    public LampTag[] Tags = [];
    public List<LampStep> Steps = [];
    public LampStep Best = new();
    public ILampRule? Rule;
    public Curve Fade = new();
    public LayerMask Mask;
    public int? Count { get; set; }

    protected override void Built()
    {
        if (Best.Length < 0) Mistake("a length is 0 or more", Best);
    }
}
