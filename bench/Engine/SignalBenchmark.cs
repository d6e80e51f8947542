using BenchmarkDotNet.Attributes;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Bench;

/// <summary>Fires a signal to ten subscribers. Target: at most four times the duration of ten direct calls, and no allocations.</summary>
[MemoryDiagnoser]
public class SignalBenchmark
{
    private readonly SignalBus signalBus = new();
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
            signalBus.Subscribe(handlers[i]);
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
        signalBus.Fire(new HealthChanged(3));
        return sum;
    }
}
