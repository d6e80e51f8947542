/*
 * Moves one frame between elements by making it a sibling of the selected object at the same
 * position. Clear hides it and forgets the selection.
 */
namespace MorvaneWorld.Items;

public interface ISelector<in T>
{
    void SetToObject(T? obj);

    void Clear();
}

/// <summary>A frame that moves to the selected element.</summary>
public class BaseSelector : Component, ISelector<SceneObject>
{
    public SceneObject? SelectedObject { get; private set; }

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    private void Construct() => Object.ActiveSelf = false;

    /// <summary>Null keeps the current position.</summary>
    public void SetToObject(SceneObject? obj)
    {
        if (obj is null)
            return;
        SelectedObject = obj;
        // Must come before the position is set, because changing the parent without keeping the
        // world pose can move the frame.
        Transform.SetParent(obj.Transform.Parent, keepWorldPose: false);
        Transform.Position = obj.Transform.Position;
        Object.ActiveSelf = true;
    }

    public void Clear()
    {
        Object.ActiveSelf = false;
        SelectedObject = null;
    }
}
