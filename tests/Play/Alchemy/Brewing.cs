/*
 * Plays the alchemy workshop by clicks: picks a recipe at a station, confirms it and later claims
 * the result. The steps find their widgets anew at each call and wait for the station state they
 * need. BrewFirstRecipe ends while the station is in IdleCrafting and CollectBrew waits for
 * IdleClaim, so the caller finishes the brew or skips time in between.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Hud;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Play.Alchemy;

/// <summary>Player actions at brewing stations.</summary>
internal static class Brewing
{
    extension(WholeGame game)
    {
        public AlchemyController Workshop => game.Host.Scenes.Find<AlchemyController>()!;

        public BrewerSlot Station(int slot) => ((AlchemyBrewingPanel)game.Workshop.Tabs[0]).Slots[slot];

        public void WaitForWorkshop()
        {
            game.Until(() => !game.Get<GuiModule>().IsWindowManagerBusy() && game.IsListening);
            game.Frames(30);
        }

        public void OpenRecipesOf(int station)
        {
            game.Click(game.Station(station));
            game.Until(() => game.Workshop.Recipes.IsVisible);
        }

        // Rows are picked by data index, not by their place in the hierarchy; Single throws unless
        // exactly one has index 0.
        public AlchemyRecipeSlot FirstRecipe() =>
            game.Workshop.Object.GetComponentsInChildren<AlchemyRecipeSlot>().Single(row => row.DataIndex == 0);

        public void BrewFirstRecipe(int station)
        {
            game.OpenRecipesOf(station);
            game.Click(game.FirstRecipe());
            game.Click(game.UntilWindow<InventoryItemWindow>().ActionButton);
            game.Until(() => game.Station(station).State == StationState.IdleCrafting);
            game.WaitForWorkshop();
        }

        /// <returns>The item name in the window that shows the brewed item.</returns>
        public string CollectBrew(int station)
        {
            game.Until(() => game.Station(station).State == StationState.IdleClaim);
            game.WaitForWorkshop();
            game.Click(game.Station(station));
            game.UntilWindow<ItemClaimWindow>();
            game.Frames(120);
            var view = game.Host.Scenes.Find<PackClaimView>()!;
            // Read before Continue is clicked, which moves on from this view.
            var name = view.ItemName.Text;
            game.Click(view.ContinueButton);
            game.WaitForWorkshop();
            return name;
        }
    }
}
