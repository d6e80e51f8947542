namespace MorvaneWorld.Poi;

/// <summary>A map without anything on it.</summary>
public class PoiModule
{
    public void UseTutorialSummoningScroll()
    {
    }
}
