using System.Numerics;
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Bench.Engine;

/// <summary>
/// A frame of 2,000 objects, 500 of them moving, with animators, tweens and routines among them. With a full interface it
/// may take 4 ms of the main thread and leave less than 1 KB of garbage.
/// </summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    private readonly ManualTime time = new();
    private Host host = null!;

    private sealed class Walker : Component
    {
        protected override void OnUpdate() => Transform.LocalPosition += new Vector3(0f, 0f, 0.01f);
    }

    [GlobalSetup]
    public void Build()
    {
        host = new Host(time);
        for (var i = 0; i < 2000; i++)
        {
            var thing = new SceneObject("thing");
            if (i % 4 == 0)
                thing.Add<Walker>();
            if (i % 40 == 0)
            {
                var transform = thing.Transform;
                var plan = new AnimatorPlan();
                plan.Layer("base").State("breathe", new Clip("breathe", 2f, loops: true)
                    .Along(() => transform.LocalScale.Y, y => transform.LocalScale = new Vector3(1f, y, 1f), Curve.Smooth((0f, 1f), (1f, 1.1f), (2f, 1f)))
                    .Call(1f, "Breathe"));
                thing.Add(new Animator(plan));
            }

            if (i % 100 == 0)
                Tween.To(() => 0f, _ => { }, 1f, 1e9f);
            if (i % 100 == 50)
                host.Routines.Start(Forever());
        }

        static System.Collections.IEnumerator Forever()
        {
            while (true)
                yield return null;
        }
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public void Frame()
    {
        time.Advance(1 / 60.0);
        host.Frame();
    }
}
