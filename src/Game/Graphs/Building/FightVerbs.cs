using MorvaneWorld.Combat;
using MorvaneWorld.Platform;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Verbs that equip the player, run a fight and close a nest.</summary>
public static class FightVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Shows the preparation window. Closing it interrupts the graph.</summary>
        /// <param name="asksServer">The monster stands on the map, so the server has to open the fight.</param>
        public Out<IFightEquipment> Prepare(
            Out<MonsterInstance> monster, Transform? lookAt, bool asksServer = false, PreparationOptions? options = null)
        {
            var node = new CombatPreparationNode(monster, lookAt, asksServer, options ?? new());
            g.Then(node);
            return node.FightEquipmentOutput;
        }

        /// <summary>Shows the nest window for a nest that the script makes up.</summary>
        public Out<IFightEquipment> PrepareNest(IReadOnlyList<Out<MonsterInstance>> guardians, int gold, int exp)
        {
            var node = new NestUI(guardians, gold, exp);
            g.Then(node);
            return node.FightEquipmentOutput;
        }

        /// <summary>Equipment that the script chooses, without a window.</summary>
        public Out<IFightEquipment> Equipment(EquipmentOptions options)
        {
            foreach (var sign in options.Signs ?? [])
                g.Needs(ReferenceKind.Address, AssetsPaths.GetPathForScriptableSignFullPath(sign));
            return g.Add(new FightEquipmentNode(options)).FullEquipmentOutput;
        }

        /// <summary>Go on with <see cref="FightStep.Won"/> and <see cref="FightStep.Lost"/>. Without goals it is to the death.</summary>
        /// <param name="reports">The server has opened this fight and pays for it.</param>
        /// <param name="beforeStart">Steps between the placing of the characters and the start.</param>
        public FightStep Fight(
            Out<MonsterInstance> monster,
            Out<IFightEquipment>? equipment = null,
            bool reports = false,
            FightGoal? win = null,
            FightGoal? lose = null,
            FightOptions? options = null,
            Action<FightStep>? beforeStart = null)
        {
            (win, lose, options) = (win ?? FightGoals.EnemyHealth(0), lose ?? FightGoals.PlayerHealth(0), options ?? new());
            foreach (var term in (win & lose).Conditions.Select(condition => condition.NotificationKey).OfType<string>())
                g.Needs(ReferenceKind.Term, term);
            foreach (var patch in (options.SwordBrainPatches ?? []).Concat(options.PlayerBrainPatches ?? []))
                g.Needs(ReferenceKind.Address, AssetsPaths.GetBehaviourAssetPath(patch));
            if (options.MonsterSettings is { } settings)
                g.Needs(ReferenceKind.Address, settings);

            var preparation = new PrepareFightNode(monster, equipment, win, lose, options);
            var step = new FightStep(g, preparation, new FightNode(preparation, reports, options));
            g.Then(preparation);
            beforeStart?.Invoke(step);
            g.Fork(step.Node);
            return step;
        }

        /// <summary>Reports the nest as cleared. The windows of its rewards show once the map is back.</summary>
        public GraphBuilder GetNestRewards(FightStep lastFight, IReadOnlyList<MonsterInstance> guardians) =>
            g.Then(new EndNestNode(lastFight.Node, guardians) { Name = "GetNestRewardsNode" });

        public GraphBuilder EndLostNestFight(FightStep lastFight) =>
            g.Then(new EndNestNode(lastFight.Node, null) { Name = "EndLostNestFightNode" });
    }
}
