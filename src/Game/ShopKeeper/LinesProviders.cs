using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using WeatherCode = MorvaneWorld.Protocol.GetWeatherResponse.WeatherCode;

namespace MorvaneWorld.ShopKeeper;

/// <param name="EntryDialogGraph">The short line that is played immediately.</param>
/// <param name="EnviroDialogGraph">The longer dialogue that the player can start.</param>
public sealed record ShopConversationData(GraphAsset<DialogGraph> EntryDialogGraph, Script<QuestInputs>? EnviroDialogGraph = null);

public interface ILinesProvider
{
    /// <summary>Providers with lower values are checked first.</summary>
    int Priority { get; }

    /// <param name="saveUsed">Whether the line will be played and must be marked as used. False only checks for one.</param>
    ShopConversationData? GetLine(bool saveUsed);
}

/// <summary>Provides the line for the current state of the story, at every visit.</summary>
public sealed class StoryLinesProvider(ShopKeeperLines lines, IFactDatabaseModule facts) : ILinesProvider
{
    public int Priority => 10;

    public ShopConversationData? GetLine(bool saveUsed) =>
        Math.Abs((long)facts.GetFact(FactDatabaseKeys.ORVIK_IN_SHOP_LINES_ID)) is not 0 and var id
        && lines.Story.FirstOrDefault(line => line.Id == id) is { } current
            ? new(current.ShortLine, current.DetailsDialog)
            : null;
}

/// <summary>Provides one remark after each change of weather or time of day.</summary>
public sealed class WeatherLinesProvider(ShopKeeperLines lines, WeatherModule weather) : ILinesProvider
{
    private (WeatherCode Code, TimeOfDay TimeOfDay)? used;

    public int Priority => 30;

    public ShopConversationData? GetLine(bool saveUsed)
    {
        if (weather.CurrentWeatherConditions is not { } sky || used == (sky.Code, sky.TimeOfDay))
            return null;
        if (saveUsed)
            used = (sky.Code, sky.TimeOfDay);
        var fitting = lines.Weather.Where(line => Allows(line.Codes, sky.Code) && Allows(line.TimeOfDay, sky.TimeOfDay)).ToList();
        return fitting.Count == 0 ? null : new((saveUsed ? Host.Current.Chance.Pick(fitting) : fitting[0]).ShortLines);
    }

    private static bool Allows<T>(IReadOnlyList<T> allowed, T value) => allowed.Count == 0 || allowed.Contains(value);
}

/// <summary>Provides one greeting per session.</summary>
public sealed class WelcomeLinesProvider(ShopKeeperLines lines) : ILinesProvider
{
    private bool used;

    public int Priority => 40;

    public ShopConversationData? GetLine(bool saveUsed)
    {
        if (used || lines.Welcome.Count == 0)
            return null;
        used = saveUsed;
        return new(saveUsed ? Host.Current.Chance.Pick(lines.Welcome) : lines.Welcome[0]);
    }
}
