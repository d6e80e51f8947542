/*
 * Walks through the talks of the game on a real stage and checks their lines, answers and texts.
 * For each language, and for each gender where it matters, WalkAll replays a talk until no known
 * way is left untaken. A play works on a copy of the graph: Steer registers its ways and takes
 * over its branches, then PlayLine goes from line to line. One dictionary of counts is shared by
 * the plays of a walk, and Pick both reads and raises it. The other tests compare the texts and
 * the glossary without playing anything.
 */
using System.Text.RegularExpressions;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Tests.Content.Data;
using DialogNode = MorvaneWorld.Dialogues.DialogNode;

namespace MorvaneWorld.Tests.Content.Dialogues;

/// <summary>Plays every branch of every talk of the game, whatever its conditions say.</summary>
public sealed partial class TalkTests
{
    /// <summary>
    /// The limit on plays holds for one walk, that is for one language and gender.
    /// </summary>
    private const int MaxPlays = 100, MaxAnswers = 4;

    public static TheoryData<string> Talks => [.. StoryScenes.All.OfType<TalkScript>().Select(talk => talk.Name)];

    [Theory]
    [MemberData(nameof(Talks))]
    public void Every_branch_ends_and_its_texts_fit(string name)
    {
        var talk = StoryScenes.All.OfType<TalkScript>().Single(known => known.Name == name);
        using var game = new TalkGame();
        // Only talks with a term ending in "_F" are walked once per gender. For the others one
        // walk is enough.
        var hasGenders = talk.Terms.Any(entry => entry.Term.EndsWith("_F", StringComparison.Ordinal));
        foreach (var language in game.Texts.Languages)
        {
            foreach (var gender in hasGenders ? Enum.GetValues<Gender>() : [Gender.Male])
            {
                game.Texts.Choose(language);
                game.Stage.Gender = gender;
                WalkAll(game, talk);
            }
        }

        Assert.Empty(game.Problems);
    }

    [Fact]
    public void Both_languages_have_a_text_with_the_same_tags() => Assert.All(StoryScenes.All.SelectMany(scene => scene.Terms), entry =>
    {
        Assert.False(string.IsNullOrWhiteSpace(entry.Text.English) || string.IsNullOrWhiteSpace(entry.Text.German));
        // Tags are compared as sorted sets, so a translation may move or repeat a tag but not lose
        // or add one.
        Assert.Equal(Tags(entry.Text.English), Tags(entry.Text.German));
        Assert.False(DataCheck.ContainsIdentifier(entry.Text.English) || DataCheck.ContainsIdentifier(entry.Text.German), entry.Text.English);
    });

    /// <summary>
    /// OfType also drops the null of a talk without a second speaker.
    /// </summary>
    [Fact]
    public void Everybody_who_speaks_in_a_quest_has_a_page_in_the_glossary() => Assert.All(
        StoryScenes.All.OfType<TalkScript>().Where(talk => !talk.Name.StartsWith("demo_", StringComparison.Ordinal))
            .SelectMany(talk => new[] { talk.Speaker, talk.SecondSpeaker }).OfType<CastMember>().Distinct(),
        person => Assert.Contains(GlossaryPage.AllLogs, page => page.Slug.DefaultValue == person.Slug));

    private static IEnumerable<string> Tags(string text) => Tag().Matches(text).Select(tag => tag.Value).Distinct().Order();

    /// <summary>At each fork it takes the way that it has taken least, which passes every way in the end and leaves every loop.</summary>
    private static void WalkAll(TalkGame game, TalkScript talk)
    {
        var taken = new Dictionary<string, int>();
        // The dictionary is empty before the first play, so that play has to be forced. Later ones
        // follow while some way still has the count 0.
        for (var plays = 0; plays == 0 || taken.ContainsValue(0); plays++)
        {
            Assert.True(plays < MaxPlays, $"Never taken: {string.Join(", ", taken.Where(way => way.Value == 0).Select(way => way.Key))}");
            // The handlers that Steer adds hang on this play's copy. The counts outlive it,
            // because Key describes a port by text and position instead of by object.
            var graph = talk.Graph.Copy();
            Steer(graph, taken);
            game.Stage.Begin(graph, talk.Speaker.Slug, talk.SecondSpeaker?.Slug ?? "");
            for (var lines = 0; PlayLine(game, graph, taken); lines++)
                Assert.True(lines < 500, "It does not end.");
        }
    }

