namespace MorvaneWorld.Ui;

/// <summary>An element that reports changes of its height to its parent layout.</summary>
public interface IAutoHeightLayoutElement
{
    float Height { get; }

    event Action? Updated;

    event Action<IAutoHeightLayoutElement>? Destroyed;
}

/// <summary>An element whose height is set by its owner.</summary>
public class AutoHeightLayoutElement : Component, IAutoHeightLayoutElement
{
    public event Action? Updated;

    public event Action<IAutoHeightLayoutElement>? Destroyed;

    public virtual float Height
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Updated?.Invoke();
        }
    }

    protected override void OnDestroyed()
    {
        Destroyed?.Invoke(this);
        Updated = null;
        Destroyed = null;
    }
}
