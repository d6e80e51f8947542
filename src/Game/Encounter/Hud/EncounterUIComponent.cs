namespace MorvaneWorld.Encounter;

/// <summary>An element of the fight HUD. Each phase of the fight shows a set of elements.</summary>
public interface IEncounterUIComponent
{
    void Show();

    void Hide();

    void Cleanup();
}

public abstract class EncounterUIComponent : Component, IEncounterUIComponent
{
    /// <summary>Disabled while the element is hidden. Its content is still updated.</summary>
    public UiCanvas? Canvas { get; init; }

    /// <summary>Deactivated while the element is hidden.</summary>
    public SceneObject? Content { get; init; }

    public virtual void Show() => Toggle(true);

    public virtual void Hide() => Toggle(false);

    public abstract void Cleanup();

    private void Toggle(bool isShown)
    {
        if (Canvas is { } canvas)
            canvas.Enabled = isShown;
        if (Content is { } content)
            content.ActiveSelf = isShown;
    }
}
