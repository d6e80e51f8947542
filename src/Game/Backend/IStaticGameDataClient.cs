namespace MorvaneWorld.Backend;

/// <summary>Requests the static game data. The response is delivered as a signal.</summary>
public interface IStaticGameDataClient
{
    void SendStaticGameDataRequest(StaticGameDataRequest request);

    /// <summary>Returns where this game reaches an address that the server has named.</summary>
    string ToReachable(string address);
}
