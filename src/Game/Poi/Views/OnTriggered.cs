using MorvaneWorld.Core;

namespace MorvaneWorld.Poi;

/// <summary>Makes the collider of its object clickable for <see cref="PoiPointer"/>.</summary>
public sealed class OnTriggered(IInputController input, Action onClicked) : Component
{
    public void Trigger()
    {
        if (IsActiveAndEnabled && !input.IsPointerOverUI())
            onClicked();
    }
}
