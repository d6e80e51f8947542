namespace MorvaneWorld.Graphs;

public enum MainEventOrigin
{
    NotSpecified = 0,
    MapFight = 1,
    NestFight = 2,
    Quest = 3,
    Presentation = 4,
    Practice = 5,
    Herb = 6,
    Falcon = 7,
}

public enum MainEventEndReason
{
    NotSpecified = 0,
    GraphEnd = 1,
    Interuppted = 2,
}

/// <summary>Describes the current encounter, so that its analytics events can be grouped.</summary>
/// <param name="additionalMetaData">The graph's name for quests, otherwise empty.</param>
public sealed class GraphMainEventTracker(MainEventOrigin origin, string additionalMetaData = "")
{
    public Guid Guid { get; } = Guid.NewGuid();

    public MainEventOrigin MainEventOrigin => origin;

    public MainEventEndReason MainEventEndReason { get; private set; }

    public string AdditionalMetaData => additionalMetaData;

    public bool IsInProgress => MainEventEndReason == MainEventEndReason.NotSpecified;

    /// <summary>Only the first reason is stored.</summary>
    public void SetEnd(MainEventEndReason reason)
    {
        if (IsInProgress)
            MainEventEndReason = reason;
    }
}
