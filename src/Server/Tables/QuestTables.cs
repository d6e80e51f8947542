using System.Text.Json.Serialization;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Tables;

/// <summary>How the steps of the story stand on the map, and what they pay.</summary>
public sealed record QuestTables(
    IReadOnlyList<QuestStep> Steps, IReadOnlyList<QuestReward> Rewards, IReadOnlyList<QuestKill> Kills, IReadOnlyList<QuestModifier> Modifiers)
{
    /// <summary>A node without a row has the defaults.</summary>
    public QuestStep StepOf(int questNodeId) => Steps.FirstOrDefault(step => step.QuestNodeId == questNodeId) ?? new(questNodeId);
}

/// <summary>The point of a quest node.</summary>
/// <param name="DelaySeconds">How long an automatic point waits after it was placed.</param>
/// <param name="MinDistance">Metres from the step before it.</param>
public sealed record QuestStep(
    int QuestNodeId,
    [property: JsonConverter(typeof(JsonStringEnumConverter))] PoiDisplayMode DisplayMode = PoiDisplayMode.Normal,
    int DelaySeconds = 0,
    int MinDistance = 60,
    int MaxDistance = 150)
{
    /// <summary>The player has to walk to it. All other points come to the player.</summary>
    public bool IsFixed => DisplayMode is PoiDisplayMode.Normal or PoiDisplayMode.Hunt;
}

/// <summary>
/// A monster that counts as killed when a step is left by this exit, or only as met with an amount of 0.
/// Story fights are not reported by themselves.
/// </summary>
public sealed record QuestKill(int QuestNodeOutputId, int MonsterId, int Amount = 1);

/// <summary>A timed effect that the steps of a running quest may ask for.</summary>
public sealed record QuestModifier(int QuestId, int PlayerModifierId, int MaxSeconds);

/// <summary>A reward for leaving a step of a quest by this exit.</summary>
public sealed record QuestReward(int QuestNodeOutputId, ItemTypeIds ItemTypeId, int ItemId, int Amount, int Experience = 0)
    : Reward(ItemTypeId, ItemId, Amount);
