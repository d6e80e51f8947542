/*
 * Runs GraphChecker over the real story graphs, which must have no faults, and over small broken
 * ones, each of which must yield its expected message. The constructor connects the checker to the
 * real assets, texts and game data, so a renamed asset, term or monster shows up here as an
 * unknown reference. The broken graphs are kept in Faulty, whose keys serve both as test names and
 * as expected messages.
 */
using MorvaneWorld.Content;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.Server.Tables;
using static MorvaneWorld.Graphs.TransitionEffects;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Content.Graphs;

public sealed class GraphCheckerTests
{
    /// <summary>
    /// Each key is the exact end of the message that its graph has to cause. Changing the wording
    /// in the checker means changing the key.
    /// </summary>
    private static readonly Dictionary<string, Action<GraphBuilder>> Faulty = new()
    {
        ["the port \"Lose\" of FightNode is open"] = g => Fight(g).Won(() => g.BackToMap().End("Win")),
        ["MarkNode cannot be reached"] = g =>
        {
            g.End("Early");
            g.Mark();
            g.End("Late");
        },
        ["the path to \"Done\" ends inside the enviro and on black"] = g => g.Enter(g.Monster("gravegnaw"), "meadow").End("Done"),
        ["the path to \"Done\" ends on black"] = g => g.Stage(FadeOutEffect()).End("Done"),
        ["UnloadEnviroNode is reached with the slot taken"] = g =>
        {
            var fight = Fight(g);
            fight.Won();
            fight.Lost().Leave().End("Done");
        },
        ["PrepareFightNode only works inside the enviro"] = g => g.Fight(g.Monster("gravegnaw")),
        ["a restart does not advance beyond MarkNode"] = g =>
        {
            // By day the path leads back to the mark that it came from without passing another
            // one, so a restart would gain nothing.
            var again = g.Mark();
            g.If(GraphQueries.IsDay, () => g.GoTo(again)).Enter(g.Monster("gravegnaw"), "meadow").BackToMap().End("Done");
        },
        ["unknown Monster \"lamp_eater\""] = g => g.Monster("lamp_eater"),
        ["unknown Address \"nowhere\""] = g => g.PlayAudio("nowhere"),
        ["unknown Term \"NO/TERM\""] = g => g.ShowCustomNotification("NO/TERM", NotificationType.Diary),
        ["unknown QuestExit \"Sucess\""] = g => g.EndQuestStep("Sucess").End("Done"),
        ["no path takes the quest exit \"Success\""] = g => g.End("Done"),
    };

    private readonly AssetTable assets = Feature.AllAssets();
    private readonly Rows rows = new GameData(GameData.DefaultFolder).Catalogue;
    private readonly Texts texts = GameTexts.Read();
    private readonly GraphChecker checker;

    /// <summary>
    /// Built here and not in an initializer, because the lambda reads the instance fields. Every
    /// kind other than Address and Term is looked up among the monsters' slugs.
    /// </summary>
    public GraphCheckerTests()
    {
        checker = new GraphChecker(reference => reference.Kind switch
        {
            ReferenceKind.Address => assets.Contains(reference.Value),
            ReferenceKind.Term => texts.Knows(reference.Value),
            _ => rows.Monsters.Exists(monster => monster.Slug == reference.Value),
        });
    }

    /// <summary>
    /// Hands over the keys alone; the test finds the builder again by its key.
    /// </summary>
    public static TheoryData<string> Faults => [.. Faulty.Keys];

    [Fact]
    public void Every_registered_graph_passes_the_checker()
    {
        using var game = new TestGame();
        var faults = GraphsFeature.Settings.All.SelectMany(graph => checker.Check(graph)).ToList();
        var addresses = assets.Addresses.Where(IsGraph).ToList();
        var store = new AssetStore(assets);
        foreach (var address in addresses)
        {
            var handle = store.Load<object>(address);
            // Loading goes on while frames run, so the wait has to advance the game itself.
            TestWait.Until(() => handle.IsDone, () => game.Frame());
            // The quest exits are known only for graphs of quest nodes; for others null is passed.
            if (handle.Result is ICheckedGraph graph)
                faults.AddRange(checker.Check(graph, QuestExitsOf(address)));
            if (handle.Result is QuestNodeSettings { CustomMorvaneSensesTitle: { Length: > 0 } title } && !texts.Knows(title))
                faults.Add($"{address}: unknown Term \"{title}\"");
        }

        // The opposite direction: the loop sees only graphs that exist, so quest nodes without one
        // are looked for here.
        faults.AddRange(rows.QuestNodes.Where(node => !addresses.Contains(AssetsPaths.GetBehaviourGraphPath(node.Name)))
            .Select(node => $"{node.Name}: this quest node has no graph"));
        // Shows that the filter in IsGraph still finds a known graph, so that the loop did not
        // pass for want of addresses.
        Assert.Contains(GraphsFeature.TrainingAddress, addresses);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Equal to its own distinct and sorted form means strictly ascending: 1, 2, 2 fails, and so
    /// does 2, 1.
    /// </summary>
    [Fact]
    public void Objectives_are_numbered_in_playing_order() =>
        Assert.All(StoryScenes.All.OfType<QuestPage>(), page => Assert.Equal(page.Stages.Distinct().Order(), page.Stages));

    [Theory]
    [MemberData(nameof(Faults))]
    public void Error_reports_graph_and_source_line(string fault)
    {
        // The only exit offered is "Success", which makes "Sucess" unknown and lets a graph
        // without any exit be reported.
        var faults = checker.Check(new Script<QuestInputs>("broken", (g, _) => Faulty[fault](g)), questExits: ["Success"]);
        // A broken graph may cause other messages too, but exactly one may end with the key. The
        // pattern contains this file's name, so the builders have to stay in it.
        Assert.Matches(
            @"^broken \(GraphCheckerTests\.cs:\d+\): ", Assert.Single(faults, line => line.EndsWith(fault, StringComparison.Ordinal)));
    }

    private static bool IsGraph(string address) =>
        address.StartsWith(AssetsPaths.ROOT + "/story/", StringComparison.Ordinal) && address.EndsWith(".asset", StringComparison.Ordinal);

    /// <summary>
    /// Enters the enviro first, since a fight outside of it is a fault of its own and would blur
    /// the others.
    /// </summary>
    private static FightStep Fight(GraphBuilder g) => g.Enter(g.Monster("gravegnaw"), "meadow").Fight(g.Monster("gravegnaw"));

    /// <summary>
    /// Null stands for an address that belongs to no quest node, while a node without outputs gives
    /// an empty list.
    /// </summary>
    private List<string>? QuestExitsOf(string address) =>
        rows.QuestNodes.Find(node => AssetsPaths.GetBehaviourGraphPath(node.Name) == address) is { } questNode
            ? [.. rows.QuestNodeOutputs.Where(output => output.QuestNodeId == questNode.Id).Select(output => output.Name)]
            : null;
}
