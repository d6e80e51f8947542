using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Starts the prepared fight and continues by its result. The end is reported to the server without waiting; graphs that need the response
/// can wait for this node with <c>g.Await(…)</c>.
/// </summary>
public sealed class FightNode : TraversableNode, IObservable, ISurrenderable
{
    /// <summary>The part of its health below which the monster is nearly defeated.</summary>
    private const float ClimaxHealth = 0.3f;

    private readonly PrepareFightNode preparation;
    private readonly FightOptions options;
    private readonly bool useServerCommunication;
    private CombatDetails? detailsAtEnd;
    private AttackTally attacks = null!;
    private bool isWaitingForResponse;

    /// <param name="useServerCommunication">Whether the server has opened this fight and grants its rewards.</param>
    public FightNode(PrepareFightNode preparation, bool useServerCommunication, FightOptions options)
    {
        this.preparation = preparation;
        this.options = options;
        this.useServerCommunication = useServerCommunication && !options.IsNestFight;
        Win = AddPort(nameof(Win));
        Lose = AddPort(nameof(Lose));
    }

    public event Action? ObservedValueChanged;

    public NodePort Win { get; }

    public NodePort Lose { get; }

    /// <summary>True when no response is pending.</summary>
    public bool ObservedValue => !isWaitingForResponse;

    public IResult? Result => preparation.Fight.Result;

    /// <summary>Kept after the fight is cleaned up, because the next fight can start from its state.</summary>
    public PlayerCharacter Player { get; private set; } = null!;

    public Enemy Enemy { get; private set; } = null!;

    /// <summary>The statistics of the previous fights of the chain, followed by its own.</summary>
    public IReadOnlyList<CombatDetails> CombatDetailsStack => [.. options.Previous?.Node.CombatDetailsStack ?? [], GetCombatDetails()];

    public override NodePort GetNextOutputPort() => Result switch
    {
        Graphs.Win => Win,
        Graphs.Lose => Lose,
        var other => throw new NotSupportedException($"{other?.GetType()} is not supported in fight node."),
    };

    public override void EnterNode()
    {
        Player = preparation.Fight.GetPlayer()!;
        Enemy = preparation.Fight.GetEnemy()!;
        attacks = new AttackTally(Player, Enemy, options.Previous?.Node.attacks);
        detailsAtEnd = null;
        isWaitingForResponse = false;
        if (preparation.Record is { } monster)
        {
            var giver = Graph.Resolve<RewardGiver>();
            if (!useServerCommunication && !options.IsNestFight && !giver.IsKnown(monster))
                Graph.Resolve<FightReports>().ReportMet(monster);
            giver.AddKills(monster, 0);
        }

        SetClimax(Enemy.HealthModule.GetHealthPercentage());
        Enemy.HealthModule.HealthChanged += SetClimax;
        Waits.OnEnd(() => Enemy.HealthModule.HealthChanged -= SetClimax);
        Player.FightEquipment.StartUsing();
        Waits.OnEnd(Player.FightEquipment.StopUsing);
        Waits.Subscribe<EnviroMechanicEnded>(OnFightEnded);
        Graph.Resolve<EnviroMechanicModule>().StartQueuedMechanic();
    }

    /// <param name="opponents">The monsters of the next attempt, if they are more than this one.</param>
    public string ExplainDefeat(IEnumerable<MonsterInstance>? opponents) => Graph.Resolve<DefeatReport>().Explain(
        attacks, Player, CombatDetailsStack, opponents?.Select(monster => monster.Type) ?? [Enemy.GetID()]);

    /// <summary>The statistics are read now, because the fight no longer exists when the response arrives.</summary>
    public bool Surrender(Action onResponseReceived)
    {
        detailsAtEnd = GetCombatDetails();
        var reports = Graph.Resolve<FightReports>();
        if (options.IsNestFight && this.Behaviour.Context.NestInstance is { } nest)
            reports.SurrenderNest(new(nest, Player.FightEquipment, CombatDetailsStack), onResponseReceived);
        else if (useServerCommunication)
            reports.Surrender(Report(), onResponseReceived);
        else
            return false;
        return true;
    }

    private CombatDetails GetCombatDetails() => detailsAtEnd ?? CombatDetailsReader.Read(Player, Enemy.GetID(), preparation.Fight.Duration);

    private FightReport Report() => new(preparation.EnemyMonsterInstance, Player, GetCombatDetails());

    private void SetClimax(float health) => Graph.Signals.SafeFire(new MusicClimaxSignal(health is > 0f and < ClimaxHealth));

    private void OnFightEnded()
    {
        detailsAtEnd = GetCombatDetails();
        var isWin = Result is Graphs.Win;
        if (!isWin || options.IsEndingFight)
            Graph.Signals.SafeFire(new StopAmbientSignal());

        if (useServerCommunication)
        {
            isWaitingForResponse = true;
            Graph.Resolve<FightReports>().End(Report(), isWin, Lasting, () =>
            {
                isWaitingForResponse = false;
                ObservedValueChanged?.Invoke();
            });
        }

        MoveOn();
    }
}
