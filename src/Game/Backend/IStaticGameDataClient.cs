using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>Requests the static game data. The answer is delivered as a signal.</summary>
public interface IStaticGameDataClient
{
    void SendStaticGameDataRequest(StaticGameDataRequest request);
}
