using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Core;

namespace Bench;

/// <summary>The shops of the first level, as far away as the wheel allows, in a portrait window, at each level of quality.</summary>
internal static class RenderBench
{
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        App.Begin();
        Window.Open("Bench", 720, 1280, false);
        GameLayers.Register();
        Gallery.Town.Build();
        var camera = Gallery.Town.Watch(new Vector2(24, 2), 50);
        for (var i = 0; i < 200; i++) FrameLoop.Step(Frame);

        for (var level = 0; level < Quality.LevelCount; level++)
        {
            Quality.Level = level;
            Window.FrameRate = 0;
            FrameLoop.Step(Frame);
            using var bare = new BareStreet(camera);
            var (whole, drawn) = InTurns(static () => FrameLoop.Step(Frame), () => Window.Draw(bare.Draw));
            Console.WriteLine($"  quality {level}: {bare.Triangles:#,0} triangles, {whole:0.0} ms a frame, {drawn:0.0} ms bare");
            Benches.Print($"quality {level}: whole frame over the same triangles bare", whole / drawn, "times", 1.3);
        }

        Window.Draw(static () => Gpu.DrawCalls = 0);
        FrameLoop.Step(Frame);
        Benches.Print("draw calls", Gpu.DrawCalls, "", 300);
        Gl.Silence();
        Benches.Time("the engine's own work for a frame", 4, static () => FrameLoop.Step(Frame));
        Benches.Bytes("garbage of a frame", 0, static () => FrameLoop.Step(Frame));
        Gl.Load();
        App.End();
        Window.Close();
    }

    /// <summary>The middle milliseconds of each. They take turns, so that whatever else keeps the machine busy slows both alike.</summary>
    private static (double, double) InTurns(Action first, Action second)
    {
        var (firsts, seconds) = (new double[61], new double[61]);
        for (var i = 0; i < firsts.Length; i++) (firsts[i], seconds[i]) = (Benches.Once(first), Benches.Once(second));
        Array.Sort(firsts);
        Array.Sort(seconds);
        return (firsts[firsts.Length / 2], seconds[seconds.Length / 2]);
    }

    /// <summary>All that the camera sees, ready in one buffer: the least that any engine would have to do for the same picture.</summary>
    private sealed class BareStreet : IDisposable
    {
        private readonly VertexBuffer<MeshVertex> _buffer = new(false, MeshVertex.Layout);
        private readonly ShadowMap _shadows = new(Quality.ShadowSize);
        private readonly FrameUniforms _frame = new();
        private readonly WindowPicture _window = new();
        private readonly RenderTarget _screen;
        private readonly Camera _camera;

        public BareStreet(Camera camera)
        {
            _camera = camera;
            _screen = _window.Fit();
            var (vertices, indices) = (new List<MeshVertex>(), new List<uint>());
            foreach (var scene in Scenes.All)
                foreach (var root in scene.Roots)
                    foreach (var renderer in root.GetAllInChildren<Renderer>())
                        if (renderer.IsVisible && ((renderer as MeshRenderer)?.Mesh ?? (renderer as SkinnedRenderer)?.SharedMesh) is { } mesh)
                            Add(mesh, renderer.Transform.ToWorld, vertices, indices);
            _buffer.SetVertices(vertices.ToArray());
            _buffer.SetIndices(indices.ToArray());
            Triangles = indices.Count / 3;
        }

        public int Triangles { get; }

        public void Draw()
        {
            _frame.SetCamera(_camera, _screen.Width, _screen.Height);
            var texel = _shadows.Fit(_camera, _frame.SunDirection, out var view);
            _frame.SetView(view);
            _frame.SetShadow(view * ShadowMap.ToTexture, texel);
            _frame.Upload();
            _shadows.Begin();
            SurfacePrograms.Get(SurfaceKind.Depth | SurfaceKind.Still).Use();
            _buffer.Draw();
            _shadows.End();
            _frame.SetView(_camera.View * _camera.Projection * RenderTarget.Flip);
            _frame.Upload();
            using (_screen.Begin(last: false))
            {
                RenderTarget.Clear(Color.Black);
                SurfacePrograms.Use(SurfaceKind.Still, Material.Standard);
                _buffer.Draw();
            }
            _window.Present();
        }

        public void Dispose()
        {
            _buffer.Dispose();
            _shadows.Dispose();
            _frame.Dispose();
            _window.Dispose();
        }

        private static void Add(Mesh mesh, in Matrix4x4 place, List<MeshVertex> vertices, List<uint> indices)
        {
            var first = (uint)vertices.Count;
            var packed = new MeshVertex[mesh.Vertices.Length];
            MeshVertex.Pack(mesh.Data, packed, place);
            vertices.AddRange(packed);
            foreach (var corner in mesh.Triangles) indices.Add(first + (uint)corner);
        }
    }
}
