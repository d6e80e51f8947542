namespace MorvaneWorld.Character;

/// <summary>Opens character creation for a new player.</summary>
public sealed record TutorialCharacterPanelData(Action? OnClose = null) : IWindowContent
{
    public bool ShowableDuringEnviro => true;

    public int Priority => 300;
}
