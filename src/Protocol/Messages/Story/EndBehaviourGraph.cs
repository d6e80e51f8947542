/*
 * Carries the end of a behaviour graph in a request and what it brought the player in a response.
 * Both messages list their content in Describe, where each wire call gets the current value and
 * its result is stored back, so one description can serve reading and writing. The calls pass no
 * names, so their order is the format: sender and receiver must agree on it. The response starts
 * with a success flag that decides whether the rest follows.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Reports the output through which the player left a behaviour graph, and the facts that changed in it.</summary>
public sealed class EndBGRequest(long questNodeInstanceId = 0, string outputName = "", IReadOnlyDictionary<int, int>? facts = null)
    : MethodMessageRequestBase(Method.EndBehaviourGraph)
{
    public long QuestNodeInstanceId { get; private set; } = questNodeInstanceId;
    public string OutputName { get; private set; } = outputName;
    /// <summary>
    /// Null becomes an empty map, so the request can be created without arguments and then filled
    /// by Describe.
    /// </summary>
    public IReadOnlyDictionary<int, int> Facts { get; private set; } = facts ?? new Dictionary<int, int>();

    public override void Describe(Wire wire)
    {
        QuestNodeInstanceId = wire.Long(QuestNodeInstanceId);
        OutputName = wire.String(OutputName);
        Facts = wire.Map(Facts, WireType.Int, WireType.Int);
    }
}

/// <summary>The next quest steps and the rewards. Maps of items contain amounts by item id. If it failed, only the flag is sent.</summary>
public sealed class EndBehaviourGraphResponse() : MethodMessageResponseBase(Method.EndBehaviourGraph)
{
    /// <summary>
    /// One empty map is shared by all responses as the default of their item maps. Describe
    /// replaces the property and not its content; adding entries to this map would show in every
    /// response.
    /// </summary>
    private static readonly IReadOnlyDictionary<int, int> Nothing = new Dictionary<int, int>();

    public bool Success { get; set; }

    /// <summary>Places whose content has changed.</summary>
    public IReadOnlyList<Location> Locations { get; set; } = [];

    /// <summary>All active quest steps.</summary>
    public IReadOnlyList<QuestNodeInstance> QuestNodeInstances { get; set; } = [];

    public int Exp { get; set; }
    public int SoftCurrency { get; set; }
    public IReadOnlyDictionary<int, int> Potions { get; set; } = Nothing;
    public IReadOnlyDictionary<int, int> Bombs { get; set; } = Nothing;
    public IReadOnlyDictionary<int, int> Oils { get; set; } = Nothing;
    public IReadOnlyDictionary<int, int> Lures { get; set; } = Nothing;
    public IReadOnlyDictionary<int, int> SensesPotions { get; set; } = Nothing;

    /// <summary>Number of kills by monster id.</summary>
    public IReadOnlyDictionary<int, int> BestiaryEntries { get; set; } = Nothing;

    public IReadOnlyDictionary<int, int> Ingredients { get; set; } = Nothing;
    public IReadOnlyList<int> Armors { get; set; } = [];
    public IReadOnlyList<int> Swords { get; set; } = [];

    /// <summary>Remaining lifetime in seconds by instance id.</summary>
    public IReadOnlyDictionary<long, int> ExpiringQuestNodeInstances { get; set; } = new Dictionary<long, int>();

    /// <summary>
    /// Built anew on each read from SoftCurrency and not passed to the wire itself. With
    /// SoftCurrency 150 it is { 2: 150 }; an amount of 0 still gives an entry.
    /// </summary>
    public IReadOnlyDictionary<int, int> Currencies => new Dictionary<int, int> { [(int)CurrencyType.SoftCurrency] = SoftCurrency };

    public override void Describe(Wire wire)
    {
        // Stores the flag before testing it. On false the other properties keep their values, so
        // empty lists mean "nothing" only if Success is true.
        if (!(Success = wire.Bool(Success)))
            return;
        Locations = wire.List(Locations);
        QuestNodeInstances = wire.List(QuestNodeInstances);
        Exp = wire.Int(Exp);
        SoftCurrency = wire.Int(SoftCurrency);
        Potions = wire.Map(Potions, WireType.Int, WireType.Int);
        Bombs = wire.Map(Bombs, WireType.Int, WireType.Int);
        Oils = wire.Map(Oils, WireType.Int, WireType.Int);
        Lures = wire.Map(Lures, WireType.Int, WireType.Int);
        SensesPotions = wire.Map(SensesPotions, WireType.Int, WireType.Int);
        BestiaryEntries = wire.Map(BestiaryEntries, WireType.Int, WireType.Int);
        Ingredients = wire.Map(Ingredients, WireType.Int, WireType.Int);
        Armors = wire.List(Armors);
        Swords = wire.List(Swords);
        // The keys are long here, unlike in the maps above, because they are instance ids and not
        // item ids.
        ExpiringQuestNodeInstances = wire.Map(ExpiringQuestNodeInstances, WireType.Long, WireType.Int);
    }
}
