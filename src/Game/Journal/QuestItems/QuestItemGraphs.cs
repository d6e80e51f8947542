using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>Starts the graphs of quest items and removes their claim marks. Exists independently of the windows, like the graphs.</summary>
public sealed class QuestItemGraphs : IDisposable
{
    private readonly IBehaviourGraphModule graphs;
    private readonly IStoryModule story;
    private readonly SignalBus signalBus;
    private readonly HashSet<(string GraphName, string NotificationId)> waitingMarks = [];

    public QuestItemGraphs(IBehaviourGraphModule graphs, IStoryModule story, SignalBus signalBus)
    {
        this.graphs = graphs;
        this.story = story;
        this.signalBus = signalBus;
        graphs.GraphEnded += OnGraphEnded;
    }

    /// <param name="questNodeId">Less than 1 for a graph without a quest point.</param>
    public void Start(string graphAddress, int questNodeId)
    {
        if (questNodeId < 1)
        {
            graphs.StartGraph(graphAddress, null, null);
            return;
        }

        var node = story.GetQuestNodeInstanceByQuestNodeId(questNodeId);
        graphs.StartQuestGraph(graphAddress, Vector3.Zero, node?.QuestNodeId ?? 0, node?.InstanceId ?? 0);
    }

    /// <param name="notificationId">The mark's path below the quest pages, then its key, with "/" between.</param>
    public void ClearMarkWhenEnded(string graphAddress, string notificationId)
    {
        if (notificationId.Contains('/'))
            waitingMarks.Add((Path.GetFileNameWithoutExtension(graphAddress).ToLowerInvariant(), notificationId));
    }

    public void Dispose() => graphs.GraphEnded -= OnGraphEnded;

    private void OnGraphEnded(string exitName, string graphName)
    {
        if (exitName.Length == 0)
            return;
        foreach (var mark in waitingMarks.Where(mark => mark.GraphName.Equals(graphName, StringComparison.OrdinalIgnoreCase)).ToList())
        {
            waitingMarks.Remove(mark);
            var segments = mark.NotificationId.Split('/');
            signalBus.SafeFire(
                new UnregisterClaimNotificationEvent<string>([.. Keys.Preset.JournalQuestNotifiContainerIds, .. segments[..^1]], segments[^1]));
        }
    }
}
