/*
 * Copies the whole data folder into a test folder on construction, so that edits never touch the
 * files in GameData.DefaultFolder. Each edit parses one JSON file of the copy, changes it in
 * memory and writes it back, so several edits of the same file add up. Edits return the same
 * object and can be chained, and Dispose ends the life of the copy.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Server;

/// <summary>A copy of the data folder in which a test sets up the rows it needs.</summary>
internal sealed class EditedContent : IDisposable
{
    private readonly TestFolder folder = new();

    public EditedContent()
    {
        foreach (var file in Directory.GetFiles(GameData.DefaultFolder, "*", SearchOption.AllDirectories))
        {
            var copy = folder.File(Path.GetRelativePath(GameData.DefaultFolder, file));
            // File.Copy does not create missing directories, so those of files in subfolders must
            // exist first.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public string Folder => folder.Path;

    public EditedContent Edit(string file, Action<JsonNode> edit)
    {
        // By default the parser throws on comments and trailing commas. Skipped comments are gone
        // from the copy once it is written back.
        var options = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        var json = JsonNode.Parse(File.ReadAllText(folder.File(file)), documentOptions: options)!;
        edit(json);
        File.WriteAllText(folder.File(file), json.ToJsonString());
        return this;
    }

    /// <summary>Replaces the initial items of new players, except swords, armour and the station.</summary>
    public EditedContent StartWith(params (ItemTypeIds Type, int Id, int Amount)[] items) => Edit("server/new-player.json", json =>
    {
        var rows = json["items"]!.AsArray();
        // Runs before the new rows are added, so items passed by the test stay whatever their
        // type.
        rows.RemoveAll(row => (ItemTypeIds)(int)row!["item_type_id"]! is not (ItemTypeIds.Swords or ItemTypeIds.Armors or ItemTypeIds.Brewer));
        foreach (var (type, id, amount) in items)
            rows.Add(new JsonObject { ["item_type_id"] = (int)type, ["item_id"] = id, ["amount"] = amount });
    });

    /// <summary>Offers only these contracts.</summary>
    public EditedContent OfferContracts(int[] daily, params int[] season) => Edit("catalogue/contracts.json", json =>
    {
        // An id in both lists counts as daily. With daily [3] and season 7, row 3 gets 1, row 7
        // gets 2 and the others get 0.
        foreach (var row in json["daily_quests"]!.AsArray().OfType<JsonObject>())
            row["daily_quest_type_id"] = daily.Contains((int)row["id"]!) ? 1 : season.Contains((int)row["id"]!) ? 2 : 0;
    });

    public void Dispose() => folder.Dispose();
}
