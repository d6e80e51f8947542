using MorvaneWorld.Combat;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Builder methods that select equipment, run fights and complete nests.</summary>
public static class FightVerbs
{
    extension(GraphBuilder g)
    {
        /// <summary>Opens the preparation window. Closing it interrupts the graph.</summary>
        /// <param name="sendStandardServerRequest">Whether the monster is on the map, so that the server must open the fight.</param>
        public Out<IFightEquipment> Prepare(
            Out<MonsterInstance> monster, Transform? lookAt, bool sendStandardServerRequest = false, PreparationOptions? options = null)
        {
            var node = new CombatPreparationNode(monster, lookAt, sendStandardServerRequest, options ?? new());
            g.Then(node);
            return node.FightEquipmentOutput;
        }

        /// <summary>Opens the nest window for a scripted nest.</summary>
        public Out<IFightEquipment> PrepareNest(string titleTerm, IReadOnlyList<Out<MonsterInstance>> guardians, int gold, int exp)
        {
            var node = new NestUI(titleTerm, guardians, gold, exp);
            g.Then(node);
            return node.FightEquipmentOutput;
        }

        /// <summary>Equipment chosen by the script, without a window.</summary>
        public Out<IFightEquipment> Equipment(EquipmentOptions options)
        {
            foreach (var sign in options.Signs ?? [])
                g.Needs(ReferenceKind.Address, AssetsPaths.GetPathForScriptableSignFullPath(sign));
            return g.Add(new FightEquipmentNode(options)).FullEquipmentOutput;
        }

        /// <summary>
        /// Continue with <see cref="FightStep.Won"/> and <see cref="FightStep.Lost"/>. Without goals, the fight lasts until one side has no
        /// health left.
        /// </summary>
        /// <param name="useServerCommunication">Whether the server has opened this fight and grants its rewards.</param>
        /// <param name="beforeStart">Steps between creating the characters and starting the fight.</param>
        public FightStep Fight(
            Out<MonsterInstance> monster,
            Out<IFightEquipment>? equipment = null,
            bool useServerCommunication = false,
            FightGoal? win = null,
            FightGoal? lose = null,
            FightOptions? options = null,
            Action<FightStep>? beforeStart = null)
        {
            win = win ?? FightGoals.EnemyHP(0);
            lose = lose ?? FightGoals.PlayerHP(0);
            options = options ?? new();
            foreach (var term in (win & lose).Conditions.Select(condition => condition.NotificationKey).OfType<string>())
                g.Needs(ReferenceKind.Term, term);
            foreach (var patch in (options.SwordBrainPatches ?? []).Concat(options.PlayerBrainPatches ?? []))
                g.Needs(ReferenceKind.Address, AssetsPaths.GetBehaviourAssetPath(patch));
            if (options.MonsterSettings is { } settings)
                g.Needs(ReferenceKind.Address, settings);

            var preparation = new PrepareFightNode(monster, equipment, win, lose, options);
            var step = new FightStep(g, preparation, new FightNode(preparation, useServerCommunication, options));
            g.Then(preparation);
            beforeStart?.Invoke(step);
            g.Fork(step.Node);
            return step;
        }

        /// <summary>
        /// Tells the player what beat them, and what they could have used. Call it before returning to the map, so that it is the first banner
        /// there: others of the fight are queued already.
        /// </summary>
        /// <param name="guardians">All monsters of a nest, because the player will have to defeat all of them again.</param>
        public GraphBuilder ExplainDefeat(FightStep fight, IEnumerable<Out<MonsterInstance>>? guardians = null) => g.Do(() =>
            g.Graph.Signals.SafeFire(new ShowNotification(
                new HeadsUpNotificationData(fight.Node.ExplainDefeat(guardians?.Select(guardian => guardian.Value)))
                {
                    Type = NotificationType.Bestiary,
                    IsFirst = true,
                })));

        /// <summary>Reports the nest as cleared. Reward windows are shown after returning to the map.</summary>
        public GraphBuilder GetNestRewards(FightStep lastFight, IReadOnlyList<MonsterInstance> guardians) =>
            g.Then(new EndNestNode(lastFight.Node, guardians) { Name = "GetNestRewardsNode" });

        public GraphBuilder EndLostNestFight(FightStep lastFight) =>
            g.Then(new EndNestNode(lastFight.Node, null) { Name = "EndLostNestFightNode" });
    }
}
