using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>A conversation as it is written. Keep it in a static property, and it is in the game, the gallery and the tests.</summary>
public sealed class TalkScript : Lines<TalkScript>, IStoryScene
{
    private readonly Lazy<Screenplay> play;

    internal TalkScript(string name, CastMember speaker, CastMember? second)
    {
        (Name, Speaker, SecondSpeaker) = (name, speaker, second);
        play = new(() => new Screenplay(name, Steps, speaker, second));
        Graph = new(name, g => play.Value.Wire(g).EndIfOpen(Screenplay.DefaultExit));
    }

    public string Name { get; }

    public CastMember Speaker { get; }

    public CastMember? SecondSpeaker { get; }

    /// <summary>The background of its gallery page. In the game, the quest's graph chooses.</summary>
    public string Background { get; private set; } = "crossroads";

    public GraphAsset<DialogGraph> Graph { get; }

    public IEnumerable<(string Term, Wording Text)> Terms => play.Value.Terms;

    public TalkScript At(string background)
    {
        Background = background;
        return this;
    }

    public void AddTo(AssetTable table)
    {
        table.Add(AssetsPaths.GetDialogGraphPath(Name), Graph);
        play.Value.AddTo(table);
    }
}

public static class TalkVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Enters the talk's own background with its speaker.</summary>
        public GraphBuilder Enter(TalkScript talk) => g.Enter(new NonPoiInstanceData(talk.Speaker.Slug), talk.Background);

        /// <summary>Inside the enviro, with the slot free. It fades in by itself.</summary>
        public GraphBuilder Talk(TalkScript talk, PositionOffset? offset = null) =>
            g.Dialog(talk.Speaker.Slug, talk.Name, talk.SecondSpeaker?.Slug ?? "", offset);
    }
}
