namespace MorvaneWorld.Ui;

/// <summary>For a window that only announces something: a click anywhere presses its main button.</summary>
public sealed class MainButtons : Component
{
    /// <summary>The main button of each page. Only one of them is visible.</summary>
    public required IReadOnlyList<Button> Buttons { get; init; }

    /// <summary>An invisible button that covers the window.</summary>
    public required Button Anywhere { get; init; }

    /// <summary>
    /// Ends an animation at once, which <see cref="MainKey"/> and a click beside the buttons do first. Returns false if there is none.
    /// </summary>
    public Func<bool>? FinishAnimation { get; set; }

    private Button? Visible => Buttons.FirstOrDefault(button => button.IsActiveAndEnabled);

    protected override void OnStarted()
    {
        foreach (var button in Buttons)
            button.Object.GetComponent<PressedByMainKey>()?.FinishAnimation = () => FinishAnimation?.Invoke() == true;
        Anywhere.OnClick(() =>
        {
            if (FinishAnimation?.Invoke() != true && Visible is { } button)
                Shortcut.Click(button);
        });
    }
}
