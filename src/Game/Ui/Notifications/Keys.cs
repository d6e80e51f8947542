namespace MorvaneWorld.Ui;

/// <summary>Where badges hang in the interface.</summary>
public static class Keys
{
    /// <summary>The paths that several features share.</summary>
    public static class Preset
    {
        public static readonly IReadOnlyList<string> AlchemyIngredientNotifiContainerIds = ["Main", "Alchemy", "Ingredients"];
        public static readonly IReadOnlyList<string> AlchemyItemNotifiContainerIds = ["Main", "Alchemy", "Items"];
        public static readonly IReadOnlyList<string> AlchemyBrewerNotifiContainerIds = ["Main", "Alchemy", "Brewer"];
        public static readonly IReadOnlyList<string> CharacterNotifiContainerIds = ["Main", "Character"];
        public static readonly IReadOnlyList<string> MorvanePathNotifiContainerIds = ["Main", "Character", "Path"];
    }
}
