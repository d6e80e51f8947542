using MorvaneWorld.Analytics;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Story;

/// <summary>Reports the beginning and the end of quest steps and lessons to analytics.</summary>
public static class StoryProgress
{
    /// <summary>Keys of <see cref="ProgressionEventKey"/> by the names of the scripts.</summary>
    public static IReadOnlyDictionary<string, string> Keys { get; } = new Dictionary<string, string>
    {
        ["s01_prologue_start"] = "INITIAL:DIALOG",
        ["s01_prologue_lessons"] = "INITIAL:COMBAT",
        ["s01_prologue_trail"] = "EXAM:COMBAT",
        ["s01_toll_house_notice"] = "S01MQ04:qi_journal",
        ["s01_toll_house_barrier"] = "S01MQ04:s01mq04_cursedone_01",
        ["s01_toll_house_penny"] = "S01MQ04:s01mq04_tracks_01",
        ["s01_toll_house_confession"] = "S01MQ04:s01mq04_cursedone_02",
        ["s01_toll_house_collector"] = "S01MQ04:s01mq04_cursedone_03",
        ["s01_hill_complaint"] = "S01HQ06:s01hq06_conversation",
        ["s01_hill_flautist"] = "S01HQ06:s01hq06_tracks",
        ["s01_hill_hollow"] = "S01HQ06:s01hq06_investigation",
        ["s01_hill_lodgers"] = "S01HQ06:s01hq06_attack_ig",
        ["s01_hill_repeat"] = "S01HQ06:s01hq06_troll_ig",
        ["s01_hill_awake"] = "S01HQ06:s01hq06_troll_attack",
    };

    public static void ReportStart(GraphBuilder g, string script)
    {
        if (Keys.TryGetValue(script, out var key))
            g.GameAnalyticsProgression(ProgressionStatus.Start, key);
    }

    /// <summary>Reports the completion when the server has accepted an end of the step. Call this after all ends have been added.</summary>
    public static void ReportEnds(GraphBuilder g, string script)
    {
        if (!Keys.TryGetValue(script, out var key))
            return;
        foreach (var end in g.Graph.Nodes.OfType<QuestEndRequestNode>().ToList())
            g.On(new OnNodeExitTriggerNode(end), () => g.GameAnalyticsProgression(ProgressionStatus.Complete, key));
    }
}
