namespace MorvaneWorld.Poi;

/// <summary>Makes the collider of its object clickable for <see cref="PoiPointer"/>.</summary>
public sealed class OnTriggered(IInputController input, Action onClicked) : Component
{
    /// <summary>Whether clicks on other targets in the same place go to this one.</summary>
    public bool IsPreferred { get; init; }

    /// <summary>Whether a click acts at once. Otherwise the player runs there first.</summary>
    public Func<bool> IsInRange { get; init; } = static () => true;

    /// <summary>Called when the pointer enters (true) or leaves.</summary>
    public Action<bool>? PointedChanged { get; init; }

    public void Trigger()
    {
        if (IsActiveAndEnabled && !input.IsPointerOverUI())
            onClicked();
    }
}
