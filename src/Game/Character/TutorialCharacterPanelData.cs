namespace MorvaneWorld.Character;

/// <summary>Opens character creation for a new player.</summary>
public sealed record TutorialCharacterPanelData(Action? OnClose = null) : IWindowContent
{
    /// <summary>Covers the screen before the window closes, and then calls back. Not if the window is closed early.</summary>
    public Action<Action>? FadeOut { get; init; }

    public bool ShowableDuringEnviro => true;

    public int Priority => 300;
}
