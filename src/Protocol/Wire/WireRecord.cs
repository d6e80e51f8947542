namespace MorvaneWorld.Protocol;

/// <summary>
/// A serializable record. <see cref="Describe"/> lists its fields once, in order, for writing, reading and logging: see <see cref="Wire"/>.
/// </summary>
public abstract class WireRecord
{
    /// <summary>Passes each field to the wire and assigns the result: <c>Level = wire.Int(Level);</c></summary>
    public abstract void Describe(Wire wire);

    /// <summary>Name and fields of the record: "GetWeatherRequest(Latitude: 51.5, Longitude: 0.1)".</summary>
    public override string ToString() => Wire.Print(this);
}
