using MorvaneWorld.Combat;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Builder methods for catalogue data. Values are looked up when a node reads them.</summary>
public static class DataVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Returns the same instance at every read. A monster that is not in the catalogue has only a slug.</summary>
        /// <param name="isListed">False for a monster that exists only in the story. Its fight must specify its settings.</param>
        public Out<MonsterInstance> Monster(string slug, bool isListed = true)
        {
            if (isListed)
                g.Needs(ReferenceKind.Monster, slug);
            return Out.Once(() =>
                new MonsterInstance { Slug = slug, Type = g.Graph.Resolve<IIntStorage<Monster>>().FindBySlug(slug)?.Id ?? -1 });
        }

        public Out<IPresentationData> Npc(string slug) => new NonPoiInstanceData(slug);

        /// <summary>A catalogue item, such as a sword, an armour or a bomb.</summary>
        public Out<T> Item<T>(int id)
            where T : Item => new(() => g.Graph.Resolve<IIntStorage<T>>().Get(id));

        /// <summary>Ids can be repeated, for example for two bombs of the same type.</summary>
        public Out<IReadOnlyList<T>> Items<T>(params int[] ids)
            where T : Item => new(() => g.Graph.Resolve<IIntStorage<T>>().GetRange(ids));

        public Out<IReadOnlyList<CombatEffect>> Effects(params SerializableEffect[] effects) =>
            new(() => [.. effects.Select(effect => effect.Create(g.Graph.Container.Create<Effects>()))]);

        public Out<IReadOnlyList<Vulnerability>> Vulnerabilities(params SerializableVulnerability[] weaknesses) =>
            new(() => [.. weaknesses.Select(weakness => weakness.Create())]);
    }
}

/// <summary>A combat effect as specified in scripts.</summary>
public sealed record SerializableEffect(EffectBehaviourType BehaviourType, int Power, ApplyTime ApplyTime = ApplyTime.OnStart)
{
    public CombatEffect Create(Effects factory) => factory.GetEffect(new()
    {
        ItemId = -1,
        EffectId = (int)BehaviourType,
        Power = Power,
        EffectApplyTypeId = (int)ApplyTime,
    });
}

/// <summary>A vulnerability as specified in scripts.</summary>
/// <param name="Power">Extra damage in percent.</param>
public sealed record SerializableVulnerability(Vulnerability.Type EffectType, int Power = 25)
{
    public Vulnerability Create() => new() { Id = (int)EffectType, Power = Power };
}
