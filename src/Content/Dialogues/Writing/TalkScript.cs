using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>
/// The definition of a dialogue. Static properties of this type are registered automatically for the game, the gallery and the tests.
/// </summary>
public sealed class TalkScript : Lines<TalkScript>, IStoryScene
{
    private readonly Lazy<DialogBuilder> builder;

    internal TalkScript(string name, CastMember speaker, CastMember? second)
    {
        Name = name;
        Speaker = speaker;
        SecondSpeaker = second;
        builder = new(() => new DialogBuilder(name, Steps, speaker, second));
        Graph = new(name, g => builder.Value.Wire(g).EndIfOpen(DialogBuilder.DefaultExit));
    }

    public string Name { get; }

    public CastMember Speaker { get; }

    public CastMember? SecondSpeaker { get; }

    /// <summary>The background for its gallery page and for <see cref="TalkVerbs"/>.</summary>
    public string Background { get; private set; } = "crossroads";

    public GraphAsset<DialogGraph> Graph { get; }

    public IEnumerable<(string Term, Wording Text)> Terms => builder.Value.Terms;

    public TalkScript At(string background)
    {
        Background = background;
        return this;
    }

    public void AddTo(AssetTable table)
    {
        table.Add(AssetsPaths.GetDialogGraphPath(Name), Graph);
        builder.Value.AddTo(table);
    }
}

public static class TalkVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Enters the dialogue's background with its speaker.</summary>
        public GraphBuilder Enter(TalkScript talk) => g.Enter(new NonPoiInstanceData(talk.Speaker.Slug), talk.Background);

        /// <summary>Plays the dialogue. The enviro must be loaded and have no mechanic. Fades in automatically.</summary>
        public GraphBuilder Talk(TalkScript talk, PositionOffset? offset = null) =>
            g.Dialog(talk.Speaker.Slug, talk.Name, talk.SecondSpeaker?.Slug ?? "", offset);
    }
}
