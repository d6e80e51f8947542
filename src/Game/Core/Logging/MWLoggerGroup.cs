/*
 * MWLoggerSettings looks groups up by member name, not by number, so a renamed member no longer
 * matches its entry in the file and counts as disabled until that is renamed too.
 */
namespace MorvaneWorld.Core;

/// <summary>Groups of the developer log, which can be enabled by name.</summary>
public enum MWLoggerGroup
{
    Netforge = 0,
    AddressableAssets = 1,
    DeviceState = 2,
    Analytics = 3,
    StoryGraphsRuntime = 4,
    StoryGraphsEditor = 5,
    Animation = 6,
    Audio = 7,
    Fight = 8,
    AR = 9,
    Map = 10,
    Inventory = 11,
    Player = 12,
    DailyContract = 13,
    DataManager = 14,
    Dialog = 15,
    Camera = 16,
    Story = 17,
    Other = 18,
    GUI = 19,
    Cache = 20,
    DOXA = 21,
    PAD = 22,
    SeasonContract = 23,
    Transactions = 24,
}
