namespace MorvaneWorld.Ui;

/// <summary>Has a height of its own and tells when that changes, so that what holds it can follow.</summary>
public interface IAutoHeightLayoutElement
{
    float Height { get; }

    event Action? Updated;

    event Action<IAutoHeightLayoutElement>? Destroyed;
}

/// <summary>Its owner knows how high it is.</summary>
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
        (Updated, Destroyed) = (null, null);
    }
}
