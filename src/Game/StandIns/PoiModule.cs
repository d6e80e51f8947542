using MorvaneWorld.Data;

namespace MorvaneWorld.Poi;

/// <summary>Something that stands on the map.</summary>
public interface IPoiInstance
{
    /// <summary>Which monster, which herb: its number in the catalogue.</summary>
    int Type { get; }
}

/// <summary>A map without anything on it.</summary>
public class PoiModule
{
    public IReadOnlyDictionary<long, IPoiInstance> Instances { get; } = new Dictionary<long, IPoiInstance>();

    public void UseTutorialSummoningScroll()
    {
    }

    public void UseSummoningScroll(SummoningScroll scroll)
    {
    }
}
