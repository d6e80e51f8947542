using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;
using MorvaneWorld.Journal;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>Builder methods for actions outside of the enviro's mechanics. None of them waits.</summary>
public static class ActionVerbs
{
    extension(GraphBuilder g)
    {
        // The story

        public GraphBuilder AddExpiringEffect(int effectId, int seconds) => g.Send(new AddPlayerModifierRequest(effectId, seconds));

        public GraphBuilder RemoveExpiringEffect(int effectId) => g.Send(new RemovePlayerModifierRequest(effectId));

        public GraphBuilder SetQuestObjective(string objective) => g.Send(new SetCurrentObjectiveRequest(objective));

        public GraphBuilder SetTrackedQuest(int questId) =>
            g.Do(() => g.Graph.Resolve<IStoryModule>().SetTrackedQuest(questId, manualToggle: false));

        /// <summary>Queues the graph of the nearest point of this quest node. It starts after the running chain.</summary>
        public GraphBuilder QueueStoryGraph(int questNodeId) => g.Fire(new QueueStoryGraph(questNodeId));

        public GraphBuilder TutorialEnded() => g.Fire(new TutorialFinishedSignal());

        public GraphBuilder GameAnalyticsProgression(ProgressionStatus status, string progressionId) => g.Do(() =>
        {
            var encounter = g.Graph.Resolve<IBehaviourGraphModule>().MainEventTracker?.Guid.ToString() ?? "null";
            g.Graph.Signals.SafeFire(new StoryStepAnalyticsEvent(new(encounter, progressionId, status)));
        });

        // Sound

        public GraphBuilder PlayAudio(string audioPath, string? id = null) =>
            g.Attach(new PlayAudioEffect(g.Needs(ReferenceKind.Address, audioPath), id));

        public GraphBuilder StopAudio(string id) => g.Fire(new StopAudioSignal(id));

        public GraphBuilder PlayAmbientMusicByCategories(TrackCategory category, params TrackCategory[] more) =>
            g.Fire(new PlayAmbientTrackSignal([category, .. more], optional: null));

        public GraphBuilder StopAmbientMusicByCategories(TrackCategory category, params TrackCategory[] more) =>
            g.Fire(new StopAmbientTrackSignal([category, .. more]));

        // The map

        /// <summary>Hidden until shown again or until the graph is interrupted.</summary>
        public GraphBuilder HideMap() => g.Attach(new HidingNode(
            graph => graph.Signals.SafeFire(new HideMap()), graph => graph.Signals.SafeFire(new ShowMap()))
        { Name = "HideMap" });

        public GraphBuilder ShowMap() => g.Fire(new ShowMap());

        /// <summary>Removes the tapped monster, or whatever else started the encounter, from the map.</summary>
        public GraphBuilder DespawnPOI() => g.Do(() =>
        {
            foreach (var poi in ((BehaviourGraph)g.Graph).Context.InjectedPOIs)
                poi.SpawnTime = int.MaxValue;
        });

        /// <summary>Plays the monster's death on the map where the graph was started.</summary>
        public GraphBuilder ShowDespawningMonster(Out<MonsterInstance> monster) => g.Do(() =>
        {
            var type = g.Graph.Resolve<IIntStorage<Monster>>().Find(monster.Value)?.Id ?? 0;
            g.Graph.Signals.SafeFire(new StoryMonsterDefeatedSignal(type, ((BehaviourGraph)g.Graph).Context.OnMapStartPosition));
        });

        /// <summary>
        /// Puts the player beside the place where the graph was started, so that they see a monster die there. A hunt starts up to 200 m away
        /// from it. Use it between leaving the enviro and fading in.
        /// </summary>
        public GraphBuilder ReachQuestPoint() => g.Do(() =>
        {
            // Monsters are up to 20 m long on the map.
            const float besideIt = 16;
            g.Graph.Resolve<WalkerControls>().JumpBeside(((BehaviourGraph)g.Graph).Context.OnMapStartPosition, besideIt);
        });

        // The UI

