namespace MorvaneWorld.Combat;

/// <summary>One of the charge indicators around the sign button. They light up one by one during the cooldown.</summary>
public sealed class SignCharge : Component, ICircularLayoutObject
{
    public required Image Icon { get; init; }

    public required Sprite Loaded { get; init; }

    public required Sprite Unloaded { get; init; }

    public bool Order() => Icon.Enabled;

    public Transform GetTransform() => Transform;

    public bool IsCharged() => Icon.Sprite == Loaded;

    public void Show(bool charged)
    {
        Icon.Enabled = true;
        SetState(charged);
    }

    public void SetState(bool charged)
    {
        if (charged != IsCharged())
            Icon.Sprite = charged ? Loaded : Unloaded;
    }

    public void Hide() => Icon.Enabled = false;
}
