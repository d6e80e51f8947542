namespace MorvaneWorld.Ui;

/// <summary>Somebody wants something of a thing that several share. Kinds of requests add what they want.</summary>
/// <param name="requester">A second request by the same requester replaces the first.</param>
public class RequestData(object requester)
{
    public object Requester { get; } = requester;
}