        /// <summary>Hidden until shown again or until the graph is interrupted.</summary>
        public GraphBuilder HideGUI() => g.Attach(new HidingNode(
            graph => graph.Resolve<GuiModule>().Hide(), graph => graph.Resolve<GuiModule>().Resume())
        { Name = "HideGUI" });

        public GraphBuilder ShowGUI() => g.Do(() => g.Graph.Resolve<GuiModule>().Resume());

        public GraphBuilder ToggleMedallion(bool enabled = true) => g.Fire(new ToggleMedallionSignal(enabled));

        public GraphBuilder ShowWindow(IWindowContent content) => g.Fire(new ShowWindow(content, hideCurrentWindow: true));

        public GraphBuilder ChangeQuestItemWindowData(QuestItemData item) => g.Fire(new ChangeQuestItemWindowDataSignal(item));

        /// <param name="questLog">Slug of the journal page that opens when the banner is tapped.</param>
        public GraphBuilder ShowCustomNotification(string term, NotificationType type, string? questLog = null, bool forceShowOnPopup = false)
        {
            g.Needs(ReferenceKind.Term, term);
            return g.Do(() =>
            {
                var message = g.Graph.Resolve<IFactDatabaseModule>().ReplaceFactTag(Texts.Translate(term)) ?? "";
                g.Graph.Signals.SafeFire(new ShowNotification(new HeadsUpNotificationData(message)
                {
                    Type = type,
                    ForceShowOnPopup = forceShowOnPopup,
                    ClickedAction = questLog is null ? null : OpenJournal,
                }));
            });

            void OpenJournal()
            {
                g.Graph.Signals.SafeFire(new CloseAllWindows());
                g.Graph.Signals.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Journal, new JournalPanelData(questLog)));
            }
        }

        public GraphBuilder ShowGlossaryUnreadNotification(string logSlug) =>
            g.Fire(new RegisterUnreadNotificationEvent<string>(Keys.Preset.JournalGlossaryNotifiContainerIds, logSlug));

        /// <summary>Marks an interaction of a quest item as new. The mark is saved.</summary>
        public GraphBuilder ShowJournalNotification(string logSlug, int itemId, string interactionSlug)
        {
            ArgumentException.ThrowIfNullOrEmpty(interactionSlug);
            return g.Fire(new RegisterClaimNotificationEvent<string>(MarksOf(logSlug, itemId), interactionSlug, IsPersistent: true));
        }

        /// <summary>Marks a quest item as new.</summary>
        public GraphBuilder ShowQuestItemSelfNotification(string logSlug, int itemId) =>
            g.ShowJournalNotification(logSlug, itemId, Keys.Helpers.ON_CLICK);

        /// <summary>Removes the marks of a quest item that the player has lost.</summary>
        public GraphBuilder ClearQuestItemNotifications(string logSlug, int itemId, params string[] interactionSlugs)
        {
            foreach (var slug in (string[])[Keys.Helpers.ON_CLICK, .. interactionSlugs])
                g.Fire(new UnregisterClaimNotificationEvent<string>(MarksOf(logSlug, itemId), slug));
            return g;
        }

        private GraphBuilder Send(IMethodMessageRequest request) =>
            g.Do(() => g.Graph.Resolve<IClientWorker>().Send(request), name: request.GetType().Name);
    }

    private static string[] MarksOf(string logSlug, int itemId) =>
        [.. Keys.Preset.JournalQuestNotifiContainerIds, logSlug, itemId.ToString(CultureInfo.InvariantCulture)];

    /// <summary>Hides a UI part, and shows it again if the graph is interrupted.</summary>
    private sealed class HidingNode(Action<TraversableGraph> hide, Action<TraversableGraph> show) : Node, IActionNode, IInterruptableNode
    {
        private bool hasHidden;

        public void TriggerAction()
        {
            hasHidden = true;
            hide(Graph);
        }

        /// <summary>Leaving the enviro shows everything automatically.</summary>
        public void Interrupt()
        {
            if (hasHidden && !Graph.Resolve<IEnviroModule>().IsActive)
                show(Graph);
            hasHidden = false;
        }
    }
}
