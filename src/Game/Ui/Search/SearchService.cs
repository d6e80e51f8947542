namespace MorvaneWorld.Ui;

/// <summary>Finds the entries of a list that have a word containing the search text.</summary>
public sealed class SearchService
{
    private readonly List<ISearchable> output = [];
    private ISearchable[]? source;

    public void SetupSource(ISearchable[]? source) => this.source = source;

    /// <summary>Returns null for an empty search text, in contrast to no results.</summary>
    /// <param name="limit">Maximum number of results; 0 for no limit.</param>
    public ISearchable[]? SearchFor(string value, int limit)
    {
        if (source is not { Length: > 0 } || value.Length == 0)
            return null;
        output.Clear();
        foreach (var entry in source)
        {
            if (limit > 0 && output.Count >= limit)
                break;
            if (entry.GetTags().Any(tag => tag?.Contains(value, StringComparison.OrdinalIgnoreCase) == true))
                output.Add(entry);
        }

        return [.. output];
    }
}
