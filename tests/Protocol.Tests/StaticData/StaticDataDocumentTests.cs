/*
 * Writes the static data tables to JSON, packed or plain, reads them back and checks how damaged
 * input is treated. Problems in single rows or tables go to a callback and reading continues,
 * while broken JSON or too many rows raise a JsonException. Filled builds the test data, TablesOf
 * finds the tables by reflection and Describe turns rows into text for comparison, so a new table
 * or public field is covered without a change to the helpers.
 */
using System.Collections;
using System.Reflection;
using System.Text;
using System.Text.Json;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Tests.Protocol.StaticData;

public class StaticDataDocumentTests
{
    [Fact]
    public void Every_field_of_every_table_is_transferred()
    {
        var sent = Filled();
        var packed = new MemoryStream();
        StaticDataDocument.WritePacked(sent, packed);
        // WritePacked must leave the stream open and ends at its last byte, so it is rewound
        // before reading.
        packed.Position = 0;
        var faults = new List<StaticDataFault>();

        var received = StaticDataDocument.ReadPacked(packed, faults.Add);

        Assert.Empty(faults);
        // Guards the loop below, which would pass without checking anything if reflection found no
        // tables. The number has to change along with the number of tables.
        Assert.Equal(104, TablesOf(sent).Count());
        foreach (var (table, rows) in TablesOf(sent))
            Assert.Equal(rows.Select(Describe), ((IList)table.GetValue(received)!).Cast<object>().Select(Describe));
    }

    /// <summary>
    /// A wrong value costs only its own row, even when the reader has to step over a nested object
    /// to reach the next one. Of two rows with the same id the first stays. Unknown tables and keys
    /// are passed over without a report, whatever is nested in them.
    /// </summary>
    [Theory]
    [InlineData("""{"monsters":[{"id":1,"rarity":"rare"},{"id":2}]}""", "monsters 1: has a wrong value for \"rarity\"", new[] { 2 })]
    [InlineData("""{"monsters":[{"id":1,"slug":{"a":[1]}},{"id":2}]}""", "monsters 1: has a wrong value for \"slug\"", new[] { 2 })]
    [InlineData("""{"monsters":[{"id":1},{"id":1},{"id":2}]}""", "monsters 1: repeats a number that is taken", new[] { 1, 2 })]
    [InlineData("""{"monsters":[7,{"id":2}]}""", "monsters 0: is not a row", new[] { 2 })]
    [InlineData("""{"monsters":null}""", "monsters: is not a list", new int[0])]
    [InlineData("""{"news":{"a":[{}]},"monsters":[{"Id":5,"colour":["red"],"id":3}]}""", null, new[] { 3 })]
    public void Only_invalid_rows_are_skipped(string json, string? fault, int[] expected)
    {
        var faults = new List<string>();
        var container = new Container();

        StaticDataDocument.ReadInto(container, Utf8(json), found => faults.Add(found.ToString()));

        Assert.Equal(expected, container.Monsters.Select(monster => monster.Id));
        // Compares the whole list, so a second report for the same problem would fail too.
        Assert.Equal(fault is null ? [] : [fault], faults);
    }

    [Fact]
    public void Missing_table_is_reported_and_stays_empty()
    {
        var packed = new MemoryStream();
        // The gzip stream must be closed before reading, because its last block and trailer are
        // written only then; leaveOpen keeps the memory stream usable.
        using (var gzip = new System.IO.Compression.GZipStream(packed, System.IO.Compression.CompressionLevel.Fastest, leaveOpen: true))
            gzip.Write("""{"monsters":[{"id":1}]}"""u8);
        packed.Position = 0;
        var faults = new List<StaticDataFault>();

        var container = StaticDataDocument.ReadPacked(packed, faults.Add);

        Assert.Single(container.Monsters);
        Assert.Empty(container.Bombs);
        // All 104 tables but "monsters" are missing. ReadInto doesn't report missing tables, as
        // the tests with partial documents show; ReadPacked does.
        Assert.Equal(103, faults.Count);
        Assert.Contains(new StaticDataFault("bombs", null, "is missing"), faults);
    }

    [Fact]
    public void Truncated_document_is_an_error()
    {
        var whole = """{"monsters":[{"id":1,"slug":"a"}],"bombs":[]}""";
        // Tries each proper prefix, from the empty text to the one that lacks only the final
        // brace. ThrowsAny is needed because the JSON reader throws a type derived from
        // JsonException.
        for (var length = 0; length < whole.Length; length++)
            Assert.ThrowsAny<JsonException>(() => StaticDataDocument.ReadInto(new Container(), Utf8(whole[..length])));
    }

