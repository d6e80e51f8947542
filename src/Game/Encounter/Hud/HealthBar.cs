/*
 * Mirrors a health module in an image's fill: Init drops the previous subscription, copies the
 * current percentage and follows HealthChanged until Cleanup, so only one module drives the bar.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

public class HealthBar : EncounterUIComponent
{
    private HealthModule? health;

    public required Image Fill { get; init; }

    public virtual void Init(HealthModule shown)
    {
        Cleanup();
        health = shown;
        Fill.FillAmount = shown.GetHealthPercentage();
        shown.HealthChanged += SetFill;
    }

    public override void Cleanup()
    {
        health?.HealthChanged -= SetFill;
        health = null;
    }

    protected virtual void SetFill(float healthFraction) => Fill.FillAmount = healthFraction;
}
