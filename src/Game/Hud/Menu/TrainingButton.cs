/*
 * Starts one behaviour graph on a click and uses the button itself as the record that it is
 * running: the click disables it, and the end of the graph with the matching name enables it
 * again.
 */
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Hud;

/// <summary>Starts the practice fight, and stays disabled until that graph has ended.</summary>
public sealed class TrainingButton : Component
{
    [Inject] private IBehaviourGraphModule graphs = null!;
    [Inject] private SignalBus signalBus = null!;

    public required Button Button { get; init; }

    /// <summary>The address of the graph.</summary>
    public required string TutorialGraph { get; init; }

    public IReadOnlyList<AudioEventTag> CombatSfxes { get; init; } = [];

    protected override void OnDestroyed() => graphs.GraphEnded -= OnGraphEnded;

    private void Construct()
    {
        graphs.GraphEnded += OnGraphEnded;
        Button.OnClick(StartTraining);
    }

    private void StartTraining()
    {
        // Returns before the button is disabled, as this click starts no graph whose end would
        // enable it.
        if (graphs.IsBusy)
            return;
        Button.Interactable = false;
        foreach (var tag in CombatSfxes)
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, tag));
        signalBus.SafeFire(new CloseMenuSignal());
        graphs.StartGraph(TutorialGraph, null, new GraphMainEventTracker(MainEventOrigin.Practice));
    }

    private void OnGraphEnded(string exitName, string graphName)
    {
        // Graphs report their end by bare name, so "Folder/Fight.asset" would match "Fight". The
        // end of another graph changes nothing.
        if (graphName == Path.GetFileNameWithoutExtension(TutorialGraph))
            Button.Interactable = true;
    }
}
