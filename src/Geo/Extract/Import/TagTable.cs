namespace MorvaneWorld.Geo;

/// <summary>A tag that the map may need.</summary>
internal sealed record ImportedTag(int Number, string Key, string Value, TagRole Role);

/// <summary>All different tags of an extract. Adding is thread-safe. Look tags up by number only when all have been added.</summary>
internal sealed class TagTable
{
    private readonly Dictionary<(string Key, string Value), ImportedTag> tags = [];
    private readonly List<ImportedTag> byNumber = [];

    public ImportedTag this[int number] => byNumber[number];

    /// <summary>Null if the tag is not kept.</summary>
    public ImportedTag? Add(string key, string value)
    {
        if (StoredTags.RoleOf(key, value) is not { } role)
            return null;
        lock (tags)
        {
            if (tags.TryGetValue((key, value), out var tag))
                return tag;
            tag = new(byNumber.Count, key, value, role);
            byNumber.Add(tag);
            return tags[(key, value)] = tag;
        }
    }

    public TagRole RoleOf(int[] numbers)
    {
        var role = TagRole.None;
        foreach (var number in numbers)
            role |= byNumber[number].Role;
        return role;
    }
}
