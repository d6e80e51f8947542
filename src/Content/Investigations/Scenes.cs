using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;
using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>Functions for the definition of investigations, for <c>using static</c>. See "docs/investigations.md".</summary>
public static class Scenes
{
    /// <param name="name">A unique name in snake case.</param>
    /// <param name="background">"meadow", "forest", "street", "churchyard", "shore" or "crossroads".</param>
    public static SceneScript Scene(string name, string background) => new(name, background);

    /// <param name="name">A name that is unique within the scene. The object has the same name.</param>
    /// <param name="english">The title that is shown with its lines.</param>
    public static Clue Clue(string name, string english, string german, Piece piece) => new(name, new(english, german), piece.Named(name));

    public static SceneAnimation Animation(string name, float seconds) => new(name, seconds);

    /// <summary>Whether the last line of the clue has ended.</summary>
    public static GraphCondition Found(string clue) => new(graph => PointOf(graph, clue).WasExamined);

    internal static InvestPointNode PointOf(TraversableGraph graph, string clue) =>
        graph.Nodes.OfType<InvestPointNode>().FirstOrDefault(point => point.Name == clue)
        ?? throw new InvalidOperationException($"{graph.Name} has no clue \"{clue}\".");
}

/// <summary>Additional steps for clues and their responses.</summary>
public static class ClueVerbs
{
    extension<TSelf>(Lines<TSelf> lines)
        where TSelf : Lines<TSelf>
    {
        public TSelf Opens(params string[] clues) => lines.Do(g => Toggle(g, true, clues));

        public TSelf Closes(params string[] clues) => lines.Do(g => Toggle(g, false, clues));

        /// <param name="waits">Whether the next line waits for the end of the animation.</param>
        public TSelf Plays(string animation, bool waits = true) =>
            lines.Do(g => g.Then(new FireTimelineAnimationNode(waits) { Name = animation }));

        /// <summary>
        /// Selects a camera by its index, which the player cannot leave. All remaining required clues must be visible there.
        /// </summary>
        public TSelf TurnsTo(int view) => lines.Do(g => g.Attach(new ForceInvestigationCameraNode(view)));

        /// <summary>Ends the investigation without the end button.</summary>
        public TSelf EndsScene() => lines.Do(g => g.Attach(new ForceInvestigationEndNode()).Stop());
    }

    extension(GraphBuilder g)
    {
        /// <summary>Enters the scene's background.</summary>
        /// <param name="subject">The monster or character whose footprints are shown on the floor in AR.</param>
        public GraphBuilder Enter(SceneScript scene, Out<IPresentationData> subject) => g.Enter(subject, scene.Background);

        /// <summary>Plays the investigation. The enviro must be loaded and have no mechanic. Fades in automatically.</summary>
        public GraphBuilder Investigate(SceneScript scene) => g.Investigate(scene.Name);
    }

    private static void Toggle(GraphBuilder g, bool active, string[] clues) =>
        g.Attach(new PointToggleEnableNode(active, [.. clues.Select(clue => Scenes.PointOf(g.Graph, clue))]));
}
