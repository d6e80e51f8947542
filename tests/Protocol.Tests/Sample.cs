/*
 * Walks a record by reflection and gives each settable property a value taken from a running
 * counter, so that swapped or lost fields show up when two records are compared. Fill starts a new
 * counter and calls FillFields, which asks Value for each property; Value calls Collect for
 * collections and FillFields again for nested records. Two responses are adjusted afterwards,
 * since their contents must agree with each other to survive a round trip.
 */
using System.Reflection;
using System.Text.Json;

namespace MorvaneWorld.Tests.Protocol;

/// <summary>Fills any record with values that differ from each other and from the defaults, and compares two records field by field.</summary>
internal sealed class Sample
{
    /// <summary>
    /// Goes up with each requested value, nested ones included, and starts at 0 for each Fill, so
    /// the same type is filled the same way each time.
    /// </summary>
    private int last;

    public static T Fill<T>(T record) where T : notnull
    {
        new Sample().FillFields(record);
        if (record is GetLocationsByCellResponse cells)
            PutAtKnownPlace(cells);
        // The counter gave the dictionary keys unrelated to the stations in it. Reading builds the
        // keys from the slot numbers, so they are made to match here.
        if (record is GetBrewersResponse stations)
            stations.Brewers = stations.Brewers.Values.ToDictionary(brewer => brewer.SlotId);
        return record;
    }

    /// <summary>All public fields and properties of a record, as text.</summary>
    public static string Fields(object record) =>
        JsonSerializer.Serialize(record, record.GetType(), new JsonSerializerOptions { IncludeFields = true, WriteIndented = true });

    /// <summary>Moves all placements to a known location, because others are removed when the response is read.</summary>
    private static void PutAtKnownPlace(GetLocationsByCellResponse answer)
    {
        // Needs at least one location with one entry; Collect puts three into each collection.
        var known = answer.LocationMap.Values.First()[0].PlaceId;
        foreach (var placement in answer.MonsterPlacements)
            placement.PlaceId = known;
        foreach (var placement in answer.HerbPlacements)
            placement.PlaceId = known;
        foreach (var placement in answer.QuestNodeInstancePlacements)
            placement.PlaceId = known;
        foreach (var placement in answer.NestPlacements)
            placement.PlaceId = known;
    }

    private void FillFields(object record)
    {
        // Each level lists only its own properties. Going through the declaring type also exposes
        // a private setter of a base class, which is hidden when seen from the derived type.
        for (var type = record.GetType(); type != typeof(object); type = type.BaseType!)
        {
            foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            {
                if (property.SetMethod is { } set)
                    set.Invoke(record, [Value(property.PropertyType)]);
            }
        }
    }

    private object Value(Type type)
    {
        // Raised before use, so no number is 0, the default. If the first property is an int it
        // gets 1, and a string after it gets "text 2".
        last++;
        if (type == typeof(bool))
            return true;
        if (type == typeof(string))
            return $"text {last}";
        if (type == typeof(byte[]))
            return new[] { (byte)last, (byte)255 };
        // Picks by position, not by numeric value: with three members and last = 5, the index is 5
        // % 3 = 2.
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(last % Enum.GetValues(type).Length)!;
        // ChangeType throws when the number doesn't fit, for example 256 for a byte.
        if (type.IsPrimitive)
            return Convert.ChangeType(last, type);
        if (type.IsGenericType)
        {
            var definition = type.GetGenericTypeDefinition();
            var elements = type.GetGenericArguments();
            if (definition == typeof(IReadOnlyList<>))
                return Collect(typeof(List<>), elements);
            if (definition == typeof(IReadOnlySet<>))
                return Collect(typeof(HashSet<>), elements);
            if (definition == typeof(IReadOnlyDictionary<,>))
                return Collect(typeof(Dictionary<,>), elements);
        }

        var record = Activator.CreateInstance(type)!;
        FillFields(record);
        return record;
    }

    private object Collect(Type definition, Type[] elements)
    {
        var collection = Activator.CreateInstance(definition.MakeGenericType(elements))!;
        // Looked up by the exact element types, which fits a list, a set and the two arguments of
        // a dictionary. A dictionary throws on a repeated key, so its key type must yield three
        // different values.
        var add = collection.GetType().GetMethod("Add", elements)!;
        for (var i = 0; i < 3; i++)
            add.Invoke(collection, [.. elements.Select(Value)]);
        return collection;
    }
}
