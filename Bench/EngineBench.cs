/*
 * Times the start of a dependency container and then the frame loop under many objects. The first
 * context is timed once, while its generic classes are still unused, and repeats of the same work
 * give the later figure. Only then are 10,000 objects created, so they don't weigh on the frames
 * that the contexts step through. They stay alive for both frame figures.
 */
using System;
using Engine;

namespace Bench;

/// <summary>Objects, hooks, services and tweens, without a window.</summary>
internal static class EngineBench
{
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        App.Begin();
        // Runs the container's shared code beforehand, with a Repository<int, int> that the big
        // context never uses. The next figure then falls mainly on the 200 classes themselves.
        Services.WarmUp();
        Benches.TimeFirst("context of 200 bindings, classes never used before", 30, Services.OpenAndClose);
        Benches.Time("the same context later", 5, Services.OpenAndClose);
        for (var i = 0; i < 10_000; i++)
        {
            var item = new SceneObject("Thing");
            // One in ten gets a component that updates, which makes 1,000 of 10,000.
            if (i % 10 == 0) item.Add<Mover>();
            else item.Add<Still>();
        }
        Benches.Time("frame with 10,000 objects, 1,000 of them updating", 1, static () => FrameLoop.Step(Frame));
        Benches.Bytes("garbage of a quiet frame", 0, static () => FrameLoop.Step(Frame));
        App.End();
    }

    private sealed class Mover : Component
    {
        /// <summary>
        /// Writes a new position every frame, so the cost of a changed transform is part of the
        /// figure.
        /// </summary>
        protected internal override void Updating() => Transform.LocalPosition += new System.Numerics.Vector3(0, Time.Delta, 0);
    }

    /// <summary>
    /// Overrides a hook, but not the one for updating, so it stands for components that have
    /// nothing to do in a quiet frame.
    /// </summary>
    private sealed class Still : Component
    {
        protected internal override void Enabling() { }
    }

    /// <summary>A context like that of a whole game: classes of their own kind, with dependencies, hooks and interfaces.</summary>
    private static class Services
    {
        /// <summary>As at the start of a game, where smaller contexts come first.</summary>
        public static void WarmUp()
        {
            var container = new Container("Root");
            container.Bind<Journal>();
            container.BindAll<Repository<int, int>>();
            FrameLoop.Step(Frame);
            container.Dispose();
        }

        public static void OpenAndClose()
        {
            var container = new Container("Game");
            container.Bind<Journal>();
            Row<A>(container);
            Row<B>(container);
            Row<C>(container);
            Row<D>(container);
            Row<E>(container);
            Row<F>(container);
            Row<G>(container);
            Row<H>(container);
            Row<I>(container);
            Row<J>(container);
            FrameLoop.Step(Frame);
            // Ten rows of ten pairs with two classes each make 200. The journal is bound too but
            // is no IService, so it isn't counted. The check guards against a fast figure from a
            // context that is incomplete.
            if (container.GetAll<IService>().Length != 200) throw new InvalidOperationException("not all services are there");
            // Each run must end its own context, or the next would start beside the leftovers of
            // this one.
            container.Dispose();
        }

        private static void Row<T>(Container container)
        {
            Pair<T, A>(container);
            Pair<T, B>(container);
            Pair<T, C>(container);
            Pair<T, D>(container);
            Pair<T, E>(container);
            Pair<T, F>(container);
            Pair<T, G>(container);
            Pair<T, H>(container);
            Pair<T, I>(container);
            Pair<T, J>(container);
        }

        private static void Pair<T1, T2>(Container container)
        {
            container.BindAll<Repository<T1, T2>>();
            container.BindAll<Service<T1, T2>>();
        }

        private interface IService;

        private sealed class Journal;

        private sealed class Repository<T1, T2>(Journal journal) : IService, IInitialize, IDisposable
        {
            public Journal Journal => journal;
            public void Initialize() { }
            public void Dispose() { }
        }

        /// <summary>
        /// Service&lt;B, C&gt;, for example, needs Repository&lt;B, C&gt;, Repository&lt;B, A&gt;
        /// and the journal. All services of a row thus share the repository of its first pair, and
        /// where T2 is A both parameters ask for the same type.
        /// </summary>
        private sealed class Service<T1, T2>(Repository<T1, T2> repository, Repository<T1, A> other, Journal journal) : IService, IInitialize
        {
            public object[] Parts => [repository, other, journal];
            public void Initialize() { }
        }

        // Structs, so that the compiler shares no code between the classes.
        private struct A;
        private struct B;
        private struct C;
        private struct D;
        private struct E;
        private struct F;
        private struct G;
        private struct H;
        private struct I;
        private struct J;
    }
}
