using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

/// <summary>A newcomer chooses their face and name.</summary>
public sealed record TutorialCharacterPanelData(Action? OnClose = null) : IWindowContent
{
    public bool ShowableDuringEnviro => true;

    public int Priority => 300;
}
