using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;
using MorvaneWorld.Investigations;

namespace MorvaneWorld.Content.Investigations;

/// <summary>
/// The definition of an investigation. Static properties of this type are registered automatically for the game, the gallery and the tests.
/// </summary>
public sealed class SceneScript(string name, string background) : IStoryScene
{
    private readonly List<(Vector3 From, Vector3 At, float Lens)> views = [];
    private readonly List<Piece> pieces = [];
    private readonly List<(Clue Clue, DialogBuilder Dialog)> clues = [];
    private readonly List<SceneAnimation> animations = [];
    private IValueChecker? endCondition;

    public string Name => name;

    public string Background => background;

    public IEnumerable<Clue> Clues => clues.Select(entry => entry.Clue);

    public GraphAsset<InvestigationGraph> Graph => new(name, Wire);

    public IEnumerable<(string Term, Wording Text)> Terms =>
        clues.SelectMany(entry => entry.Dialog.Terms.Append((TermOf(entry.Clue), entry.Clue.Title)));

    internal IReadOnlyList<(Vector3 From, Vector3 At, float Lens)> Views => views;

    internal IReadOnlyList<Piece> Pieces => pieces;

    internal IReadOnlyList<SceneAnimation> Animations => animations;

    /// <summary>
    /// Adds a camera, up to eight. Dragging to the left selects the next one. The target position is shown above the lines.
    /// </summary>
    /// <param name="lens">The vertical field of view in degrees. The horizontal one is about half of it.</param>
    public SceneScript View(Vector3 from, Vector3 at, float lens = 62) => Add(views, (from, at, lens));

    /// <summary>Adds objects that cannot be clicked.</summary>
    public SceneScript With(params Piece[] more) => Add(pieces, more);

    public SceneScript With(Clue clue) => With(clue.Piece).Add(clues, (clue, new DialogBuilder($"{name}_{clue.Name}", clue.Steps)));

    public SceneScript With(SceneAnimation animation) => Add(animations, animation);

    /// <summary>Defines when the end button is visible. By default, when all required clues have been found.</summary>
    public SceneScript EndsWhen(IValueChecker condition)
    {
        endCondition = condition;
        return this;
    }

    public void AddTo(AssetTable table)
    {
        table.AddSlow(AssetsPaths.GetInvestigationPath(name), () => SceneTemplate.Prepare(this));
        table.Add($"{AssetsPaths.INVESTIGATION_DIRECTORY_PATH}/{name}_graph.asset", Graph);
        clues.ForEach(entry => entry.Dialog.AddTo(table));
    }

    private string TermOf(Clue clue) => $"INVESTIGATIONS/{name}/{clue.Name}".ToUpperInvariant();

    private SceneScript Add<T>(List<T> list, params T[] items)
    {
        list.AddRange(items);
        return this;
    }

    private void Wire(GraphBuilder g)
    {
        g.Stop();
        // Creates all points first, because a clue can unlock a later one.
        var points = clues.ConvertAll(entry => g.Add(new InvestPointNode
        {
            Name = entry.Clue.Name,
            NameTerm = TermOf(entry.Clue),
            InitialActiveState = !entry.Clue.IsLocked,
            MessageComponents = [],
        }));
        foreach (var ((clue, dialog), point) in clues.Zip(points))
        {
            g.From(point.FollowingNode, () =>
            {
                if (!dialog.Wire(g).HasOpenPorts)
                    return;
                g.Do(() => point.WasExamined = true, name: "Found");
                if (!clue.IsRepeatable)
                    g.Attach(new PointToggleEnableNode(false, point));
                g.Attach(new EndOfPointInvestigationNode()).Stop();
            });
        }

        var needed = points.Where((_, index) => clues[index].Clue.IsNeeded).ToList();
        g.Add(new CanEndInvestigationNode(endCondition ?? new GraphCondition(_ => needed.TrueForAll(point => point.WasExamined))));
    }
}
