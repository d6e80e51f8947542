namespace MorvaneWorld.Graphs;

/// <summary>Runs no stories yet: each ends as soon as it starts.</summary>
public class BehaviourGraphModule
{
    /// <summary>A story has ended: the name of its exit, and its own.</summary>
    public event Action<string, string>? GraphEnded;

    public bool IsBusy => false;

    /// <summary>What the player is in the middle of, for statistics.</summary>
    public GraphMainEventTracker? MainEventTracker => null;

    public void StartQuestGraph(
        string graphPath, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null)
    {
        Log.Info($"There are no stories yet, so \"{graphPath}\" ends at once.");
        GraphEnded?.Invoke("", graphPath);
    }
}
