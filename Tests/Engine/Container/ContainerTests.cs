/*
 * Checks how a Container finds, builds and shares services. Two containers are used, Level being a
 * child of Game: a lookup that Level can't answer goes on to Game, while a service bound in Game
 * is built from Game's bindings. The private classes at the end are small services whose
 * constructors and Construct methods bring out one rule each, such as extras, ids, defaults,
 * circles or missing bindings. Failures are compared as whole messages, so their wording is part
 * of what is tested.
 */
using System;
using System.Linq;

namespace Engine.Tests.Containers;

public class ContainerTests : EngineTest
{
    private readonly Container _game = new("Game");
    private readonly Container _level;

    public ContainerTests() => _level = new Container("Level", _game);

    [Fact]
    public void TheNearestContextWinsAndServicesStayInTheirOwn()
    {
        _game.Bind<INote, Note>().With("game");
        _game.Bind<Reader>();
        // Level has no binding of its own yet, so the request goes up to Game.
        Assert.Equal("game", _level.Get<INote>().Text);
        _level.Bind<INote, Note>().With("level");
        Assert.Equal("level", _level.Get<INote>().Text);
        // Reader is bound in Game, so it gets Game's note although Level was asked and has a
        // nearer one.
        Assert.Equal("game", _level.Get<Reader>().Note.Text);
        Assert.Same(_game.Get<Reader>(), _level.Get<Reader>());
        // GetAll gathers from both contexts, the parent's first. With nothing bound it gives an
        // empty result instead of failing.
        Assert.Equal(["game", "level"], _level.GetAll<INote>().Select(note => note.Text));
        Assert.Empty(_level.GetAll<string>());
    }

    [Fact]
    public void ParametersAreFilledByRule()
    {
        _game.Bind<string>().Given("plain");
        _game.Bind<string>().Given("red").Id("colour");
        // This binding is meant for Reader, so neither Everything nor the plain Get below may
        // receive it.
        _game.Bind<string>().Given("for all").For<Reader>();
        _game.Bind<INote>().Nothing();
        _game.Bind<int[]>().Given([1, 2]);
        _game.Bind<int>().Given(7);
        _game.Bind<Note>().From(container => new Note(container.Name));
        // The loose values are matched by type and, within a type, by order: the two strings fill
        // a and b, the float fills number. The other parameters come from bindings, except
        // optional: a long isn't bound, and the int 7 isn't used for it, so its default 5 stays.
        var all = _game.Create<Everything>(3f, "first", "second");
        Assert.Equal("first second red 3 [1,2] none 5 Game", all.Text);
        // The Construct of the base class runs before the derived one. It receives "first", so
        // extras used by the constructor are offered again here; a bound string would have given
        // "base plain".
        Assert.Equal("base extra, own Game", all.Constructed);
        Assert.Equal("plain", _game.Get<string>());
    }

    [Fact]
    public void CirclesEndWhereAnInstanceExists()
    {
        _game.Bind<Chicken>();
        _game.Bind<Egg>();
        // Egg needs Chicken in its constructor, but Chicken takes Egg through Construct, when the
        // Chicken already exists and can be handed over.
        Assert.Same(_game.Get<Chicken>(), _game.Get<Egg>().Chicken);
        _game.Bind<LazyA>();
        _game.Bind<LazyB>();
        // Lazy puts off the lookup until Value is read, by which time LazyA has been built and is
        // found as the same instance.
        Assert.Same(_game.Get<LazyA>(), _game.Get<LazyB>().A.Value);
    }

    /// <summary>Each mistake says where, what and who asked.</summary>
    [Theory]
    [InlineData("missing", "Level in Game: INote is not bound; asked by Reader")]
    [InlineData("missing id", "Level in Game: Int32 \"size\" is not bound; asked by NeedsId")]
    [InlineData("twice", "Level in Game: INote is bound twice, as Note and Reader; asked by Reader")]
    [InlineData("circle", "Level in Game: CircleA needs itself: one of the circle must ask for a Lazy<T>; asked by CircleA > CircleB")]
    [InlineData("component", "Level in Game: Transform is a component: bind it FromScene, FromRoot or Given; asked by Transform")]
    [InlineData("ended", "Level in Game: Note is asked for after the context has ended")]
    public void MistakesAreExplained(string mistake, string text)
    {
        // "missing" has no case of its own: it and "twice" fail at the last line, where Reader
        // asks for its INote. The others throw inside the switch and never get that far.
        var failure = Assert.Throws<ContainerException>(() =>
        {
            _level.Bind<Reader>();
            switch (mistake)
            {
                case "missing id":
                    _level.Create<NeedsId>();
                    break;
                case "twice":
                    _level.Bind<INote, Note>();
                    // Binding twice is allowed; the mistake appears when a single INote is asked
                    // for. Reader implements INote itself so that it can be the second candidate.
                    _level.Bind<INote, Reader>();
                    break;
                case "circle":
                    _level.Bind<CircleA>();
                    _level.Bind<CircleB>();
                    _level.Get<CircleA>();
                    break;
                case "component":
                    _level.Bind<Transform>();
                    _level.Get<Transform>();
                    break;
                case "ended":
                    _level.Bind<Note>();
                    _level.Dispose();
                    // Note's string isn't bound either, but the ended context is reported first.
                    _level.Get<Note>();
                    break;
            }
            _level.Get<Reader>();
        });
        Assert.Equal(text, failure.Message);
    }

    private interface INote
    {
        string Text { get; }
    }

    private sealed class Note(string text) : INote
    {
        public string Text => text;
    }

    private sealed class Reader(INote note) : INote
    {
        public INote Note => note;
        public string Text => note.Text;
    }

    private abstract class Base
    {
        public string Constructed { get; protected set; } = "";

        /// <summary>
        /// Private and declared in the base class, yet the container calls it as well. It turns
        /// "first" into "extra" so the result shows which string arrived.
        /// </summary>
        private void Construct(string text) => Constructed = $"base {(text == "first" ? "extra" : text)}";
    }

    private sealed class Everything(string a, string b, [Id("colour")] string colour, float number, int[] list,
        INote? none, Note note, long optional = 5) : Base
    {
        public string Text { get; } = $"{a} {b} {colour} {number} [{string.Join(",", list)}] {none?.Text ?? "none"} {optional} {note.Text}";

        /// <summary>
        /// Appends rather than assigns, so the text keeps the order in which the two Construct
        /// methods ran.
        /// </summary>
        public void Construct(Container container) => Constructed += $", own {container.Name}";
    }

    private sealed class Chicken
    {
        public Egg? Egg { get; private set; }
        public void Construct(Egg egg) => Egg = egg;
    }

    private sealed class Egg(Chicken chicken)
    {
        public Chicken Chicken => chicken;
    }

    private sealed class LazyA(LazyB b)
    {
        public LazyB B => b;
    }

    private sealed class LazyB(Lazy<LazyA> a)
    {
        public Lazy<LazyA> A => a;
    }

    private sealed class NeedsId([Id("size")] int size)
    {
        public int Size => size;
    }

    private sealed class CircleA(CircleB b)
    {
        public CircleB B => b;
    }

    private sealed class CircleB(CircleA a)
    {
        public CircleA A => a;
    }
}
