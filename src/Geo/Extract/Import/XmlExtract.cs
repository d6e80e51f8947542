using System.Runtime.ExceptionServices;
using System.Xml;
using OsmSharp;
using OsmSharp.Streams;

namespace MorvaneWorld.Geo;

/// <summary>Reads an .osm file. An element with an invalid number, or with a tag that occurs twice, is left out.</summary>
internal static class XmlExtract
{
    private const int ElementsPerBlock = 10_000;

    // Number of consecutive errors after which reading stops.
    private const int MaxReadFailures = 100;

    /// <summary>The elements in groups. Each is only valid until the next one is requested.</summary>
    /// <param name="onDamage">Called for errors that affect a single element.</param>
    public static IEnumerable<ElementBlock> Read(Stream xml, TagTable tags, Action<Exception> onDamage)
    {
        var source = new XmlOsmStreamSource(new TagLengthLimit(xml));
        var block = new ElementBlock();
        Exception? end = null;
        for (var isOpen = true; isOpen;)
        {
            block.Clear();
            try
            {
                isOpen = Fill(block, source, tags, onDamage);
            }
            catch (Exception error) when (IsDamage(error))
            {
                end = new InvalidDataException(error.Message, error);
                isOpen = false;
            }
            catch (InvalidOperationException error)
            {
                // The parser also wraps errors of the disk.
                ExceptionDispatchInfo.Throw(error.GetBaseException());
            }

            block.Pack();
            yield return block;
        }

        if (end is not null)
            throw end;
    }

    /// <summary>What the parser reports for a file that is cut off, or no XML at all.</summary>
    private static bool IsDamage(Exception error) => error.GetBaseException() switch
    {
        XmlException or FormatException or OverflowException or InvalidDataException or EndOfStreamException => true,
        // An attribute is missing, or a tag occurs twice.
        InvalidOperationException or ArgumentException => error is InvalidOperationException { InnerException: not null },
        _ => false,
    };

    /// <summary>Whether only this element cannot be read. The parser then continues with the next one.</summary>
    private static bool IsDamagedElement(Exception error) =>
        error.GetBaseException() is FormatException or OverflowException || error is InvalidOperationException { InnerException: ArgumentException };

    /// <summary>False at the end of the file.</summary>
    private static bool Fill(ElementBlock block, XmlOsmStreamSource source, TagTable tags, Action<Exception> onDamage)
    {
        var failures = 0;
        for (var count = 0; count < ElementsPerBlock; count++)
        {
            try
            {
                if (!source.MoveNext())
                    return false;
                Add(source.Current() ?? throw new FormatException("An element has another form than its name says."), block, tags);
                failures = 0;
            }
            catch (Exception error) when (IsDamagedElement(error) && ++failures < MaxReadFailures)
            {
                onDamage(error);
            }
        }

        return true;
    }

    private static void Add(OsmGeo element, ElementBlock block, TagTable table)
    {
        if (element.Id is not { } id)
            return;
        var tags = new List<ImportedTag>();
        if (element.Tags is not null)
            tags.AddRange(element.Tags.Select(tag => table.Add(tag.Key ?? "", tag.Value ?? "")).OfType<ImportedTag>());
        switch (element)
        {
            case Node { Latitude: { } lat, Longitude: { } lng } when FixedPlace.FromDegrees(lat, lng) is { } place:
                block.AddNode(id, place, tags);
                break;
            case Way { Nodes: { } nodes }:
                block.AddWay(id, [.. nodes], places: [], tags);
                break;
            case Relation { Members: { } members } when element.Tags?.Contains("type", "multipolygon") == true:
                var ways = members.Where(member => member.Type == OsmGeoType.Way).ToLookup(member => member.Role == "inner", member => member.Id);
                block.AddMultipolygon(id, [.. ways[false]], [.. ways[true]], tags);
                break;
        }
    }
}
