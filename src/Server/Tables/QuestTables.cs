using System.Text.Json.Serialization;

namespace MorvaneWorld.Server.Tables;

/// <summary>Positions and rewards of quest steps.</summary>
public sealed record QuestTables(
    IReadOnlyList<QuestStep> Steps, IReadOnlyList<QuestReward> Rewards, IReadOnlyList<QuestKill> Kills, IReadOnlyList<QuestModifier> Modifiers)
{
    /// <summary>The settings of a quest node. A node without a row has the defaults.</summary>
    public QuestStep StepOf(int questNodeId) => Steps.FirstOrDefault(step => step.QuestNodeId == questNodeId) ?? new(questNodeId);
}

/// <summary>Settings of a quest step on the map.</summary>
/// <param name="DelaySeconds">Delay in seconds after which an automatic step starts.</param>
/// <param name="MinDistance">Minimum distance from the previous step in metres.</param>
/// <param name="BesideGiverOf">
/// If set, the step is placed in sight of the person who gives this quest, where that is possible.
/// </param>
public sealed record QuestStep(
    int QuestNodeId,
    [property: JsonConverter(typeof(JsonStringEnumConverter))] PoiDisplayMode DisplayMode = PoiDisplayMode.Normal,
    int DelaySeconds = 0,
    int MinDistance = 60,
    int MaxDistance = 150,
    int BesideGiverOf = 0)
{
    /// <summary>Whether the player has to walk to it. All other steps start at the player's position.</summary>
    public bool IsFixed => DisplayMode is PoiDisplayMode.Normal or PoiDisplayMode.Hunt;
}

/// <summary>
/// A monster that counts as killed when a step is left through this output. The client does not report the results of quest fights.
/// </summary>
public sealed record QuestKill(int QuestNodeOutputId, int MonsterId, int Amount = 1);

/// <summary>A timed modifier that the steps of a running quest may grant.</summary>
public sealed record QuestModifier(int QuestId, int PlayerModifierId, int MaxSeconds);

/// <summary>A reward for leaving a quest step through this output.</summary>
public sealed record QuestReward(int QuestNodeOutputId, ItemTypeIds ItemTypeId, int ItemId, int Amount, int Experience = 0)
    : Reward(ItemTypeId, ItemId, Amount);
