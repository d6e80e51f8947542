using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Rewards;

/// <summary>Tells that nests are open to the player from now on.</summary>
public sealed record NestAvailableData : IWindowContent
{
    public bool IgnoreDiscard => true;

    public int Priority => WindowsPriorities.NestAvailable;
}

public sealed class NestAvailableWindow : AnimatedWindow<NestAvailableData>;
