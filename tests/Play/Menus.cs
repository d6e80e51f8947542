using MorvaneWorld.Hud;
using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Tests.Play;

/// <summary>Player actions for opening and closing panels.</summary>
public static class Menus
{
    extension(WholeGame game)
    {
        public GUIPanelIdentifier CurrentPanel => game.Get<GuiModule>().GetCurrentPanel();

        /// <summary>Opens a panel from the bottom menu, and closes its onboarding if there is one.</summary>
        public T OpenFromMenu<T>(GUIPanelIdentifier panel)
            where T : GuiPanel
        {
            game.ReturnToMap();
            var menu = game.Host.Scenes.Find<BottomMenu>()!;
            game.Click(menu.TogglerButton);
            game.Frames(30);
            game.Click(menu.Buttons.Single(button => button.PanelIdentifier == panel).Button);
            game.Until(() => game.Host.Scenes.Find<T>() is { IsVisible: true } && game.IsListening);
            game.Frames(60);
            game.ReadIntroduction();
            return game.Host.Scenes.Find<T>()!;
        }

        /// <summary>Presses Escape until only the map is visible.</summary>
        public void ReturnToMap()
        {
            game.CloseWindows();
            while (game.CurrentPanel != GUIPanelIdentifier.Map)
            {
                game.Press(Key.Escape);
                game.CloseWindows();
            }
        }

        private void ReadIntroduction()
        {
            while (game.Host.Scenes.Find<FtuxOnboardingWindow>() is { } pages && pages.IsShown())
            {
                game.Click(pages.NextButton);
                game.Frames(45);
            }
        }
    }
}
