namespace MorvaneWorld.Content.Story;

/// <summary>A text outside talks and pages, such as a banner or a letter. Keep it in a static property.</summary>
public sealed class StoryText(string name, string english, string german) : IStoryScene
{
    public string Name => "text_" + name;

    public string Term => "STORY/" + name.ToUpperInvariant();

    public IEnumerable<(string Term, Wording Text)> Terms => [(Term, new(english, german))];

    public void AddTo(AssetTable table)
    {
    }
}
