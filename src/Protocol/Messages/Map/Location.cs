namespace MorvaneWorld.Protocol;

/// <summary>A place on the map where objects can be.</summary>
public sealed class Location : WireRecord
{
    /// <summary>The level of the S2 cells by which places are requested.</summary>
    public const int CELL_LEVEL = 14;

    public string PlaceId { get; set; } = "";

    /// <summary>In degrees.</summary>
    public float Latitude { get; set; }

    /// <summary>In degrees.</summary>
    public float Longitude { get; set; }

    public IReadOnlyList<int> Biomes { get; set; } = [];

    public override void Describe(Wire wire)
    {
        PlaceId = wire.Ascii(PlaceId);
        Latitude = wire.Float(Latitude);
        Longitude = wire.Float(Longitude);
        Biomes = wire.List(Biomes);
    }
}
