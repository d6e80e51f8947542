/*
 * Adds the steps of an encounter to WholeGame: preparing, fighting, surrendering, collecting
 * rewards and returning to the map. They build on each other: UntilWindow and ClickWhenShown wait
 * for something to be usable, StartPreparedFight ends in UntilFight, and FightToTheEnd starts with
 * it. Several pass Until a condition that also acts, by clicking or pressing a key each time it is
 * evaluated. The steps need the game in the right phase, as each waits for its own window or
 * fight.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Player actions during encounters, with the pointer unless stated otherwise.</summary>
public static class Encounters
{
    extension(WholeGame game)
    {
        /// <summary>The running fight, or null.</summary>
        public FightNode? RunningFight => game.Get<BehaviourGraphModule>().CurrentGraph?.CurrentNodeOfType<FightNode>();

        /// <summary>Waits until a window of this type is visible and its animation has ended.</summary>
        public T UntilWindow<T>()
            where T : Component, IWindow
        {
            game.Until(() => game.Host.Scenes.Find<T>()?.IsShown() == true && game.IsListening);
            game.Frames(45);
            return game.Host.Scenes.Find<T>()!;
        }

        /// <summary>Waits until the button is visible and its animation has ended, and clicks it.</summary>
        public void ClickWhenShown(Button button)
        {
            game.Until(CanBeClicked);
            game.Frames(45);
            // Checked again, because something may have covered or moved the button during the 45
            // frames.
            game.Until(CanBeClicked);
            game.Click(button);

            bool CanBeClicked() => game.IsListening && game.IsReachable(button);
        }

        /// <summary>Starts the fight with the default preparation.</summary>
        public FightNode StartPreparedFight()
        {
            game.ClickWhenShown(game.UntilWindow<CombatPreparationWindow>().Controller.FightButton);
            return game.UntilFight();
        }

        /// <summary>Uses the recommended potions and oils that the player owns.</summary>
        public void UseRecommendedItems(CombatPreparationController preparation)
        {
            // The filter runs slot by slot while the loop goes on, so a slot that has changed its
            // state through an earlier item is skipped.
            foreach (var slot in preparation.RecommendedSlots.Where(slot => slot.State == RecommendedConsumableSlot.ItemState.UseFromInventory))
            {
                game.ClickWhenShown(slot.SlotButton!);
                game.ClickWhenShown(game.UntilWindow<InventoryItemWindow>().ActionButton);
                // The next slot has to wait until this use has reached the preparation.
                game.Until(() => slot.State != RecommendedConsumableSlot.ItemState.UseFromInventory && game.IsListening);
            }
        }

        /// <summary>Clicks through the lines of somebody who speaks before the fight.</summary>
        public FightNode UntilFight()
        {
            game.Until(() =>
            {
                // Clicks only while the panel takes the pointer and offers no responses, because
                // choosing one is left to the caller.
                if (game.Host.Scenes.Find<DialogPanel>() is { Root.BlocksPointer: true } panel && !panel.OfferedResponses.Any())
                    game.ClickAt(game.Host.Screen.Size * new Vector2(0.5f, 0.7f));
                // Also stops when the graph is no longer busy, so that an encounter without a
                // fight ends in the exception below, along with the recorded problems.
                return game.RunningFight is not null || !game.Get<IBehaviourGraphModule>().IsBusy;
            });
            return game.RunningFight ?? throw new InvalidOperationException("No fight began.\n" + string.Join('\n', game.Problems));
        }

        /// <summary>Plays the fight well: strong attacks, perfect parries, signs whenever ready, and finishers.</summary>
        public void FightToTheEnd()
        {
            // Below caution no new attack is begun, and the parry is pressed once the hit is less
            // than parryLead away. With a hit due in 0.7 the player waits until 0.22 is left,
            // presses, and holds until the time to the next hit is above 0.75.
            const float caution = 0.75f, parryLead = 0.22f;
            var fight = game.UntilFight();
            var middle = game.Host.Screen.Size / 2;
            var reach = new Vector2(game.Host.Screen.Size.X / 4, 0);
            var attack = fight.Enemy.AttackModule;
            var signs = fight.Player.GetModule<SignsModule>();
            var nextBlow = 0.0;
            game.Until(() =>
            {
                // A finisher waits for clicks instead of swipes, so it is checked before anything
                // else.
                if (fight.Player.SwordModule.CurrentState?.ToString()?.Contains("Finisher", StringComparison.Ordinal) == true)
                {
                    game.Frames(10);
                    game.ClickAt(middle);
                }
                else if (attack.TimeToHit < caution)
                {
                    // A time that jumps above caution means that this blow will not come, so the
                    // wait ends then too. The press that follows is released at once.
                    game.Until(() => IsOver() || attack.TimeToHit < parryLead || attack.TimeToHit > caution);
                    game.Host.Input.PressPointer(middle);
                    game.Until(() => IsOver() || attack.TimeToHit > caution);
                    game.Host.Input.ReleasePointer(middle);
                    game.Frames(2);
                }
                else if (game.Host.Clock.RealTime >= nextBlow)
                {
                    // The sign flips before each swipe, so the strokes alternate: the first runs
                    // from right to left, the next from left to right.
                    reach = -reach;
                    nextBlow = game.Host.Clock.RealTime + 0.85;
                    // Drawing a sign takes more than 45 frames without a parry, so it is begun
                    // only with more than 2 left until the next hit.
                    if (signs?.CooldownController.CanBeCasted() == true && attack.TimeToHit > 2 && game.Host.Scenes.Find<SignsController>() is not null)
                        game.CastSign();
                    else
                        game.Swipe(middle - reach, middle + reach);
                }

                return IsOver();
            });

            // Compared with the fight from the start, so that a following fight also counts as the
            // end of this one.
            bool IsOver() => game.RunningFight != fight;
        }

        /// <summary>Opens sign drawing and draws the first sign.</summary>
        public void CastSign()
        {
            game.Click(game.Host.Scenes.Find<SignsController>()!.Button);
            game.Frames(45);
            var line = SignAssets.All[0].GestureList[0].Gesture.Lines[0];
            var middle = game.Host.Screen.Size / 2;
            // The points are moved so that 0.5 becomes the middle of the screen, and then scaled:
            // (1, 0.5) ends up 300 to the right of it. A closed line gets its first point again at
            // the end.
            Vector2[] way = [.. line.Points.Concat(line.Points.Take(line.ClosedLine ? 1 : 0)).Select(point => middle + (point - new Vector2(0.5f)) * 600)];
            game.Host.Input.PressPointer(way[0]);
            Array.ForEach(way, game.Host.Input.MovePointer);
            game.Host.Input.ReleasePointer(way[^1]);
        }

        // Moves in four steps with a frame before each, so that the game sees a movement and not a
        // jump: from X 0 to 400 it passes 100, 200 and 300.
        public void Swipe(Vector2 from, Vector2 to)
        {
            const int steps = 4;
            game.Host.Input.MovePointer(from);
            game.Host.Input.PressPointer(from);
            for (var step = 1; step <= steps; step++)
            {
                game.Frames(1);
                game.Host.Input.MovePointer(Vector2.Lerp(from, to, (float)step / steps));
            }

            game.Frames(1);
            game.Host.Input.ReleasePointer(to);
        }

        /// <summary>Clicks the surrender button and confirms.</summary>
        public void Surrender()
        {
            // The button may still be inactive when it is looked up; ClickWhenShown then waits for
            // it.
            game.ClickWhenShown(game.Host.Scenes.Find<SurrenderButton>(includeInactive: true)!.FleeButton);
            game.Click(game.UntilWindow<SimplePopupTemplate>().Core.Accept!.Button);
        }

        /// <summary>Waits until the encounter has ended and everything is cleaned up.</summary>
        public void UntilBackOnMap()
        {
            game.Until(() => !game.Get<IBehaviourGraphModule>().IsBusy);
            // The graph can be done before the fade is, so the state is checked only after another
            // sixty frames.
            game.Frames(60);
            Assert.False(game.Get<IEnviroModule>().IsActive);
            Assert.False(game.Get<EnviroMechanicModule>().HasMechanic);
            Assert.False(game.Get<FadeController>().Canvas.Enabled);
            Assert.True(game.Host.Scenes.FindByTag(MapSettings.LightTag)!.Require<Light>().Enabled);
            Assert.Equal(1, game.Host.Clock.TimeScale);
            game.Until(() => game.IsListening);
        }

        /// <summary>Clicks through the result pages.</summary>
        public SummaryRewardInfo CollectRewards()
        {
            var window = game.UntilWindow<RegularWinWindow>();
            // Taken while the window is open, because the rewards are returned after it has
            // closed.
            var win = window.Data!;
            // The trophy covers the result page and needs a click of its own, but only some wins
            // have one.
            if (win.ShowTrophy)
                game.ClickWhenShown(window.Parts.TrophyBackgroundButton);
            game.ClickWhenShown(window.Parts.ContinueButton);
            game.ClickWhenShown(window.BackButton!);
            game.Until(() => !window.IsShown());
            return win.Rewards;
        }

        /// <summary>Presses Escape until no window is open or queued.</summary>
        public void CloseWindows() => game.Until(() =>
        {
            game.Frames(45);
            if (game.Host.Scenes.Find<WindowsManager>()!.GetWindowsQueueCount() == 0)
                return true;
            // Escape is pressed only while a popup is open. A window that is still queued gets
            // another 45 frames, and then the queue is checked again.
            if (game.Get<GuiModule>().OpenedPopUpCount() > 0)
                game.Press(Key.Escape);
            return false;
        });
    }
}
