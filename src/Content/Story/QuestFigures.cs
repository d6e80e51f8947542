/*
 * Pairs the settings of each quest point with the model behind them. Steps take a setting from
 * here, and AddTo registers a builder under the same PrefabPath, so both sides get their path from
 * Figure and cannot drift apart. Signpost is the exception: its address comes from MapFigures.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Story;

/// <summary>The models of quest points on the map.</summary>
public static class QuestFigures
{
    internal const string LoafIcon = "icon_marker_loaf";

    /// <summary>
    /// Both Monster and AddTo read this list, so a slug that is accepted also has a registered
    /// model.
    /// </summary>
    private static readonly string[] Monsters = ["ditch_hound", "toll_keeper", "cellar_clicker", "grandfather_hill"];

    /// <summary>Also used for automatic, hidden and hunt points, which have no visible model.</summary>
    public static QuestNodeSettings Signpost { get; } = new() { PrefabPath = MapFigures.SignpostAddress };

    public static QuestNodeSettings Penny { get; } = Figure("penny");

    /// <summary>Somebody whom the player can visit, but need not.</summary>
    public static QuestNodeSettings BakerWithLoaf { get; } = Figure("baker_with_loaf") with
    {
        CustomMorvaneSensesIconPath = LoafIcon + "_plain",
        CustomMorvaneSensesTitle = DialogCast.NameTerm(Cast.Villager),
        PointByTargetTrackingArrow = false,
    };

    public static QuestNodeSettings Person(CastMember member) =>
        Figure(member.Slug) with { CustomMorvaneSensesTitle = DialogCast.NameTerm(member) };

    /// <summary>
    /// An unlisted slug throws here, at the step that names it. The invariant upper case keeps the
    /// key independent of the system language: "ditch_hound" gives "MONSTERS/NAMES/DITCH_HOUND".
    /// </summary>
    public static QuestNodeSettings Monster(string slug) => Monsters.Contains(slug)
        ? Figure(slug) with { CustomMorvaneSensesTitle = $"MONSTERS/NAMES/{slug.ToUpperInvariant()}" }
        : throw new ArgumentException($"Add \"{slug}\" to {nameof(QuestFigures)}.", nameof(slug));

    public static void AddTo(AssetTable table)
    {
        table.AddSlow(Penny.PrefabPath, () => MapFigures.QuestPoint(StoryProps.Penny.Template, height: 1, radius: 0.6f));
        table.AddSlow(BakerWithLoaf.PrefabPath, MapPeople.BakerWithLoaf);
        foreach (var member in Cast.All)
            table.AddSlow(Person(member).PrefabPath, () => MapPeople.Of(member));
        foreach (var slug in Monsters)
        {
            table.AddSlow(Monster(slug).PrefabPath, () =>
            {
                // Runs inside the builder, before the figure is made, and not during registration.
                CreatureTemplate.Prepare(slug, coarse: true);
                return MapFigures.Monster(slug);
            });
        }
    }

    private static QuestNodeSettings Figure(string name) => new() { PrefabPath = $"{AssetsPaths.MAP_ASSETS_PATH}/quest/prefab_{name}.prefab" };
}
