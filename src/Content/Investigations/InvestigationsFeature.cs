using MorvaneWorld.Investigations;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Investigations;

/// <summary>The mechanic of investigations. Each scene registers itself as a story scene.</summary>
public sealed class InvestigationsFeature : Feature
{
    public static Installer Installer => new InvestigationsInstaller(new(CameraSmoothing: 0.2f, Jingle: AudioEventTag.QuestUpdated));

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];
}
