using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Values that a script takes from the catalogue. They are looked up when a node reads them.</summary>
public static class DataVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>The same instance at every read. A monster that the catalogue lacks has only its slug.</summary>
        /// <param name="isListed">False for a monster of the story alone; its fight has to name its settings.</param>
        public Out<MonsterInstance> Monster(string slug, bool isListed = true)
        {
            if (isListed)
                g.Needs(ReferenceKind.Monster, slug);
            return Out.Once(() =>
                new MonsterInstance { Slug = slug, Type = g.Graph.Resolve<IIntStorage<Monster>>().FindBySlug(slug)?.Id ?? -1 });
        }

        public Out<IPresentationData> Npc(string slug) => new NonPoiInstanceData(slug);

        /// <summary>A sword, an armour, a bomb.</summary>
        public Out<T> Item<T>(int id)
            where T : Item => new(() => g.Graph.Resolve<IIntStorage<T>>().Get(id));

        /// <summary>An id may repeat: two bombs of a kind.</summary>
        public Out<IReadOnlyList<T>> Items<T>(params int[] ids)
            where T : Item => new(() => g.Graph.Resolve<IIntStorage<T>>().GetRange(ids));

        public Out<IReadOnlyList<CombatEffect>> Effects(params SerializableEffect[] effects) =>
            new(() => [.. effects.Select(effect => effect.Create(g.Graph.Container.Create<Effects>()))]);

        public Out<IReadOnlyList<Vulnerability>> Vulnerabilities(params SerializableVulnerability[] weaknesses) =>
            new(() => [.. weaknesses.Select(weakness => weakness.Create())]);
    }
}

/// <summary>A combat effect as a script names it.</summary>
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

/// <summary>A weakness as a script names it.</summary>
/// <param name="Power">Extra damage in percent.</param>
public sealed record SerializableVulnerability(Vulnerability.Type EffectType, int Power = 25)
{
    public Vulnerability Create() => new() { Id = (int)EffectType, Power = Power };
}
