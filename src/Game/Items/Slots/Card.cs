/*
 * Separates a card's lock and visibility from what opening it does. Subclasses register their
 * callbacks through OnActivate and OnDeactivate, and Activate runs the first one only if
 * CanBeActivated allows it.
 */
namespace MorvaneWorld.Items;

public interface ICard
{
    bool CanBeActivated();

    void Activate();

    void Deactivate();

    void Lock();

    void Unlock();

    void Show();

    void Hide();
}

/// <summary>A card that shows some data and can be opened, unless it is locked.</summary>
public abstract class Card<T> : Component, ICard
{
    /// <summary>
    /// False at first, so a card stays locked until Unlock is called, unless a subclass overrides
    /// the check.
    /// </summary>
    private bool canBeActivated;
    private Action? onActivate;
    private Action? onDeactivate;

    public virtual bool CanBeActivated() => canBeActivated;

    public virtual void Activate()
    {
        if (CanBeActivated())
            onActivate?.Invoke();
    }

    /// <summary>Works also while the card is locked.</summary>
    public void Deactivate() => onDeactivate?.Invoke();

    public virtual void Lock() => canBeActivated = false;

    public virtual void Unlock() => canBeActivated = true;

    public virtual void Show() => Object.ActiveSelf = true;

    public virtual void Hide() => Object.ActiveSelf = false;

    public abstract void Refresh(T data);

    /// <summary>
    /// The stored callback takes no argument, so a subclass has to supply the data for onActivate
    /// itself.
    /// </summary>
    public abstract void Assign(Action<T> onActivate, Action onDeactivate);

    protected void OnActivate(Action? action) => onActivate = action;

    protected void OnDeactivate(Action? action) => onDeactivate = action;
}
