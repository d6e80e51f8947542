/*
 * Reads the catalogue and the texts of a data folder, runs all checks on them and returns the
 * faults as lines of text. Run creates an instance, whose constructor does the whole work: the
 * readers fill data, texts and places, then each check reads these and adds to faults. Most checks
 * state their rules through the helpers Refer, Require, Need and Items, which end in Fault. Fault
 * puts the place of a row or text before the problem, so whatever is to be located must be
 * registered in places first.
 */
using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Tables;
using Container = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Content.Data;

/// <summary>
/// Validates the folder "data". Reports invalid references, missing texts and implausible values by file and row.
/// </summary>
internal sealed partial class DataCheck
{
    /// <summary>
    /// Maps a row or text to its file and position. Comparing by reference keeps two rows or texts
    /// with equal content apart. Fault falls back to ToString for objects that are not in here.
    /// </summary>
    private readonly Dictionary<object, string> places = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Language, then key, then text. The language is the name of the folder.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, string>> texts = [];
    private readonly List<string> faults = [];
    /// <summary>
    /// Rows of all catalogue files together, so that references between files can be checked.
    /// </summary>
    private readonly Container data = new();

    private DataCheck(string folder)
    {
        // Both readers must finish before the first check, or references and texts would seem to
        // be missing.
        ReadCatalogue(Path.Combine(folder, "catalogue"));
        foreach (var language in Directory.GetDirectories(Path.Combine(folder, "texts")))
            ReadTexts(language);
        CheckItems();
        CheckAlchemy();
        CheckEffects();
        CheckEquipment();
        CheckMonsters();
        CheckProgression();
        CheckContracts();
        CheckShop();
        CheckStory();
        CheckTemplates();
        CheckServerTables(new GameData(folder));
    }

    /// <summary>
    /// An empty list means that no check found a fault.
    /// </summary>
    public static IReadOnlyList<string> Run(string folder) => new DataCheck(folder).faults;

