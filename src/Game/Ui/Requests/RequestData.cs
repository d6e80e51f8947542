namespace MorvaneWorld.Ui;

/// <summary>A request for a shared resource. Subclasses add the parameters of the request.</summary>
/// <param name="requester">Each requester can have only one request at a time.</param>
public class RequestData(object requester)
{
    public object Requester { get; } = requester;
}
