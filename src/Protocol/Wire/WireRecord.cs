namespace MorvaneWorld.Protocol;

/// <summary>
/// Something that crosses the wire. <see cref="Describe"/> names its fields once, in their order, and this one
/// description writes it, reads it and puts it into words for the log: see <see cref="Wire"/>.
/// </summary>
public abstract class WireRecord
{
    /// <summary>Hands every field to the wire and takes back what the wire answers: <c>Level = wire.Int(Level);</c></summary>
    public abstract void Describe(Wire wire);

    /// <summary>The record's name and fields: "GetWeatherRequest(Latitude: 51.5, Longitude: 0.1)".</summary>
    public override string ToString() => Wire.Print(this);
}
