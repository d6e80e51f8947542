namespace MorvaneWorld.Rewards;

/// <summary>Announces that the player has unlocked nests.</summary>
public sealed record NestAvailableData : IWindowContent
{
    public bool IgnoreDiscard => true;

    public int Priority => WindowsPriorities.NestAvailable;
}

public sealed class NestAvailableWindow : AnimatedWindow<NestAvailableData>;
