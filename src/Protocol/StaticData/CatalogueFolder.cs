namespace MorvaneWorld.Protocol.StaticData;

/// <summary>Reads the static data from its source: a folder of JSON files, one per subject, with a few tables each.</summary>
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
