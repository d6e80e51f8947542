/*
 * Fills a container by reflection, writes it once as JSON, and lets both readers parse those same
 * bytes. The general reader learns the table names from a document that the game's own writer
 * produces, so both follow one format.
 */
using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using BenchmarkDotNet.Attributes;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Bench;

/// <summary>Compares the game's reader with a general one, for a document of 104 tables with 20,000 rows.</summary>
[MemoryDiagnoser, ShortRunJob]
public class StaticDataBenchmark
{
    private byte[] json = [];
    private JsonSerializerOptions options = new();

    [GlobalSetup]
    public void MakeDocument()
    {
        var container = new Container();
        var number = 0;
        // Integer division gives 20,000 / 104 + 1 = 193 rows for each table, so 104 tables hold
        // 20,072 rows.
        foreach (var table in typeof(Container).GetFields())
            for (var count = 0; count < 20_000 / 104 + 1; count++)
            {
                var row = Activator.CreateInstance(table.FieldType.GetGenericArguments()[0])!;
                // The counter runs on across rows and tables, so no two filled fields share a
                // value. Fields of other types keep their defaults.
                foreach (var field in row.GetType().GetFields())
                    if (field.FieldType == typeof(string))
                        field.SetValue(row, "some_slug_" + ++number);
                    else if (field.FieldType == typeof(int))
                        field.SetValue(row, ++number);
                ((IList)table.GetValue(container)!).Add(row);
            }

        json = Write(container);
        // Populate makes the serializer add rows to the lists that a new container already has.
        // The naming policy covers the fields of the rows; NameTables then replaces the names of
        // the tables.
        options = new JsonSerializerOptions
        {
            IncludeFields = true,
            PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
            PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { NameTables } },
        };
        // Besides comparing one table, this runs both readers once before measuring, so the
        // serializer has already built and cached its type information in the options.
        if (General().Monsters.Count != Own().Monsters.Count)
            throw new InvalidOperationException("The readers disagree.");
    }

    [Benchmark(Baseline = true)]
    public Container General() => JsonSerializer.Deserialize<Container>(new MemoryStream(json), options)!;

    [Benchmark]
    public Container Own()
    {
        var container = new Container();
        StaticDataDocument.ReadInto(container, new MemoryStream(json));
        return container;
    }

    private static byte[] Write(Container container)
    {
        var json = new MemoryStream();
        StaticDataDocument.Write(container, json);
        return json.ToArray();
    }

    /// <summary>Tables are written in the order of their fields, so the keys can be read from an empty document.</summary>
    private static void NameTables(JsonTypeInfo type)
    {
        // The modifier is called for the row types too, and only the container has tables to
        // rename.
        if (type.Type != typeof(Container))
            return;
        using var empty = JsonDocument.Parse(Write(new Container()));
        foreach (var (table, key) in type.Properties.Zip(empty.RootElement.EnumerateObject()))
            table.Name = key.Name;
    }
}
