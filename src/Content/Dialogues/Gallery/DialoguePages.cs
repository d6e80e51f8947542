/*
 * Shows dialogues in the gallery, each on a page with its own DialogStage. The parameterless
 * constructor creates the page for the demo, whose Entries put the page itself before one page for
 * each TalkScript among the story scenes.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Story;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>A page for each dialogue. The dialogue is repeated and keeps its facts, so that later responses can be tested.</summary>
public sealed class DialoguePages : GalleryEntry
{
    private readonly TalkScript talk;
    private DialogStage? stage;

    public DialoguePages() : this(DemoTalks.Crossing, "dialogue")
    {
    }

    private DialoguePages(TalkScript talk, string name)
    {
        this.talk = talk;
        Name = name;
    }

    public override string Name { get; }

    public override string About => $"A talk with {talk.Speaker.Slug}; buttons change language, gender and hour";

    public override bool IsReady => stage is { HasStarted: true };

    protected override IEnumerable<GalleryEntry> Entries =>
        StoryScenes.All.OfType<TalkScript>().Select(each => new DialoguePages(each, each.Name)).Prepend(this);

    public override void Open()
    {
        // The callback captures this local variable instead of the field, so it keeps to its own
        // stage if the page is opened again.
        var played = stage = new DialogStage(Feature.AllAssets());
        ScenePage.Open(played, talk.Background, () => played.Begin(talk));
    }
}
