/*
 * Toggles two developer panels from console commands. Each command passes its field through
 * Toggle, which either creates the panel or destroys it, and stores the result. The speed panel
 * writes accepted input straight into the LocationSettings it was given.
 */
using System.Globalization;
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Core;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Core;

/// <summary>Console commands that show or hide panels with internal values.</summary>
public sealed class DeveloperPanels(LocationSettings movement)
{
    /// <summary>
    /// Null while the panel is closed; otherwise the open panel, which the next toggle destroys.
    /// </summary>
    private SceneObject? volumes;
    private SceneObject? speeds;

    [Command("ToggleVolumes", "Shows the volumes of the mixer groups")]
    public void ToggleVolumes() => volumes = Toggle(volumes, AudioFeature.Volumes);

    [Command("ToggleMovement", "Shows the speeds of the player, to change them")]
    public void ToggleMovement() => speeds = Toggle(speeds, () => Speeds(movement));

    public static SceneObject Speeds(LocationSettings movement) => Canvas("Movement", CanvasOrder.Console - 1, Card(
        Setting("Walking", movement.WalkingSpeed, speed => movement.WalkingSpeed = speed),
        Setting("Running", movement.RunningSpeed, speed => movement.RunningSpeed = speed),
        Setting("Riding", movement.RidingSpeed, speed => movement.RidingSpeed = speed)).Fit(width: false).Width(640).Pin(Anchor.Left, 30)).Object;

    /// <summary>
    /// Returns the new state, which the caller must store. Otherwise the next call would act on a
    /// destroyed panel or open a second one.
    /// </summary>
    private static SceneObject? Toggle(SceneObject? shown, Template panel)
    {
        if (shown is null)
            return panel.Copy();
        shown.Destroy();
        return null;
    }

    private static Row Setting(string name, float value, Action<float> set)
    {
        var row = Row(Gap, Text("").Grow().Out(out var label), Field("m/s").Width(240).Out(out var field));
        var item = new LocationBasedMovementSettingsItem { ValueInputField = field, ValueNameLabel = label };
        // Shown and parsed with the invariant culture, so 2.5 has a point on every system. Input
        // that is no number, or not between 0 and 1000 exclusive, leaves the speed as it was.
        item.InitializeSettingsItem(value.ToString(CultureInfo.InvariantCulture), name, text =>
        {
            if (float.TryParse(text, CultureInfo.InvariantCulture, out var speed) && speed is > 0 and < 1000)
                set(speed);
        });
        return row.With(item);
    }
}