    private void ReadCatalogue(string folder)
    {
        // The fixed order gives the same report on every system and decides which of two files is
        // blamed for a repeated id: the later one.
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var file = Path.GetFileName(path);
            // Each file gets its own container, so that its rows can be registered under its name
            // before they join data.
            var part = new Container();
            using (var json = File.OpenRead(path))
                StaticDataDocument.ReadInto(part, json, fault => faults.Add($"{file}: {fault}"));
            CheckKeys(file, File.ReadAllText(path), part);
            // Reflection covers every public field of Container, so a new table needs no change
            // here, but each such field must hold an IList.
            foreach (var table in typeof(Container).GetFields())
            {
                var all = (IList)table.GetValue(data)!;
                var number = 0;
                foreach (var row in (IList)table.GetValue(part)!)
                {
                    number++;
                    // Null for row types without an Id field. These are named by their position,
                    // counted from 1, and are not checked for repeated numbers.
                    var id = row.GetType().GetField("Id")?.GetValue(row);
                    // Must come before the call of Fault below, which looks the place up.
                    places[row] = $"{file}: {table.Name} {id ?? "row " + number}";
                    if (id is int taken && all.Cast<object>().Any(other => taken.Equals(other.GetType().GetField("Id")!.GetValue(other))))
                        Fault(row, "repeats a number from another file");
                    all.Add(row);
                }
            }
        }
    }

    /// <summary>
    /// Reports the keys that are gone when the tables are written again. The game ignores unknown ones, so it would read a misspelled one as 0.
    /// </summary>
    private void CheckKeys(string file, string json, Container tables)
    {
        // Keys that the reader did not understand are not in its rows, so they are missing when
        // the rows are written again. Comparing this copy with the file reveals them.
        var written = new MemoryStream();
        StaticDataDocument.Write(tables, written);
        var known = JsonNode.Parse(written.ToArray())!;
        var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        // Rows are paired by position, which works only while both sides have equally many. A key
        // missing from the copy is reported unless its value is null, empty or 0: a misspelled key
        // with 5 is a fault, with 0 it is tolerated.
        foreach (var (table, rows) in JsonNode.Parse(json, documentOptions: options)!.AsObject())
        {
            if (known[table] is not JsonArray copies)
                faults.Add($"{file}: {table}: is an unknown table");
            // Another number of rows means that an invalid one was skipped and reported.
            else if (rows is JsonArray all && all.Count == copies.Count)
                foreach (var (index, (row, copy)) in all.Zip(copies).Index())
                    foreach (var (key, value) in row!.AsObject())
                        if (copy![key] is null && value?.ToString() is not (null or "" or "0"))
                            faults.Add($"{file}: {table} {row["id"] ?? "row " + (index + 1)}: has the unknown key \"{key}\"");
        }
    }

    private void ReadTexts(string folder)
    {
        // The new dictionary is stored in texts and filled through the local name.
        var ofLanguage = texts[Path.GetFileName(folder)] = [];
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
            foreach (var (key, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path))!)
            {
                // Registered before TryAdd, so that a text whose key is taken can be reported with
                // its own place. The text read first stays in use.
                places[text] = $"{Path.GetFileName(folder)}/{Path.GetFileName(path)}: {key}";
                if (!ofLanguage.TryAdd(key, text))
                    faults.Add($"{places[text]} has another text elsewhere");
            }
    }

    // ---- Helpers

    private void Fault(object row, string problem) => faults.Add($"{places.GetValueOrDefault(row, row.ToString()!)}: {problem}");

    /// <summary>Checks that every row refers to an id of the given set.</summary>
    private void Refer<TRow>(IEnumerable<TRow> rows, Func<TRow, int> reference, IEnumerable<int> known, string what)
        where TRow : notnull
    {
        // Built once, because known may be a lazy query that would otherwise run again for each
        // row.
        var numbers = known.ToHashSet();
        foreach (var row in rows)
            if (!numbers.Contains(reference(row)))
                Fault(row, $"refers to {what} {reference(row)}, which does not exist");
    }

    /// <summary>Checks that another table has a row for every row.</summary>
    private void Require<TRow>(IEnumerable<TRow> rows, Func<TRow, int> id, IEnumerable<int> owners, string table)
        where TRow : notnull
    {
        // Works opposite to Refer: here the rows are the ones that must be mentioned, and owners
        // holds the ids that are.
        var known = owners.ToHashSet();
        Need(rows, row => known.Contains(id(row)), $"needs a row in {table}");
    }

    /// <summary>
    /// Reports each row for which sound is false, so the condition describes a good row and problem
    /// a bad one.
    /// </summary>
    private void Need<TRow>(IEnumerable<TRow> rows, Func<TRow, bool> sound, string problem)
        where TRow : notnull
    {
        foreach (var row in rows)
            if (!sound(row))
                Fault(row, problem);
    }

    private void Text(object row, string key)
    {
        // Blank texts count as missing, and each language without the text gives its own fault on
        // the row.
        foreach (var (language, ofLanguage) in texts)
            if (string.IsNullOrWhiteSpace(ofLanguage.GetValueOrDefault(key)))
                Fault(row, $"has no text {key} in \"{language}\"");
    }

    /// <summary>
    /// Keys are the prefix plus the slug in capitals: "oil_fire" with "ITEMS/DESCRIPTIONS/OILS/"
    /// gives "ITEMS/DESCRIPTIONS/OILS/OIL_FIRE".
    /// </summary>
    private void Texts<TRow>(IEnumerable<TRow> rows, params string[] prefixes)
        where TRow : Container.StandardItem
    {
        foreach (var row in rows)
            foreach (var prefix in prefixes)
                Text(row, prefix + row.Slug.ToUpperInvariant());
    }

    /// <summary>Icons are generated from the slug, whose first word selects the shape.</summary>
    private void Slugs(IEnumerable<Container.StandardItem> rows, string kind) =>
        Need(rows, row => row.Slug.StartsWith(kind + "_", StringComparison.Ordinal) && Slug().IsMatch(row.Slug),
            $"needs a slug like {kind}_something, or it has no icon");

    /// <summary>The valid ids of items, by type.</summary>
    private IEnumerable<int> IdsOf(int itemType) => (ItemTypeIds)itemType switch
    {
        ItemTypeIds.Ingredients => data.Ingredients.Select(row => row.Id),
        ItemTypeIds.Bombs => data.Bombs.Select(row => row.Id),
        ItemTypeIds.Potions => data.Potions.Select(row => row.Id),
        ItemTypeIds.Oils => data.Oils.Select(row => row.Id),
        ItemTypeIds.Lures => data.Lures.Select(row => row.Id),
        ItemTypeIds.SensesPotions => data.SensesPotions.Select(row => row.Id),
        ItemTypeIds.Consumables => data.Consumables.Select(row => row.Id),
        ItemTypeIds.Armors => data.Armors.Select(row => row.Id),
        ItemTypeIds.Swords => data.Swords.Select(row => row.Id),
        ItemTypeIds.Currencies => data.CurrencyTypes.Select(row => row.Id).Where(id => id > 1),
        ItemTypeIds.Bag => [0],
        ItemTypeIds.Brewer => data.UnlockableBrewers.Select(row => row.Id),
        ItemTypeIds.Skill => data.Skills.Select(row => row.Id),
        ItemTypeIds.Pack => data.PackTypes.Select(row => row.Id),
        ItemTypeIds.SummoningScroll => data.SummoningScrolls.Select(row => row.Id),
        ItemTypeIds.StatBundle => data.BasicStatsBundles.Select(row => row.Id),
        ItemTypeIds.MorvaneRank => data.MorvaneRank.Select(row => row.Id),
        _ => [],
    };

    /// <summary>
    /// Ids are unique only within a type, so rows are grouped by type and each group is checked
    /// against IdsOf. A bag passes only with id 0 and a currency only with an existing id above 1.
    /// An unlisted type has no valid ids, so all its rows are reported.
    /// </summary>
    private void Items<TRow>(IEnumerable<TRow> rows, Func<TRow, (int Type, int Id)> item)
        where TRow : notnull
    {
        foreach (var group in rows.GroupBy(row => item(row).Type))
            Refer(group, row => item(row).Id, IdsOf(group.Key), $"the item of type {(ItemTypeIds)group.Key}");
    }

    /// <summary>
    /// Slugs combines this with the prefix: for the kind "oil", "oil_fire" passes, while "oilfire"
    /// and "oil_Fire" are reported.
    /// </summary>
    [GeneratedRegex("^[a-z0-9_]+$")]
    private static partial Regex Slug();
}
