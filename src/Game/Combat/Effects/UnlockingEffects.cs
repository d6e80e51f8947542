using MorvaneWorld.Data;
using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>Says which brewing station a skill is about. The path reads from it at which level the station is to be had.</summary>
public sealed class UnlockBrewer(float power, ApplyTime time) : UtilityDummy(power, time)
{
    public int GetSlotId() => (int)Power;
}

/// <summary>Opens a feature of the game.</summary>
public sealed class UtilityUnlockFeature(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public FeatureType FeatureType => (FeatureType)(int)Power;

    public override void Apply(Container container) => container.Resolve<IFeaturesSink>().Unlock(FeatureType);

    public override void Remove(Container container) => container.Resolve<IFeaturesSink>().Lock(FeatureType);
}

/// <summary>Teaches a recipe.</summary>
public class UnlockPotionRecipe(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public int RecipeId => (int)Power;

    public override void Apply(Container container) => container.Resolve<IRecipeBook>().UnlockRecipe(RecipeId);

    public override void Remove(Container container) => container.Resolve<IRecipeBook>().LockRecipe(RecipeId);
}

/// <summary>Teaches how to make a lure.</summary>
public sealed class UnlockBaitRecipe(float power, ApplyTime time) : UnlockPotionRecipe(power, time);

/// <summary>Teaches how to make every lure.</summary>
public sealed class UnlockBaits(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public override void Apply(Container container) => LureRecipes(container).ForEach(container.Resolve<IRecipeBook>().UnlockRecipe);

    public override void Remove(Container container) => LureRecipes(container).ForEach(container.Resolve<IRecipeBook>().LockRecipe);

    private static List<int> LureRecipes(Container container) =>
        [.. container.Resolve<IIntStorage<Recipe>>().GetAll().Where(recipe => recipe.Value is LureRecipe).Select(recipe => recipe.Key)];
}

/// <summary>One more potion fits into a fight.</summary>
public sealed class GrantAdditionalPotion(ApplyTime time) : UtilityEffect(1, time)
{
    public override void Apply(Container container) => container.Resolve<IPlayerInventory>().AddPotionCapacity(1);

    public override void Remove(Container container) => container.Resolve<IPlayerInventory>().DecreasePotionCapacity(1);
}

/// <summary>The server grants the recipes and the station; this fetches them.</summary>
public sealed class CraftBombsAbility() : UtilityDummy(1, ApplyTime.OnSkillUnlock)
{
    public override void Apply(Container container)
    {
        var inventory = container.Resolve<IPlayerInventory>();
        inventory.RequestAlchemySynchronization();
        inventory.RequestInventorySynchronization();
    }
}

/// <summary>The seconds between two visits that the player's aura brings.</summary>
public sealed class UtilityMorvaneAuraInterval(float power, ApplyTime time) : UtilityDummy(power, time);

/// <summary>How many monsters come to such a visit.</summary>
public sealed class UtilityMorvaneAuraMonsters(float power, ApplyTime time) : UtilityDummy(power, time);

/// <summary>More experience for everything.</summary>
public sealed class UtilityIncreaseExperience(float power, ApplyTime time) : UtilityDummy(power, time);

/// <summary>The player reaches further on the map, while this is among the active modifiers.</summary>
public sealed class IncreaseInteractionDistance(float power, ApplyTime time) : Dummy(power, time)
{
    public override Multiplier Multiplier => Multiplier.Percent;
}

/// <summary>More experience, while this is among the active modifiers.</summary>
public sealed class IncreaseExperience(float power, ApplyTime time) : Dummy(power, time);
