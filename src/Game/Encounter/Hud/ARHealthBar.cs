using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>The monster's name and health bar, displayed above its head.</summary>
public sealed class ARHealthBar : FollowingEncounterUIComponent
{
    /// <summary>Metres above the look target, in addition to the monster's own offset.</summary>
    private const float Lift = 0.6f;

    public required GlowingHealthBar HealthBar { get; init; }
    public required Label NameText { get; init; }
    public required CanvasGroup Group { get; init; }

    public override void Init(Enemy enemy, PlayerCharacter player)
    {
        base.Init(enemy, player);
        Offset = enemy.GetSettings().HPBarOffset + Vector3.UnitY * Lift;
        NameText.Text = enemy.GetName();
        HealthBar.Init(enemy.HealthModule);
    }

    public override void Cleanup()
    {
        base.Cleanup();
        HealthBar.Cleanup();
    }

    protected override void OnFollowPicture()
    {
        base.OnFollowPicture();
        Group.Alpha = IsMonsterAhead ? 1 : 0;
    }
}