    [Fact]
    public void Number_of_rows_is_limited()
    {
        // 25,001 rows are refused, even though the rows are empty. The 20,001 skills of another
        // test are still accepted.
        var rows = $"[{string.Join(',', Enumerable.Repeat("{}", 25_001))}]";
        Assert.Throws<JsonException>(() => StaticDataDocument.ReadInto(new Container(), Utf8($$"""{"auto_equip":{{rows}}}""")));

        var container = new Container();
        // When a table comes twice, its rows don't add up: one row is left, not two.
        StaticDataDocument.ReadInto(container, Utf8("""{"auto_equip":[{}],"auto_equip":[{}]}"""));
        Assert.Single(container.AutoEquips);
    }

    [Fact]
    public void Text_longer_than_the_buffer_is_read_in_pieces()
    {
        var sent = new Container();
        // Icons have 0 to 96 letters of two bytes each in UTF-8, so the ends of the buffer fall at
        // many different places, including inside a letter.
        for (var id = 1; id <= 20_000; id++)
            sent.Skills.Add(new Container.Skill { Id = id, Slug = "skill_" + id, Icon = new string('é', id % 97) });
        // A single value that is far longer than the others, so it can't be handled by moving on
        // to the next row.
        sent.Skills.Add(new Container.Skill { Id = 20_001, Slug = new string('x', 300_000) });
        var json = new MemoryStream();
        StaticDataDocument.Write(sent, json);
        json.Position = 0;
        var received = new Container();

        StaticDataDocument.ReadInto(received, json);

        Assert.Equal(sent.Skills.Select(Describe), received.Skills.Select(Describe));
    }

    [Fact]
    public void Key_of_an_effects_recipe_ends_with_a_space()
    {
        var container = new Container();

        // The space belongs to the key. The second row uses the key without it, which is treated
        // as unknown and leaves the number at 0.
        StaticDataDocument.ReadInto(container, Utf8(
            """{"effect_unlock_potion_recipes":[{"effect_id":1,"recipe_id ":7},{"effect_id":2,"recipe_id":8}]}"""));

        Assert.Equal([7, 0], container.PotionEffectRecipes.Select(row => row.RecipeId));
    }

    private static MemoryStream Utf8(string text) => new(Encoding.UTF8.GetBytes(text));

    /// <summary>Two rows in each table, with a different value in each field.</summary>
    private static Container Filled()
    {
        var container = new Container();
        var next = 0;
        foreach (var (table, _) in TablesOf(container))
            for (var count = 0; count < 2; count++)
            {
                var row = Activator.CreateInstance(table.FieldType.GetGenericArguments()[0])!;
                // Quotes and the umlaut test escaping and encoding, and longs near the maximum
                // would lose digits if they passed through a double. The cast to object keeps the
                // int branch an int; otherwise both branches would become long, and an int field
                // would reject the value.
                foreach (var field in row.GetType().GetFields())
                    field.SetValue(row, field.FieldType == typeof(string) ? $"text \"{++next}\" ä"
                        : field.FieldType == typeof(long) ? (object)(long.MaxValue - ++next) : ++next);
                // The weights are reached through an indexer, so GetFields doesn't list them and
                // they are filled separately, for situations 1 to 67.
                if (row is Container.AutoEquip weights)
                    for (var situation = 1; situation <= 67; situation++)
                        weights[(Container.AutoEquip.Type)situation] = ++next;
                ((IList)table.GetValue(container)!).Add(row);
            }

        return container;
    }

    /// <summary>
    /// Each public field of the container must hold a list that isn't null, or the cast or the
    /// enumeration fails.
    /// </summary>
    private static IEnumerable<(FieldInfo Table, IEnumerable<object> Rows)> TablesOf(Container container) =>
        typeof(Container).GetFields().Select(field => (field, ((IList)field.GetValue(container)!).Cast<object>()));

    /// <summary>
    /// Equal texts stand for equal rows, so the rows need no equality of their own, and a failed
    /// test shows which field differs.
    /// </summary>
    private static string Describe(object row)
    {
        var fields = row.GetType().GetFields().Select(field => $"{field.Name}={field.GetValue(row)}");
        if (row is Container.AutoEquip weights)
            fields = fields.Concat(Enumerable.Range(1, 67).Select(n => $"{weights[(Container.AutoEquip.Type)n]}"));
        return string.Join(", ", fields);
    }
}
