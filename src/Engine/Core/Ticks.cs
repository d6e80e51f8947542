namespace MorvaneWorld.Engine;

/// <summary>Called once, when the scope is complete.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Called every frame, before the components.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>Called every 0.02 s of real time, regardless of the time scale and also while the game is suspended.</summary>
public interface IFixedTickable
{
    void FixedTick();
}

/// <summary>Runs all tickable objects that are not components, in the order of binding.</summary>
public sealed class TickLoop
{
    private readonly LiveList<ITickable> frame = new();
    private readonly LiveList<IFixedTickable> steps = new();

    public void Add(ITickable tickable) => frame.Add(tickable);

    public void Add(IFixedTickable tickable) => steps.Add(tickable);

    public void Remove(ITickable tickable) => frame.Remove(tickable);

    public void Remove(IFixedTickable tickable) => steps.Remove(tickable);

    internal void RunFrame()
    {
        foreach (var tickable in frame)
        {
            try
            {
                tickable.Tick();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"tick of {tickable.GetType().Name}");
            }
        }
    }

    internal void RunFixed()
    {
        foreach (var tickable in steps)
        {
            try
            {
                tickable.FixedTick();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"fixed tick of {tickable.GetType().Name}");
            }
        }
    }

    internal void Clear()
    {
        frame.Clear();
        steps.Clear();
    }
}
