namespace MorvaneWorld.Story;

/// <summary>No season has begun.</summary>
public class SeasonContractsModule
{
    /// <summary>Asks the server for the season's contracts again.</summary>
    public void RequestRefresh()
    {
    }
}

/// <summary>The weekly card has got a stamp, before the server said so.</summary>
public sealed record StampAddedLocallySignal;
