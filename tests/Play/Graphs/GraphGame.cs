using MorvaneWorld.Character;
using MorvaneWorld.Combat;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;

namespace MorvaneWorld.Tests.Play;

/// <summary>The whole game on the map, with a record of its graphs, and shortcuts to win or lose a fight.</summary>
public abstract class GraphGame : IDisposable
{
    protected GraphGame(bool isDeveloper = false, bool playsPrologue = false, string? contentFolder = null, bool simulatesAr = false)
    {
        Game = new(isDeveloper: isDeveloper, playsPrologue: playsPrologue, contentFolder: contentFolder, simulatesAr: simulatesAr);
        PlayAndRecord();
    }

    protected WholeGame Game { get; }

    protected BehaviourGraphModule Graphs => Game.Get<BehaviourGraphModule>();

    /// <summary>The completed graphs, as "graph:exit".</summary>
    protected List<string> Ends { get; } = [];

    /// <summary>The contents of all requested windows.</summary>
    protected List<IWindowContent> Windows { get; } = [];

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    public static void Kill(ICharacter character)
    {
        var health = character.GetModule<HealthModule>()!;
        // A skill gives the player a random chance to survive lethal damage.
        health.FinalBlow.Reset();
        health.DecreaseHealth(new Damage(1_000_000, Vulnerability.Type.Fire), HitType.Default, SwipeDirection.None);
    }

    protected void Start(Action<GraphBuilder> wire, int questNodeId = -1, long instanceId = -1) =>
        Assert.True(Graphs.StartQuestGraph(new Script<QuestInputs>("test", (g, _) => wire(g)), Vector3.Zero, questNodeId, instanceId));

    protected void Run(string command) => Game.Get<CommandRunner>().Run(command);

    /// <summary>Restarts the game and clears the records.</summary>
    protected void StartAgain()
    {
        Game.StartAgain();
        Ends.Clear();
        Windows.Clear();
        PlayAndRecord();
    }

    /// <summary>Checks that the local state equals the server's.</summary>
    protected void AssertSameAfterRestart()
    {
        var before = Possessions();
        StartAgain();
        Assert.Equal(before, Possessions());

        string Possessions() =>
            Game.Boot.GameScope!.Create<PlayerCommands>().Player() + string.Join(", ", KnownMonsters());
    }

    /// <summary>The bestiary as "monster: kills", with 0 for monsters that were only met.</summary>
    protected IReadOnlyList<string> KnownMonsters() =>
    [
        .. Game.Get<Catalogues>().Monsters.GetAll().Select(entry => Game.Get<BestiaryKnowledge>().GetKnowledge(entry.Value))
            .OfType<MonsterKnowledge>().OrderBy(known => known.Monster.Id).Select(known => $"{known.Monster.Slug}: {known.Kills}"),
    ];

    protected void AssertTold(string term) =>
        Assert.Equal(Texts.Translate(term), Assert.Single(Windows.OfType<MessageBoxContent>()).Message);

    private void PlayAndRecord()
    {
        Game.Play();
        Graphs.GraphEnded += (exit, name) => Ends.Add($"{name}:{exit}");
        Game.Signals.Subscribe<ShowWindow>(show => Windows.AddRange(show.MultiContent));
    }
}
