namespace MorvaneWorld.Ui;

/// <summary>Finds the entries of a list that have a word with the searched letters in it.</summary>
public sealed class SearchService
{
    private readonly List<ISearchable> output = [];
    private ISearchable[]? source;

    public void SetupSource(ISearchable[]? source) => this.source = source;

    /// <summary>Nothing at all means that there is nothing to search for: every entry may show. That is not the same as no result.</summary>
    /// <param name="limit">0 = all there are.</param>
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
