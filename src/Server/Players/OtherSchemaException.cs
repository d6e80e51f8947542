namespace MorvaneWorld.Server.Players;

/// <summary>A readable database, but not as this game creates it. Somebody may have added an index, or it belongs to another program.</summary>
/// <param name="names">What the file has and this game does not create, or the other way round.</param>
internal sealed class OtherSchemaException(string file, IEnumerable<string> names) : IOException(
    $"{file} has other tables, indexes, triggers or views than this game creates: {string.Join(", ", names.Distinct().Take(5))}. Nothing was "
    + "changed. Undo that with sqlite3, or move the file to another folder: then the game goes on from a backup without them, or begins anew.");
