/*
 * Holds the item and index that ExtendedScrollRect assigns when it binds a slot. SetData stores
 * both before it calls Write, so an override can already read them.
 */
namespace MorvaneWorld.Core;

/// <summary>Shows an item as text, unless a subclass overrides that.</summary>
public class DefaultExtendedScrollRectElement<T> : Component, IExtendedScrollRectElement<T>
{
    public T? Data { get; private set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public int DataIndex { get; private set; }

    public bool IsEnabled => Object.ActiveSelf;

    public virtual void SetData(T? data, int dataIndex)
    {
        Data = data;
        DataIndex = dataIndex;
        // A slot past the end of the list receives default(T). If that is null, the old text
        // stays, unseen because the list has disabled the slot.
        if (data is not null)
            Write(data);
    }

    public void Enable(bool enabled) => Object.ActiveSelf = enabled;

    protected virtual void Write(T data)
    {
        if (Object.GetComponentInChildren<Label>(includeInactive: true) is { } label)
            label.Text = data!.ToString() ?? "";
    }
}
