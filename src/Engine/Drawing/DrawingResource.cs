namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// A resource that the renderer mirrors on the graphics card. It is uploaded when first drawn, again when <see cref="Version"/> has
/// changed, and released with this object.
/// </summary>
public abstract class DrawingResource
{
    public string Name { get; set; } = "";

    /// <summary>Incremented when the data changes, so that the renderer uploads it again.</summary>
    public int Version { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The renderer's copy on the graphics card. Only the renderer uses it.</summary>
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
