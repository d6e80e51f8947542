namespace MorvaneWorld.Character;

/// <summary>Suggested names for a new player, and the rules for typed ones.</summary>
public sealed record CustomizationSettings
{
    /// <summary>Separated by commas.</summary>
    public required string MaleNames { get; init; }

    public required string FemaleNames { get; init; }

    public required ProfanityFilter ProfanityFilter { get; init; }

    public int MinimumNameLength { get; init; } = 3;

    public int MaximumNameLength { get; init; } = 13;

    public bool IsBuiltIn(string name) =>
        NamesFor(Gender.Male).Concat(NamesFor(Gender.Female)).Contains(name, StringComparer.OrdinalIgnoreCase);

    /// <summary>Returns a random name, different from the previous one if possible.</summary>
    public string SelectRandomName(Gender gender, string? previous, Chance chance)
    {
        var names = NamesFor(gender).ToList();
        if (names.Count > 1 && previous is not null)
            names.Remove(previous);
        return names.Count == 0 ? "" : chance.Pick(names);
    }

    /// <summary>Removes everything except ASCII letters and digits, and cuts the text to the maximum length.</summary>
    public string Clean(string text) => new([.. text.Where(char.IsAsciiLetterOrDigit).Take(MaximumNameLength)]);

    private string[] NamesFor(Gender gender) =>
        (gender == Gender.Male ? MaleNames : FemaleNames).Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
