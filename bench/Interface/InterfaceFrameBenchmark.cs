/*
 * Times one interface frame in three situations, on a screen that Build creates once. Each
 * benchmark makes its change first and then calls Frame, which advances the clock, updates the
 * host and paints.
 */
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Bench;

/// <summary>A frame of 600 elements that fill the screen: unchanged, with ten changed texts, and with all elements moving.</summary>
[MemoryDiagnoser]
public class InterfaceFrameBenchmark
{
    private readonly ManualTime time = new();
    private Host host = null!;
    private FullScreen screen = null!;
    private int round;

    [GlobalSetup]
    public void Build()
    {
        host = new Host(time);
        screen = new FullScreen();
        // Keeps the cost of the very first frame out of the measurements.
        Still();
    }

    [GlobalCleanup]
    public void End()
    {
        host.Dispose();
        screen.Dispose();
    }

    [Benchmark]
    public void Still() => Frame();

    [Benchmark]
    public void TenTextsChange()
    {
        screen.ChangeTenTexts();
        Frame();
    }

    [Benchmark]
    public void WholeScreenMoves()
    {
        // Moves in every call: x runs from 563.5 to 611.5, then returns to 562.5.
        screen.Canvas.Transform.LocalPosition = new(562.5f + ++round % 50, 1218, 0);
        Frame();
    }

    private void Frame()
    {
        time.Advance(1 / 60.0);
        host.Frame();
        screen.Paint(host);
    }
}
