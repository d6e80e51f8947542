namespace MorvaneWorld.Player;

/// <summary>How the map shows what works on the player.</summary>
public sealed record PlayerModifiersSettings
{
    public const string Address = "assets/_bundledassets/ui/panels/map/player_modifiers_settings.asset";

    public IReadOnlyList<ModifierGUIPreset> ModifierGUIPresets { get; init; } = [];

    /// <summary>For all that have none of their own.</summary>
    public required ModifierGUIPreset DefaultGUIPreset { get; init; }

    /// <summary>These are nobody's business.</summary>
    public IReadOnlyList<int> BlacklistedModifierIds { get; init; } = [];

    /// <summary>The place of one modifier in the row.</summary>
    public Template? PlayerModifierGUISlotPrefab { get; init; }
}

public sealed record ModifierGUIPreset(int ModifierId, Sprite? Icon, Sprite? Frame);
