using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Bench.Engine;

/// <summary>A signal to ten subscribers may take four times as long as ten plain calls, and leave no garbage.</summary>
[MemoryDiagnoser]
public class SignalBenchmark
{
    private readonly SignalBus bus = new();
    private readonly Action<HealthChanged>[] handlers = new Action<HealthChanged>[10];
    private int sum;

    private readonly record struct HealthChanged(int Value);

    [GlobalSetup]
    public void Subscribe()
    {
        for (var i = 0; i < handlers.Length; i++)
        {
            var part = i;
            handlers[i] = signal => sum += signal.Value + part;
            bus.Subscribe(handlers[i]);
        }
    }

    [Benchmark(Baseline = true)]
    public int TenCalls()
    {
        foreach (var handler in handlers)
            handler(new HealthChanged(3));
        return sum;
    }

    [Benchmark]
    public int OneSignal()
    {
        bus.Fire(new HealthChanged(3));
        return sum;
    }
}
