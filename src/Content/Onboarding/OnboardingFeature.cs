using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Content.Onboarding;

/// <summary>The help pages and the request for a rating.</summary>
public sealed class OnboardingFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<FtuxOnboardingWindowData>(OnboardingTemplate.Build)];

    public override IEnumerable<Installer> Game(GameSetup setup) =>
        [new RateGameInstaller(new RateGameSettings(StartUpCountTriggerValue: 100))];
}
