namespace MorvaneWorld.Content.Story;

/// <summary>A text of the story in both languages.</summary>
public sealed record Wording(string English, string German)
{
    public string In(string languageCode) => languageCode == "de" ? German : English;
}
