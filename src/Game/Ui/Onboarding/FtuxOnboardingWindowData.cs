using MorvaneWorld.Core;

namespace MorvaneWorld.Ui;

public enum FtuxType
{
    None = 0,
    Starting = 1,
    Alchemy = 2,
    MorvanePath = 3,
}

/// <summary>A few pages that explain a part of the game at the first visit.</summary>
public sealed record FtuxOnboardingWindowData(
    FtuxType FtuxType, Action? OnIntentionallyClosed = null, bool ShouldPlayWelcomeSound = false) : IWindowContent
{
    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => WindowsPriorities.FtuxOnboarding;
}
