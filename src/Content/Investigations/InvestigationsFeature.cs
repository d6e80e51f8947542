using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>The investigation mechanic. Investigations register themselves as story scenes.</summary>
public sealed class InvestigationsFeature : Feature
{
    public static Installer Installer => new InvestigationsInstaller(new(CameraSmoothing: 0.2f, Jingle: AudioEventTag.QuestUpdated));

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];
}
