using System.Collections;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Bench;

/// <summary>
/// A complete frame from pointer input to the draw lists: 2,000 visible objects, 500 of them moving, with animators, tweens and routines,
/// and a user interface of 600 elements, ten of which change. Target: at most 4 ms on the main thread, and less than 1 KB of allocations.
/// </summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    private readonly ManualTime time = new();
    private Host host = null!;
    private FullScreen screen = null!;
    private int frames;

    private sealed class Walker : Component
    {
        protected override void OnUpdate() => Transform.LocalPosition += new Vector3(0f, 0f, 0.01f);
    }

    [GlobalSetup]
    public void Build()
    {
        host = new Host(time);
        screen = new FullScreen();
        new SceneObject("camera").Add<Camera>();
        var material = new Material("Lit", Color.White);
        for (var i = 0; i < 2000; i++)
        {
            var thing = new SceneObject("thing");
            thing.Add(new MeshRenderer { Mesh = Shapes.Disc, SharedMaterial = material });
            if (i % 4 == 0)
                thing.Add<Walker>();
            if (i % 40 == 0)
            {
                var transform = thing.Transform;
                var plan = new AnimatorPlan();
                plan.Layer("base").State("breathe", new Clip("breathe", 2f, loops: true)
                    .Along(() => transform.LocalScale.Y, y => transform.LocalScale = new Vector3(1f, y, 1f),
                        Curve.Smooth((0f, 1f), (1f, 1.1f), (2f, 1f)))
                    .Call(1f, "Breathe"));
                thing.Add(new Animator(plan));
            }

            if (i % 100 == 0)
                Tween.To(() => 0f, _ => { }, 1f, 1e9f);
            if (i % 100 == 50)
                host.Routines.Start(Forever());
        }

        static IEnumerator Forever()
        {
            while (true)
                yield return null;
        }
    }

    [GlobalCleanup]
    public void End()
    {
        host.Dispose();
        screen.Dispose();
    }

    [Benchmark]
    public void Frame()
    {
        time.Advance(1 / 60.0);
        host.Input.MovePointer(new Vector2(frames++ % 1000, 1000f));
        screen.ChangeTenTexts();
        host.Frame();
        host.RenderScene.Collect(host.Clock);
        screen.Paint(host);
    }
}
