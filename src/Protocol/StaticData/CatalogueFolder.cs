namespace MorvaneWorld.Protocol.StaticData;

/// <summary>The static data as it is written by hand: a folder of JSON files, one a subject, each with a few tables.</summary>
public static class CatalogueFolder
{
    public static Container Read(string folder, Action<StaticDataFault>? report = null)
    {
        var container = new Container();
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            using var json = File.OpenRead(file);
            StaticDataDocument.ReadInto(container, json, report);
        }

        return container;
    }
}
