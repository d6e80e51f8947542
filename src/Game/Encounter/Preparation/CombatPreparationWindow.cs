/*
 * Ties the preparation screen to its surroundings on the map. Loading resets the controller
 * through the base class, fills it from the content, turns on the preparation camera if there is a
 * target, and only then reveals the screen.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Encounter;

/// <summary>The preparation window for a fight on the map or in a story.</summary>
public sealed class CombatPreparationWindow : PreparationHostWindow<CombatPreparationStartedSignal>, IModifiersHost
{
    public required Transform ModifiersRoot { get; init; }

    public RectTransform MainPanel => Controller.View.Panel;

    protected override void OnInitialized()
    {
        base.OnInitialized();
        Controller.View.Revealed += () => SignalBus.SafeFire(new CheckEquipmentSignal());
        SignalBus.Subscribe<MorvaneSensesToggledSignal>(() => Close());
    }

    protected override void LoadData(CombatPreparationStartedSignal data)
    {
        base.LoadData(data);
        // Must come before Toggle, which needs the session and monster set here to decide whether
        // to load the monster's picture.
        if (!Controller.Show(data))
        {
            Log.Warning($"No known monster to prepare for: {data}");
            Close();
            return;
        }

        if (data.LookAtTransform is { } target)
            SignalBus.SafeFire(new ToggleCombatPreparationCameraSignal(true, target));
        Controller.Toggle(true);
        IsInitialized = true;
    }

    protected override void CleanUp()
    {
        base.CleanUp();
        // Sent even if the base method returned early or no camera was turned on.
        SignalBus.SafeFire(new ToggleCombatPreparationCameraSignal(false, null));
    }
}
