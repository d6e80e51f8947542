using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;
using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>The words that an investigation is written in; import them with <c>using static</c>. "docs/investigations.md" shows how.</summary>
public static class Scenes
{
    /// <param name="name">Unique, in snake case.</param>
    /// <param name="background">"meadow", "forest", "street", "churchyard", "shore" or "crossroads".</param>
    public static SceneScript Scene(string name, string background) => new(name, background);

    /// <param name="name">Unique in its scene. It also names the piece.</param>
    /// <param name="english">The heading of its lines.</param>
    public static Clue Clue(string name, string english, string german, Piece piece) => new(name, new(english, german), piece.Named(name));

    public static SceneAnimation Animation(string name, float seconds) => new(name, seconds);

    /// <summary>Holds once the clue's lines have run out.</summary>
    public static GraphCondition Found(string clue) => new(graph => PointOf(graph, clue).WasExamined);

    internal static InvestPointNode PointOf(TraversableGraph graph, string clue) =>
        graph.Nodes.OfType<InvestPointNode>().FirstOrDefault(point => point.Name == clue)
        ?? throw new InvalidOperationException($"{graph.Name} has no clue \"{clue}\".");
}

/// <summary>What can be written at a clue, and in its replies and branches, beyond the words of a talk.</summary>
public static class ClueVerbs
{
    extension<TSelf>(Lines<TSelf> lines)
        where TSelf : Lines<TSelf>
    {
        public TSelf Opens(params string[] clues) => lines.Do(g => Toggle(g, true, clues));

        public TSelf Closes(params string[] clues) => lines.Do(g => Toggle(g, false, clues));

        /// <param name="waits">The next line comes only when the animation is over.</param>
        public TSelf Plays(string animation, bool waits = true) =>
            lines.Do(g => g.Then(new FireTimelineAnimationNode(waits) { Name = animation }));

        /// <summary>Turns to a view, counted from 0. The player cannot leave it again: every needed clue must be in it or found.</summary>
        public TSelf TurnsTo(int view) => lines.Do(g => g.Attach(new ForceInvestigationCameraNode(view)));

        /// <summary>Ends the whole investigation, without the button.</summary>
        public TSelf EndsScene() => lines.Do(g => g.Attach(new ForceInvestigationEndNode()).Stop());
    }

    extension(GraphBuilder g)
    {
        /// <summary>Enters the scene's own background.</summary>
        /// <param name="subject">Whose tracks lie on the floor in AR: the monster that is looked for, or a character.</param>
        public GraphBuilder Enter(SceneScript scene, Out<IPresentationData> subject) => g.Enter(subject, scene.Background);

        /// <summary>Inside the enviro, with the slot free. It fades in by itself.</summary>
        public GraphBuilder Investigate(SceneScript scene) => g.Investigate(scene.Name);
    }

    private static void Toggle(GraphBuilder g, bool active, string[] clues) =>
        g.Attach(new PointToggleEnableNode(active, [.. clues.Select(clue => Scenes.PointOf(g.Graph, clue))]));
}
