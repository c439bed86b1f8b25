/*
 * Checks object trees built from templates: copies with changed values, parameters that reach into
 * a copy, events that a file wires to methods, and the mistakes told for a bad tree. The tests
 * write small templates, often with the shared Door, and look at a copy made by Copies.Instantiate
 * or at the mistakes. Bell and Knob are the components that the files fill, and Knob.Calls records
 * which methods ran. In the files # points to an object by name or path and $ to a constant.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine.Tests;

public class TemplateTests : ContentTest
{
    /// <summary>
    /// Handle lies two levels down, so finding it by name alone means searching the whole tree. The
    /// event calls another object with a value, then the door itself, then the Bell.
    /// </summary>
    private const string Door = """
        <Object name="Door" layer="4">
          <Bell rings="3" handle="#Handle" onRing="#Handle.Turn('left'); #Door.SetActive(false); Count" />
          <Object name="Frame"><Object name="Handle" position="1 0 0"><Knob size="2" /></Object></Object>
        </Object>
        """;

    [Fact]
    public void OverridesChangeACopyAndReferencesPointIntoIt()
    {
        Write("Templates/Door.xml", Door);
        Write("Templates/House.xml", """
            <Object name="House">
              <Use template="Templates/Door" name="Front" position="5 0 0">
                <Set path="Handle" scale="2 2 2"><Knob size="9" /><Knob size="4" /><Object name="Key" /></Set>
              </Use>
              <Use template="Templates/Door" name="Back" layer="7"><Bell rings="1" /></Use>
              <Bell handle="#Front/Handle" next="#Back" />
            </Object>
            """);
        var house = Copies.Instantiate(Content.Get<SceneObject>("Templates/House"));
        var bell = house.Get<Bell>()!;
        var front = house.Transform.Find("Front")!.Object;
        var frontHandle = front.Transform.Find("Frame/Handle")!;
        // Set finds Handle by name although it lies under Frame. Front stands at 5 and Handle at 1
        // within it, hence x = 6.
        Assert.Equal(("Key", new Vector3(6, 0, 0), 2f), (frontHandle.Children[0].Name, frontHandle.Position, frontHandle.LocalScale.X));
        // The first Knob in the Set changes the one already there from 2 to 9; the second has no
        // counterpart and is added.
        Assert.Equal([9, 4], frontHandle.Object.Components.Cast<Knob>().Select(knob => knob.Size));
        Assert.Same(frontHandle.Get<Knob>(), bell.Handle);
        Assert.Same(frontHandle.Get<Knob>(), front.Get<Bell>()!.Handle);
        // The two copies don't share values: Back rings 1 and keeps the knob size 2, while Front
        // still rings 3.
        Assert.Equal((1, 3, 2), (bell.Next!.Rings, front.Get<Bell>()!.Rings, bell.Next.Handle!.Size));
        // Handle writes no layer of its own, so it follows its root: 4 from the template, 7 where
        // Use overrides it.
        Assert.Equal([4, 4, 7, 7], new[] { front, frontHandle.Object, bell.Next.Object, bell.Next.Handle.Object }.Select(item => item.Layer));
    }

    [Fact]
    public void ParametersSetFieldsInsideACopyAndReadReferencesWhereTheyAreWritten()
    {
        Write("Sizes.xml", """<Assets><Constant name="Huge" value="9" /></Assets>""");
        // Puts the parameters in front of the Bell. The space added at the end makes up for the
        // one that Replace took; without it the tag name would run into rings.
        Write("Templates/Door.xml", Door.Replace("<Bell ", """
            <Parameter name="knob" path="Handle" sets="Knob.size" /><Parameter name="turns" sets="Bell.handle" />
            <Parameter name="framed" path="Frame" sets="active" /><Bell
            """ + " "));
        // Porch hands its own knob on to the parameter of the door inside, and its 5 counts when
        // the user of Porch gives none.
        Write("Templates/Porch.xml", """
            <Object name="Porch"><Parameter name="knob" path="Door" sets="knob" /><Use template="Templates/Door" knob="5" framed="false" /></Object>
            """);
        Write("Templates/House.xml", """
            <Object name="House">
              <Object name="Handle"><Knob size="1" /></Object>
              <Use template="Templates/Porch" name="Front" knob="$Huge"><Set path="Door" turns="#Handle" framed="true" /></Use>
              <Use template="Templates/Porch" name="Back" />
            </Object>
            """);
        var house = Copies.Instantiate(Content.Get<SceneObject>("Templates/House")).Transform;
        // The outermost value wins: Huge gives 9 over Porch's 5, and framed is true over Porch's
        // false.
        Assert.Equal((9, true), KnobOf("Front"));
        Assert.Equal((5, false), KnobOf("Back"));
        // The house has a Handle of its own, and turns is written in the house's file, so the
        // reference means that one and not the door's.
        Assert.Same(house.Find("Handle")!.Get<Knob>(), house.Find("Front/Door")!.Get<Bell>()!.Handle);

        (int, bool) KnobOf(string porch)
        {
            var knob = house.Find($"{porch}/Door/Frame/Handle")!;
            return ((int)knob.Get<Knob>()!.Size, knob.Object.ActiveInHierarchy);
        }
    }

    [Fact]
    public void AWrongParameterOrConstantIsAMistake()
    {
        Write("Sizes.xml", """<Assets><Constant name="Huge" value="9" /></Assets>""");
        Write("Templates/Bad.xml", """<Object name="Bad"><Parameter name="knob" sets="Knob.colour" /><Knob size="$Hug" /></Object>""");
        Assert.Equal(
            ["the object \"Bad\" has no field or parameter \"Knob.colour\"", "finds no constant \"Hug\"; did you mean \"Huge\"?"],
            Content.Check().Select(mistake => mistake.Text));
        TakeErrors();
    }

    [Fact]
    public void AnEventCallsWhatItsFileNamesThenItsListeners()
    {
        Write("Templates/Door.xml", Door);
        var bell = Copies.Instantiate(Content.Get<Bell>("Templates/Door"));
        bell.OnRing.Add(() => Knob.Calls.Add("listener"));
        bell.OnRing.Invoke();
        // Count still runs although the call before it switched the door off, and listeners added
        // in code come last. The whole static list is compared and no test clears it, so another
        // test that rings a bell would upset this one.
        Assert.Equal(["turn left", "counted", "listener"], Knob.Calls);
        Assert.False(bell.Object.ActiveSelf);
        Assert.True(Content.Get<SceneObject>("Templates/Door").ActiveSelf);
        Assert.True(Callables.Call(bell.Handle!.Object, "Turn", "by name"));
        Assert.Equal("turn by name", Knob.Calls[^1]);
    }

    [Fact]
    public void MistakesInTreesNameTheirLine()
    {
        // Self uses itself, which has to end in a mistake rather than in endless copying.
        Write("Templates/Self.xml", """<Object><Use template="Templates/Self" /></Object>""");
        Write("Templates/Door.xml", Door);
        Write("Templates/Bad.xml", """
            <Object postion="1 2 3" layer="Nowhere">
              <Bel />
              <Bell handle="#Hndle" next="#Handle"
                    onRing="#Handle.Trun" />
              <Bell onRing="#Handle.Turn" />
              <Bell onRing="#Handle.Drop(1)" />
              <Object name="Handle"><Knob /></Object>
              <Object name="Twin" /><Object name="Twin" /><Knob near="#Twin" />
              <Use template="Templates/Dor" /><Use template="Templates/Door" /><Bell handle="#Frame" />
            </Object>
            """);
        Content.Get<SceneObject>("Templates/Self");
        Content.Get<SceneObject>("Templates/Bad");
        // Cuts off the list of fields, then the first two path parts; the limit of 3 leaves later
        // slashes, as in Templates/Dor, alone. Sorting makes the order of reporting irrelevant.
        Assert.Equal("""
            Bad.xml:1: <Object layer> there is no layer "Nowhere"
            Bad.xml:1: <Object postion> Transform has no field "postion"; did you mean "position"?
            Bad.xml:2: <Bel> is no Component; did you mean "Bell"?
            Bad.xml:3: <Bell handle> no object is named "Hndle" in this file; did you mean "Handle"?
            Bad.xml:3: <Bell next> the object "Handle" has no Bell
            Bad.xml:4: <Bell onRing> "Handle" has no callable method "Trun"; did you mean "Turn"?
            Bad.xml:5: <Bell onRing> Turn needs a String: write Turn('…')
            Bad.xml:6: <Bell onRing> Drop takes no value
            Bad.xml:8: <Knob near> several objects are named "Twin": write a path such as #Parent/Twin
            Bad.xml:9: <Bell handle> no object is named "Frame" in this file; did you mean "Door/Frame"?
            Bad.xml:9: <Use> finds no template "Templates/Dor"; did you mean "Templates/Door"?
            Self.xml:1: <Use> "Templates/Self" contains itself
            """, string.Join("\n", TakeErrors().Select(line => line.Message.Split(" Its fields: ")[0].Split('/', 3)[2]).Order(System.StringComparer.Ordinal)));
    }
}

public class Bell : Component
{
    [Authored] private int rings;
    [Authored] private Knob? handle;
    [Authored] private Bell? next;
    [Authored] private AuthoredEvent onRing = new();

    public int Rings => rings;
    public Knob? Handle => handle;
    public Bell? Next => next;
    public AuthoredEvent OnRing => onRing;

    [Callable]
    private void Count() => Knob.Calls.Add("counted");
}

public class Knob : Component
{
    public static readonly List<string> Calls = [];

    [Authored] private int size;
    [Authored] private SceneObject? near;

    public int Size => size;
    public SceneObject? Near => near;

    /// <summary>
    /// The signature decides what a file may write: Turn without a value is a mistake, and so is
    /// Drop with one.
    /// </summary>
    [Callable]
    private void Turn(string way) => Calls.Add($"turn {way}");

    [Callable]
    private void Drop() => Calls.Add("drop");
}
