/*
 * Streams the nodes, ways and multipolygons of an XML extract into one block that is reused for
 * each group. Read moves through the file and hands each element to Add, which consumes its
 * children and stores it only after all its numbers have been parsed. An error in the XML itself
 * ends the reading, after a last block with the elements before it.
 */
using System.Xml;

namespace MorvaneWorld.Geo;

/// <summary>Reads an .osm file. An element with an invalid number is left out.</summary>
internal static class XmlExtract
{
    /// <summary>
    /// Limits the passes of the inner loop, not the stored elements. Skipped elements count too, so
    /// a block can hold fewer or none.
    /// </summary>
    private const int ElementsPerBlock = 10_000;

    /// <summary>The elements in groups. Each is only valid until the next one is requested.</summary>
    /// <param name="onDamage">Called for each error. What was read before it is returned.</param>
    public static IEnumerable<ElementBlock> Read(Stream file, TagTable tags, Action<Exception> onDamage)
    {
        using var xml = XmlReader.Create(new LimitedTextReader(file), new() { IgnoreWhitespace = true });
        var block = new ElementBlock();
        for (var isOpen = true; isOpen;)
        {
            block.Clear();
            for (var count = 0; isOpen && count < ElementsPerBlock; count++)
            {
                try
                {
                    isOpen = xml.Read();
                    if (xml.NodeType == XmlNodeType.Element)
                        Add(xml, block, tags);
                }
                catch (Exception error)
                    when (error is FormatException or OverflowException or XmlException or InvalidDataException or EndOfStreamException)
                {
                    onDamage(error);
                    // An invalid number affects only its element.
                    isOpen = error is FormatException or OverflowException;
                }
            }

            block.Pack();
            yield return block;
        }
    }

    private static void Add(XmlReader xml, ElementBlock block, TagTable table)
    {
        var kind = xml.Name;
        // The names also skip the children that remain when an invalid number has interrupted
        // their element.
        if (kind is not ("node" or "way" or "relation") || xml["id"] is not { } idText)
            return;
        var id = XmlConvert.ToInt64(idText);
        var place = xml["lat"] is { } lat && xml["lon"] is { } lng
            ? FixedPlace.FromDegrees(XmlConvert.ToDouble(lat), XmlConvert.ToDouble(lng))
            : null;
        var tags = new List<ImportedTag>();
        var nodes = new List<long>();
        var outer = new List<long>();
        var inner = new List<long>();
        var isMultipolygon = false;
        var depth = xml.Depth;
        // Children are deeper than their element. The loop stops at the end tag, which has the
        // depth of the start tag, so the next read of the caller misses no sibling.
        for (var isOpen = !xml.IsEmptyElement; isOpen && xml.Read() && xml.Depth > depth;)
        {
            switch (xml.Name)
            {
                case "tag" when xml["k"] is { } key && xml["v"] is { } value:
                    if (table.Add(key, value) is { } tag)
                        tags.Add(tag);
                    // Compares the texts themselves, because "type" is no kept key and the table
                    // returns null for it.
                    isMultipolygon |= (key, value) is ("type", "multipolygon");
                    break;
                case "nd" when xml["ref"] is { } node:
                    nodes.Add(XmlConvert.ToInt64(node));
                    break;
                // As in the other format, a way with any role but "inner" counts as outer, even
                // without a role.
                case "member" when xml["type"] == "way" && xml["ref"] is { } way:
                    (xml["role"] == "inner" ? inner : outer).Add(XmlConvert.ToInt64(way));
                    break;
            }
        }

        if (kind == "way")
            block.AddWay(id, nodes, places: [], tags);
        else if (kind == "node" && place is { } at)
            block.AddNode(id, at, tags);
        else if (isMultipolygon)
            block.AddMultipolygon(id, outer, inner, tags);
    }
}
