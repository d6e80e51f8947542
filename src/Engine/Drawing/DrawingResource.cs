namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// Something the renderer keeps a copy of on the graphics card. The copy is made when it is first drawn, made again
/// when <see cref="Version"/> has moved on, and goes with the resource.
/// </summary>
public abstract class DrawingResource
{
    public string Name { get; set; } = "";

    /// <summary>Counts the changes of what the graphics card holds.</summary>
    public int Version { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The renderer's own copy. Nobody else touches it.</summary>
    public IDisposable? Backing { get; set; }

    protected void Changed() => Version++;

    public virtual void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        Backing?.Dispose();
        Backing = null;
    }

    public override string ToString() => $"{GetType().Name} \"{Name}\"";
}
