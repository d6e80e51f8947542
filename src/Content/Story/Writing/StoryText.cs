namespace MorvaneWorld.Content.Story;

/// <summary>
/// A text that does not belong to a dialogue or journal page, such as a notification or a letter. Must be a static property.
/// </summary>
public sealed class StoryText(string name, string english, string german) : IStoryScene
{
    public string Name => "text_" + name;

    public string Term => "STORY/" + name.ToUpperInvariant();

    public IEnumerable<(string Term, Wording Text)> Terms => [(Term, new(english, german))];

    public void AddTo(AssetTable table)
    {
    }
}
