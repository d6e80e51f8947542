using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Ui;

/// <summary>Stores a tree of badges as a text file with one line per badge: "/Game/Game/Main/Alchemy/Items/owl_tea".</summary>
public static class BadgeFile
{
    private const string Root = "Game";

    /// <summary>The path starts with the name of the tree, which may be empty and is ignored, and that of its root.</summary>
    private const int FirstTag = 3;

    public static Branch<TItem> Read<TItem>(string path, Func<string, TItem> make)
        where TItem : Notification
    {
        var root = new Branch<TItem>(Root);
        foreach (var line in (SafeFile.ReadText(path) ?? "").Split('\n', StringSplitOptions.TrimEntries))
        {
            var fields = Array.ConvertAll(line.Split('/'), Uri.UnescapeDataString);
            if (fields.Length > FirstTag)
                root.GetOrCreateBranch(fields[FirstTag..^1]).AddChild(make(fields[^1]));
        }

        return root;
    }

    /// <summary>Escapes separators and line breaks, because keys may come from outside.</summary>
    public static string Escape(string field) =>
        field.Replace("%", "%25").Replace("/", "%2F").Replace("\n", "%0A").Replace("\r", "%0D").Replace(" ", "%20");

    /// <summary>Writes the file, or deletes it if there are no badges.</summary>
    /// <param name="isLogged">False for a retry, so that the same error is logged only once.</param>
    /// <returns>Whether the file could be written.</returns>
    public static bool Write<TItem>(string path, Branch<TItem> root, bool isLogged)
        where TItem : Notification => SafeFile.Try(
            () =>
            {
                string[] lines = [.. root.Serialize($"/{Root}")];
                if (lines.Length > 0)
                    SafeFile.Write(path, string.Join('\n', lines) + "\n");
                else
                    SafeFile.Delete(path);
            },
            "what is new to the player",
            isLogged);
}