    private static void Steer(DialogGraph graph, Dictionary<string, int> taken)
    {
        // TryAdd leaves the counts of earlier plays alone and only enters new ways with 0.
        foreach (var port in graph.Nodes.Where(node => node is DialogNode or BranchingNode).SelectMany(Ways))
            taken.TryAdd(Key(port), 0);
        foreach (var included in graph.Nodes.OfType<SubDialogNode>())
            Steer(included.DialogSubGraph, taken);
        graph.NodeEnter += node =>
        {
            if (node is not BranchingNode branch)
                return;
            // The result is ignored, but the condition must be able to find what it asks for.
            branch.GetNextOutputPort();
            // Sends the talk down the least taken way, whatever the condition has just answered.
            Follow(Pick(branch, taken));
        };
    }

    /// <returns>False when the talk has ended.</returns>
    private static bool PlayLine(TalkGame game, DialogGraph graph, Dictionary<string, int> taken)
    {
        var director = game.Stage.Services.Resolve<DialogWithActorDirector>();
        // A current node that is no line, such as a branch, counts as null here, so the wait runs
        // on past it.
        game.Until(() => game.Stage.HasEnded || Current(graph) is not null);
        if (Current(graph) is not { } node || game.Stage.HasEnded)
            return false;
        game.Wait(0.6f);
        Assert.False(game.Line.Length == 0 || game.Panel.MessageLabel.IsCut || game.Line.Contains("<<"), $"Cut or unfilled: {game.Line}");
        Assert.True(node.GetResponses().Count <= MaxAnswers, $"Too many answers to {node}");

        // Counts the way even for a line without answers, where Skip does the moving. Otherwise
        // that way would stay at 0 and the walk would never finish.
        var way = Pick(node, taken);
        if (node.Responses.Count == 0)
        {
            director.Skip();
            game.Frame();
            return true;
        }

        // All answers are shown together just to measure their labels. The way is then followed
        // directly, without a click, so an answer can be taken even if its condition would hide
        // it.
        game.Panel.ShowResponses(node.Responses, useGlobalTags: true);
        game.Frame();
        Assert.DoesNotContain(game.Panel.ResponsesRoot.Object.GetComponentsInChildren<Label>(), label => label.IsCut);
        game.Panel.ShowResponses([], useGlobalTags: true);
        Follow(way);
        return true;
    }

    /// <summary>
    /// Descends through nested talks to the line that is being spoken in the innermost one.
    /// </summary>
    private static DialogNode? Current(DialogGraph graph) =>
        graph.CurrentNode is SubDialogNode included ? Current(included.DialogSubGraph) : graph.CurrentNode as DialogNode;

    private static IEnumerable<NodePort> Ways(Node node) => node.Ports.Where(port => !port.IsDeadEnd);

    private static string Key(NodePort port) => $"{port.Node.Graph} {port.Node.Graph.Nodes.ToList().IndexOf(port.Node)} {port.Node} {port.Name}";

    /// <summary>
    /// The node needs at least one way. With equal counts the first port wins: of two fresh ways A
    /// and B, the first play takes A (1, 0) and the second B (1, 1), after which neither is 0.
    /// </summary>
    private static NodePort Pick(Node node, Dictionary<string, int> taken)
    {
        var way = Ways(node).MinBy(port => taken[Key(port)])!;
        taken[Key(way)]++;
        return way;
    }

    private static void Follow(NodePort port) => port.Node.Graph.SetCurrentNode(new NodeSwitcher().GetToTheNextNode(port.Connections));

    /// <summary>
    /// Finds fillers in double angle brackets and the two ends of a numbered span: "[1{word}1]"
    /// gives "[1{" and "}1]", without the word between them.
    /// </summary>
    [GeneratedRegex(@"<<.*?>>|\[\d\{|\}\d\]")]
    private static partial Regex Tag();
}
