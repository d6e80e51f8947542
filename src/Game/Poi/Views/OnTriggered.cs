using MorvaneWorld.Core;

namespace MorvaneWorld.Poi;

/// <summary>Makes the collider beside it a target of <see cref="PoiPointer"/>.</summary>
public sealed class OnTriggered(IInputController input, Action onClicked) : Component
{
    public void Trigger()
    {
        if (IsActiveAndEnabled && !input.IsPointerOverUI())
            onClicked();
    }
}
