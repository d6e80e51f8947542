/*
 * Fills the three input fields with the current speeds when the panel is created, and writes each
 * accepted entry straight into the injected settings. All three share Show, which only differs in
 * the setter it is given.
 */
using System.Globalization;

namespace MorvaneWorld.World;

/// <summary>Developer tool: changes the player's speeds.</summary>
public sealed class LocationBasedMovementSettingsPanel : Component
{
    [Inject] private LocationSettings settings = null!;

    public required LocationBasedMovementSettingsItem Walking { get; init; }

    public required LocationBasedMovementSettingsItem Running { get; init; }

    public required LocationBasedMovementSettingsItem Riding { get; init; }

    protected override void OnCreated()
    {
        Show(Walking, nameof(Walking), settings.WalkingSpeed, speed => settings.WalkingSpeed = speed);
        Show(Running, nameof(Running), settings.RunningSpeed, speed => settings.RunningSpeed = speed);
        Show(Riding, nameof(Riding), settings.RidingSpeed, speed => settings.RidingSpeed = speed);
    }

    private static void Show(LocationBasedMovementSettingsItem item, string name, float value, Action<float> set) =>
        item.InitializeSettingsItem(value.ToString(CultureInfo.InvariantCulture), name, text =>
        {
            // Text that is not a number is ignored, as are 0, -3 or 1000, so the last accepted
            // speed remains. The invariant culture matches the one that wrote the initial text.
            if (float.TryParse(text, CultureInfo.InvariantCulture, out var speed) && speed is > 0 and < 1000)
                set(speed);
        });
}
