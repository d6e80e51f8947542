using System.Runtime.CompilerServices;
using MorvaneWorld.Ar;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>Builder methods that open the enviro, run its mechanics and play transitions between them.</summary>
public static class EnviroVerbs
{
    private static readonly StageChange InEnviro = new(Needs: StageState.InEnviro);

    extension(GraphBuilder g)
    {
        /// <summary>Fades out and loads a location. The mechanic that follows fades in.</summary>
        public GraphBuilder Enter(
            Out<IPresentationData> subject, string background, BackgroundLoadParams? loadParams = null, bool forceAr = false)
        {
            if (background.Length > 0)
                g.Needs(ReferenceKind.Address, AssetsPaths.GetPathForBackgroundScene(background));
            return g.Then(new LoadEnviroNode(subject, background, loadParams ?? new(), forceAr)
            {
                StageChange = new(Sets: StageState.InEnviro | StageState.OnBlack),
            });
        }

        [OverloadResolutionPriority(1)]
        public GraphBuilder Enter(
            Out<MonsterInstance> monster, string background, BackgroundLoadParams? loadParams = null, bool forceAr = false) =>
            g.Enter(monster.Select<IPresentationData>(instance => instance), background, loadParams, forceAr);

        /// <summary>Returns to the map without fading.</summary>
        public GraphBuilder Leave() => g.Then(new UnloadEnviroNode
        {
            StageChange = new(Clears: StageState.InEnviro, Needs: StageState.InEnviro, Forbids: StageState.SlotTaken),
        });

        /// <summary>Removes the actors of the last mechanic, and frees its slot.</summary>
        public GraphBuilder CleanUpEnviroMechanic() =>
            g.Do(() => g.Graph.Resolve<EnviroMechanicModule>().CleanUpMechanic(), new(Clears: StageState.SlotTaken));

        /// <summary>Plays effects one after another, and waits for them.</summary>
        public GraphBuilder Stage(params TransitionEffect[] effects) =>
            g.Then(new TransitionNode(TransitionEffects.SequentialEffectRunner(effects)));

        /// <summary>Plays effects in parallel to the graph, without waiting. They are stopped at the end of the graph.</summary>
        public GraphBuilder PlaySimpleTransition(params TransitionEffect[] effects)
        {
            var sequence = TransitionEffects.SequentialEffectRunner(effects);
            var transition = new GraphAsset<TraversableGraph>("transition", side => side.Stage(sequence).End(""));
            return g.Attach(new ActionNode(node =>
            {
                var graph = transition.Copy();
                graph.BuildGraph(node.Graph.Container);
                node.Lasting.OnEnd(graph.CleanUpGraph);
                graph.StartGraph();
            })
            { Name = "PlaySimpleTransition", StageChange = sequence.StageChange });
        }

        /// <summary>Shows a monster or character until the player leaves, which interrupts the graph.</summary>
        public void Present(Out<IPresentationData> subject) => g.Then(new PresentationNode(subject)).Stop();

        public GraphBuilder Dialog(string npc, string dialogName, string secondNpc = "", PositionOffset? offset = null) =>
            g.Then(new DialogNode(npc, secondNpc, g.Needs(ReferenceKind.Address, AssetsPaths.GetDialogGraphPath(dialogName)), offset));

        public GraphBuilder Investigate(string slug)
        {
            g.Needs(ReferenceKind.Address, AssetsPaths.GetInvestigationPath(slug));
            return g.Then(new InvestigationNode(slug));
        }

        public GraphBuilder Cutscene(string name) =>
            g.Then(new CutsceneNode(g.Needs(ReferenceKind.Address, AssetsPaths.GetCutsceneSettingsPath(name)))
            {
                StageChange = new(Clears: StageState.OnBlack),
            });

        public GraphBuilder CutsceneCleanup() => g.Do(() => g.Graph.Resolve<ICutscenePlayer>().CleanUp());

        public GraphBuilder AddProp(string propPath)
        {
            g.Needs(ReferenceKind.Address, propPath);
            return g.Do(() => g.Graph.Resolve<IBackgroundManager>().SpawnProp(propPath), InEnviro);
        }

        public GraphBuilder SetBackgroundDetailsActive(bool active) =>
            g.Do(() => g.Graph.Resolve<IBackgroundManager>().SetDetailsActive(active), InEnviro);

        public GraphBuilder ToggleEnviroLight(bool enabled) => g.Fire(new ToggleEnviroLightSignal(enabled));

        public GraphBuilder ToggleEnviroUI(bool visible) => g.Fire(new DirectFadeEnviroUi(visible));

        /// <summary>Sets the creature whose footprints are shown on the floor in AR.</summary>
        public GraphBuilder SetupFootprint(Out<IPresentationData> subject) => g.Attach(new ActionNode(node => CharacterSettingsLookup.Find(
            node, node.Lasting, subject.Value, settings => node.Graph.Signals.SafeFire(new SetupFootprintsSignal(settings?.Footprint))))
        {
            Name = "SetupFootprint",
        });

        /// <summary>Replaces the model's clips of the given names.</summary>
        public GraphBuilder SwapMonsterAnimations(Out<SceneObject> model, params AnimationSwapData[] swaps) => g.Do(() =>
        {
            var animator = model.Value.GetComponent<Animator>();
            foreach (var swap in swaps)
            {
                if (animator?.Plan?.Clips.FirstOrDefault(clip => clip.Name == swap.BaseName) is { } baseClip)
                    animator.Override(baseClip, swap.SwapClip);
            }
        });
    }
}

public sealed record AnimationSwapData(string BaseName, Clip SwapClip);
