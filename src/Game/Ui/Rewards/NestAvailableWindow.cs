using MorvaneWorld.Core;

namespace MorvaneWorld.Ui;

/// <summary>Tells that nests are open to the player from now on.</summary>
public sealed record NestAvailableData : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => true;

    public int Priority => WindowsPriorities.NestAvailable;
}

public sealed class NestAvailableWindow : AnimatedWindow<NestAvailableData>;
