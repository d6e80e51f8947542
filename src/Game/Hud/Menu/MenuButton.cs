namespace MorvaneWorld.Hud;

/// <summary>Opens a panel. Disabled while any owner holds its lock.</summary>
public sealed class MenuButton : Component
{
    private readonly RequestStorage<RequestData> blockers;

    public MenuButton() => blockers = new RequestStorage<RequestData>(_ => Unlock(false), _ => Unlock(true));

    public required GUIPanelIdentifier PanelIdentifier { get; init; }

    /// <summary>Opens the panel from the map and from other panels, and closes it again.</summary>
    public required Key Key { get; init; }

    public required UpDownButton Button { get; init; }

    /// <summary>Shown if the panel contains something new.</summary>
    public CanvasGroup? Badge { get; init; }

    public void AddBlocker(object requester) => blockers.Add(new RequestData(requester));

    public void RemoveBlocker(object requester) => blockers.Remove(requester);

    private void Unlock(bool isOpen)
    {
        Button.Interactable = isOpen;
        Badge?.Alpha = isOpen ? 1f : 0f;
    }
}
