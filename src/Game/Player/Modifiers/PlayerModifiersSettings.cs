namespace MorvaneWorld.Player;

/// <summary>Settings for displaying active modifiers on the map.</summary>
public sealed record PlayerModifiersSettings
{
    public const string Address = "assets/_bundledassets/ui/panels/map/player_modifiers_settings.asset";

    public IReadOnlyList<ModifierGUIPreset> ModifierGUIPresets { get; init; } = [];

    /// <summary>Used for modifiers without their own preset.</summary>
    public required ModifierGUIPreset DefaultGUIPreset { get; init; }

    /// <summary>Modifiers that are not displayed.</summary>
    public IReadOnlyList<int> BlacklistedModifierIds { get; init; } = [];

    /// <summary>Template of a modifier's icon in the row.</summary>
    public Template? PlayerModifierGUISlotPrefab { get; init; }
}

public sealed record ModifierGUIPreset(int ModifierId, Sprite? Icon, Sprite? Frame);
