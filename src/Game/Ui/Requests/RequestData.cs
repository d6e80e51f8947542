namespace MorvaneWorld.Ui;

/// <summary>Somebody wants something of a thing that several share. Kinds of requests add what they want.</summary>
/// <param name="requester">Who he is: a second request of the same one takes the place of his first.</param>
public class RequestData(object requester)
{
    public object Requester { get; } = requester;
}
