namespace MorvaneWorld.Ui;

/// <summary>For a window that only announces something: a click anywhere presses its main button.</summary>
public sealed class MainButtons : Component
{
    /// <summary>The main button of each page. Only one of them is visible.</summary>
    public required IReadOnlyList<Button> Buttons { get; init; }

    /// <summary>An invisible button that covers the window.</summary>
    public required Button Anywhere { get; init; }

    private Button? Visible => Buttons.FirstOrDefault(button => button.IsActiveAndEnabled);

    protected override void OnStarted() => Anywhere.OnClick(() => Visible?.PressByInput());
}
