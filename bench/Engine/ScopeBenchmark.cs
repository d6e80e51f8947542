/*
 * Builds the game container and a window of 50 parts once, then measures the life of a child
 * scope: create, bind, inject, complete, dispose. The same parts are injected again on each run,
 * so creating scene objects is not measured.
 */
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Bench;

/// <summary>Creates a scope and injects the 50 components of a window. Target: at most 50 µs.</summary>
[MemoryDiagnoser]
public class ScopeBenchmark
{
    private Host host = null!;
    private Container game = null!;
    private SceneObject window = null!;

    public sealed class Texts;

    public sealed class Icons;

    public sealed class WindowData;

    public sealed class Part : Component
    {
        private object? parts;

        /// <summary>
        /// Mixes origins on purpose: Texts and Icons are bound in the game container, WindowData
        /// only in the window's scope.
        /// </summary>
        public void Construct(Texts texts, Icons icons, SignalBus signalBus, WindowData data) => parts = (texts, icons, signalBus, data);

        public override string ToString() => $"{parts}";
    }

    [GlobalSetup]
    public void Build()
    {
        host = new Host(new ManualTime());
        game = new Container();
        game.Bind<Texts>();
        game.Bind<Icons>();
        game.Complete();
        window = new SceneObject("window");
        for (var i = 0; i < 50; i++)
            new SceneObject("part", window).Add<Part>();
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public void OpenAndClose()
    {
        var scope = new Container(game, "window");
        // Must come before InjectTree, since each part asks for WindowData and the parent has no
        // binding for it.
        scope.Bind<WindowData>();
        scope.InjectTree(window);
        scope.Complete();
        scope.Dispose();
    }
}
