using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>Marks the brewing station that a skill unlocks. The level path uses it to show the station's required level.</summary>
public sealed class UnlockBrewer(float power, ApplyTime time) : UtilityDummy(power, time)
{
    public int GetSlotId() => (int)Power;
}

/// <summary>Unlocks a game feature.</summary>
public sealed class UtilityUnlockFeature(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public FeatureType FeatureType => (FeatureType)(int)Power;

    public override void Apply(Container container) => container.Resolve<IFeaturesSink>().Unlock(FeatureType);

    public override void Remove(Container container) => container.Resolve<IFeaturesSink>().Lock(FeatureType);
}

/// <summary>Unlocks a potion recipe.</summary>
public class UnlockPotionRecipe(float power, ApplyTime time) : UtilityEffect(power, time), IUnlocksRecipe
{
    public int RecipeId => (int)Power;

    public override void Apply(Container container) => container.Resolve<IRecipeBook>().UnlockRecipe(RecipeId);

    public override void Remove(Container container) => container.Resolve<IRecipeBook>().LockRecipe(RecipeId);
}

/// <summary>Unlocks a lure recipe.</summary>
public sealed class UnlockBaitRecipe(float power, ApplyTime time) : UnlockPotionRecipe(power, time);

/// <summary>Unlocks all lure recipes.</summary>
public sealed class UnlockBaits(float power, ApplyTime time) : UtilityEffect(power, time)
{
    public override void Apply(Container container) => LureRecipes(container).ForEach(container.Resolve<IRecipeBook>().UnlockRecipe);

    public override void Remove(Container container) => LureRecipes(container).ForEach(container.Resolve<IRecipeBook>().LockRecipe);

    private static List<int> LureRecipes(Container container) =>
        [.. container.Resolve<IIntStorage<Recipe>>().GetAll().Where(recipe => recipe.Value is LureRecipe).Select(recipe => recipe.Key)];
}

/// <summary>Adds a potion slot for fights.</summary>
public sealed class GrantAdditionalPotion(ApplyTime time) : UtilityEffect(1, time)
{
    public override void Apply(Container container) => container.Resolve<IPlayerInventory>().AddPotionCapacity(1);

    public override void Remove(Container container) => container.Resolve<IPlayerInventory>().DecreasePotionCapacity(1);
}

/// <summary>Refreshes the recipes and the brewing station that the server grants with this skill.</summary>
public sealed class CraftBombsAbility() : UtilityDummy(1, ApplyTime.OnSkillUnlock)
{
    public override void Apply(Container container)
    {
        var inventory = container.Resolve<IPlayerInventory>();
        inventory.RequestAlchemySynchronization();
        inventory.RequestInventorySynchronization();
    }
}

/// <summary>Seconds between two monster spawns caused by the player's aura.</summary>
public sealed class UtilityMorvaneAuraInterval(float power, ApplyTime time) : UtilityDummy(power, time);

/// <summary>Number of monsters per aura spawn.</summary>
public sealed class UtilityMorvaneAuraMonsters(float power, ApplyTime time) : UtilityDummy(power, time);

/// <summary>Increases all experience gains.</summary>
public sealed class UtilityIncreaseExperience(float power, ApplyTime time) : UtilityDummy(power, time);

/// <summary>Increases the interaction distance on the map while it is an active modifier.</summary>
public sealed class IncreaseInteractionDistance(float power, ApplyTime time) : Dummy(power, time)
{
    public override Multiplier Multiplier => Multiplier.Percent;
}

/// <summary>Increases experience gains while it is an active modifier.</summary>
public sealed class IncreaseExperience(float power, ApplyTime time) : Dummy(power, time);
