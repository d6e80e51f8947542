/*
 * Runs DataCheck, which returns its findings as a list of texts, on the real data folder and on
 * damaged copies of it. The first test wants no findings for the default folder. The theory copies
 * that folder, plants one faulty file and looks for the expected text. The remaining tests search
 * the German texts line by line and compare the packed document with the catalogue of the same
 * GameData.
 */
using System.Text.RegularExpressions;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Content.Data;

public class DataTests
{
    [Fact]
    public void Data_folder_is_consistent()
    {
        var faults = DataCheck.Run(GameData.DefaultFolder);

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The fault can name another file than the one written: an armor effect planted in more.json
    /// is reported for Armors 2 in equipment.json, because rows are compared across files.
    /// </summary>
    [Theory]
    [InlineData("catalogue/recipes.json", """{"recipe_ingredients":[{"recipe_id":1,"ingredient_id":99,"amount":1}]}""",
        "recipes.json: RecipeIngredients row 1: refers to ingredient 99, which does not exist")]
    [InlineData("catalogue/more.json", """{"swords":[{"id":77,"slug":"blade"}]}""",
        "more.json: Swords 77: needs a slug like sword_something, or it has no icon")]
    [InlineData("catalogue/more.json", """{"herbs":[{"id":1,"slug":"herb_second"}]}""",
        "more.json: Herbs 1: repeats a number from another file")]
    [InlineData("catalogue/more.json", """{"passes_conditions":[{"id":41,"pass_id":1,"pass_order":41,"pass_condition_value":5}]}""",
        "more.json: PassesConditions 41: is easier to reach than the level before")]
    [InlineData("catalogue/more.json", """{"armor_to_effect":[{"item_id":1,"effect_id":40,"power":13,"effect_apply_type_id":19}]}""",
        "equipment.json: Armors 2: shows less health than a cheaper one")]
    [InlineData("catalogue/more.json",
        """{"shop_bundles":[{"id":99,"price":200,"currency_type_id":2,"permanent":1,"discount":50}],"""
        + """ "shop_bundle_items":[{"shop_bundle_id":99,"item_type_id":3,"item_id":2001,"amount":3}]}""",
        "more.json: ShopBundles 99: promises 50 % and saves 33")]
    [InlineData("catalogue/more.json", """{"monsters_difficulties":[{"id":999,"health":100,"defence":5}]}""",
        "more.json: monsters_difficulties 999: has the unknown key \"defence\"")]
    [InlineData("catalogue/more.json", """{"sword":[{"id":77}]}""", "more.json: sword: is an unknown table")]
    [InlineData("texts/de/more.json", """{"COMMON/NEW":"#0 neu"}""", "de/more.json: COMMON/NEW: has no English counterpart")]
    [InlineData("texts/en/more.json", """{"COMMON/NEW":"Learn TestWait"}""", "en/more.json: COMMON/NEW: contains an identifier")]
    public void Error_reports_file_and_row(string file, string content, string fault)
    {
        using var folder = new TestFolder();
        foreach (var path in Directory.GetFiles(GameData.DefaultFolder, "*", SearchOption.AllDirectories))
        {
            // The relative path keeps the subfolders, which must exist before File.Copy can write
            // into them.
            var copy = folder.File(Path.GetRelativePath(GameData.DefaultFolder, path));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(path, copy);
        }

        // Replaces a copied file of that name or adds a new one. It must follow the copying,
        // because File.Copy throws when its target exists.
        File.WriteAllText(folder.File(file), content);

        // Looks for one text among the findings, since a planted row may cause further ones.
        Assert.Contains(fault, DataCheck.Run(folder.Path));
    }

    /// <summary>The plurals are nominative forms, so "in 2 Kämpfe" would be wrong.</summary>
    [Fact]
    public void German_plurals_never_follow_a_preposition_with_the_dative()
    {
        var texts = Directory.GetFiles(Path.Combine(GameData.DefaultFolder, "texts/de")).SelectMany(File.ReadLines);

        // Matches a preposition, one space and the opening of a plural, so "mit {[" fails.
        Assert.DoesNotContain(texts, line => Regex.IsMatch(line, @"\b(aus|bei|in|mit|nach|seit|von|zu) \{\["));
    }

    [Fact]
    public void Downloaded_data_equals_the_servers_data()
    {
        var data = new GameData(GameData.DefaultFolder);
        var faults = new List<StaticDataFault>();

        // Faults are collected in the list, which therefore has to be empty before the comparison
        // means anything.
        var received = StaticDataDocument.ReadPacked(new MemoryStream(data.Document.ToArray()), faults.Add);

        Assert.Empty(faults);
        // Slugs are compared in order, so a lost, added or moved monster fails.
        Assert.Equal(data.Catalogue.Monsters.Select(row => row.Slug), received.Monsters.Select(row => row.Slug));
        Assert.Equal(40, data.Levels.Cap);
    }
}
