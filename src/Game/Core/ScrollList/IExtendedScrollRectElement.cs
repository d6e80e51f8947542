namespace MorvaneWorld.Core;

/// <summary>A slot of a virtualised list. It is rebound to other items while the player scrolls.</summary>
public interface IExtendedScrollRectElement<T>
{
    T? Data { get; }

    RectTransform RectTransform { get; }

    /// <summary>Index of its item in the list. Beyond the end while the slot is inactive.</summary>
    int DataIndex { get; }

    bool IsEnabled { get; }

    void SetData(T? data, int dataIndex);

    void Enable(bool enabled);
}
