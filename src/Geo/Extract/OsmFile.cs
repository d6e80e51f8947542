using System.IO.Compression;
using OsmSharp;
using OsmSharp.Streams;
using OsmSharp.Tags;

namespace MorvaneWorld.Geo;

/// <summary>A line or outline with its tags. Points that are missing in the file are left out.</summary>
internal sealed record OsmWay(long Id, S2LatLng[] Points, TagsCollectionBase Tags);

/// <summary>An area composed of several ways: outer ones for its outline, inner ones for its holes.</summary>
internal sealed record OsmMultipolygon(long Id, List<OsmWay> Outer, List<OsmWay> Inner, TagsCollectionBase Tags);

/// <summary>
/// The contents of an OpenStreetMap extract (.osm, .osm.gz, .osm.pbf). An incomplete or invalid file is read as far as possible;
/// <see cref="Damage"/> then contains the error.
/// </summary>
internal sealed class OsmFile
{
    // Number of consecutive errors after which reading stops.
    private const int MaxReadFailures = 100;

    private readonly Dictionary<long, S2LatLng> places = [];
    private readonly Dictionary<long, (long[] Nodes, TagsCollectionBase Tags)> rawWays = [];
    private readonly List<Relation> relations = [];

    public List<OsmWay> Ways { get; } = [];

    public List<OsmMultipolygon> Multipolygons { get; } = [];

    /// <summary>Single trees.</summary>
    public List<S2LatLng> Trees { get; } = [];

    public string? Damage { get; private set; }

    public static OsmFile Read(string path)
    {
        using var file = File.OpenRead(path);
        return Read(file, path);
    }

    public static OsmFile Read(Stream stream, string name)
    {
        var result = new OsmFile();
        try
        {
            using var plain =
                name.EndsWith(".gz", StringComparison.OrdinalIgnoreCase) ? new GZipStream(stream, CompressionMode.Decompress) : stream;
            OsmStreamSource source = name.EndsWith(".pbf", StringComparison.OrdinalIgnoreCase)
                ? new PBFOsmStreamSource(plain)
                : new XmlOsmStreamSource(new TagLengthLimit(plain));
            result.ReadAll(source);
        }
        catch (Exception error)
        {
            result.Damage ??= error.Message;
        }

        result.Resolve();
        return result;
    }

    private void ReadAll(OsmStreamSource source)
    {
        for (var failures = 0; failures < MaxReadFailures;)
        {
            try
            {
                if (!source.MoveNext())
                    return;
                Take(source.Current());
                failures = 0;
            }
            catch (Exception error) when (IsOneElementOnly(error))
            {
                Damage ??= error.Message;
                failures++;
            }
        }
    }

    /// <summary>An invalid number affects only its element. After any other error the reader cannot continue.</summary>
    private static bool IsOneElementOnly(Exception error) => error.GetBaseException() is FormatException or OverflowException;

    private void Take(OsmGeo element)
    {
        if (element.Id is not { } id)
            return;
        switch (element)
        {
            case Node { Latitude: { } lat, Longitude: { } lng } when S2LatLng.FromDegrees(lat, lng) is { IsValid: true } place:
                places[id] = place;
                if (element.Tags?.Contains("natural", "tree") == true)
                    Trees.Add(place);
                break;
            case Way { Nodes: { Length: > 1 } nodes }:
                rawWays[id] = (nodes, element.Tags ?? new TagsCollection());
                break;
            case Relation { Members: not null, Tags: { } tags } relation when tags.Contains("type", "multipolygon"):
                relations.Add(relation);
                break;
        }
    }

    private void Resolve()
    {
        var ways = new Dictionary<long, OsmWay>(rawWays.Count);
        foreach (var (id, (nodes, tags)) in rawWays)
        {
            var points = new List<S2LatLng>(nodes.Length);
            foreach (var node in nodes)
                if (places.TryGetValue(node, out var place) && (points.Count == 0 || points[^1] != place))
                    points.Add(place);
            if (points.Count > 1)
                ways[id] = new(id, [.. points], tags);
        }

        foreach (var relation in relations)
        {
            var parts = relation.Members.Where(m => m.Type == OsmGeoType.Way && ways.ContainsKey(m.Id))
                .ToLookup(m => m.Role == "inner", m => ways[m.Id]);
            if (parts[false].Any())
                Multipolygons.Add(new(relation.Id!.Value, [.. parts[false]], [.. parts[true]], relation.Tags));
        }

        Ways.AddRange(ways.Values);
        places.Clear();
        rawWays.Clear();
        relations.Clear();
    }
}
