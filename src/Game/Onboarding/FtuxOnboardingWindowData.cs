namespace MorvaneWorld.Onboarding;

public enum FtuxType
{
    None = 0,
    Starting = 1,
    Alchemy = 2,
    MorvanePath = 3,
}

/// <summary>Opens the explanation of a feature at the first visit.</summary>
public sealed record FtuxOnboardingWindowData(
    FtuxType FtuxType, Action? OnIntentionallyClosed = null, bool ShouldPlayWelcomeSound = false) : IWindowContent
{
    public int Priority => WindowsPriorities.FtuxOnboarding;
}
