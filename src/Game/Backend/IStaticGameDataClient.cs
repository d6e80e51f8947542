using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>Asks the server for the static game data. The answer comes as a signal.</summary>
public interface IStaticGameDataClient
{
    void SendStaticGameDataRequest(StaticGameDataRequest request);
}
