/*
 * Keeps its toggles exclusive together with Toggle.Set, which asks MayTurnOff before a change and
 * calls TurnOthersOff once a toggle is on.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Radio buttons: one toggle is on, or none if <see cref="AllowsNoSelection"/> is set.</summary>
public sealed class ToggleGroup
{
    private readonly List<Toggle> toggles = [];
    /// <summary>
    /// Lifts the ban on turning off the active toggle while another replaces it; otherwise
    /// Toggle.Set would refuse.
    /// </summary>
    private bool isSwitching;

    public bool AllowsNoSelection { get; set; }

    public IReadOnlyList<Toggle> Toggles => toggles;

    public Toggle? Active => toggles.Find(toggle => toggle.IsOn);

    internal void Add(Toggle toggle)
    {
        toggles.Add(toggle);
        if (toggle.IsOn)
            TurnOthersOff(toggle, tell: true);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool MayTurnOff(Toggle toggle) => isSwitching || AllowsNoSelection || !toggle.IsOn;

    internal void TurnOthersOff(Toggle toggle, bool tell)
    {
        isSwitching = true;
        // Iterates over a copy, because a Changed listener may add or remove toggles meanwhile.
        foreach (var other in toggles.ToArray())
        {
            if (other != toggle)
                TurnOff(other, tell);
        }

        isSwitching = false;
    }

    private static void TurnOff(Toggle toggle, bool tell)
    {
        if (tell)
            toggle.IsOn = false;
        else
            toggle.SetQuietly(false);
    }
}
