/*
 * Runs sign casting for one fight and turns cast signs into hits on the enemy. The signs button
 * goes through ToggleCasting, which announces the new state on the signal bus, while Update runs
 * down the drawing time and advances the cooldown. The Deal methods roll for a critical hit, scale
 * the damage by the player's power and SignsModifiers, and hand the result to the player.
 * PreCleanup has to run before Cleanup, because it closes an open cast while the signs and the
 * stroke renderer still exist.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>The player's signs during one fight: drawing state, time limit, cooldown and damage.</summary>
public sealed class SignsModule : CharacterModule
{
    private const float VorthShake = 1.25f;

    private readonly PlayerCharacter player;
    private readonly ICombatConfigData combatConfig;
    private readonly SignalBus signalBus;
    private readonly Chance chance = Host.Current.Chance;
    /// <summary>
    /// In seconds and never below 0. It is 0 until OnDrawStart fills it, so CanDraw is false before
    /// the first stroke.
    /// </summary>
    private float drawingTimeLeft;
    private int performedVorthSigns;
    private int performedPyrraSigns;
    private int performedTesselSigns;
    private bool paused;
    /// <summary>
    /// Set by PreCleanup and never cleared, so the button cannot reopen casting while the fight is
    /// being torn down.
    /// </summary>
    private bool isOver;

    public SignsModule(
        PlayerCharacter player, PlayerConditions conditions, FightSettings settings, ICombatConfigData combatConfig, ICameraSource cameras,
        SignalBus signalBus)
    {
        this.player = player;
        this.combatConfig = combatConfig;
        this.signalBus = signalBus;
        // The starting cooldown is capped at the maximum: a start of 12 with a maximum of 8 begins
        // at 8.
        CooldownController = new(conditions.SignsMaxCooldown, MathF.Min(conditions.SignsStartCooldown, conditions.SignsMaxCooldown), chance);
        AvailableSigns = [.. conditions.FightEquipment.Signs];
        // The signs receive this module before Signs, Recognizer and DrawingRenderer are assigned,
        // so they must not read those while being created.
        var context = new SignContext(player, this, cameras.GetCurrentCameraTransform(), signalBus, combatConfig);
        Signs = [.. AvailableSigns.Select(sign => sign.GetEncounterSign(context))];
        Recognizer = new([.. AvailableSigns.SelectMany(sign => sign.GestureList)]);
        DrawingRenderer = settings.SignsSettings.DrawingRendererPrefab.Copy().Require<SignStroke>();

        signalBus.Subscribe<SignsButtonPressedSignal>(OnSignsButtonPressed);
        signalBus.Subscribe<ShieldToggledSignal>(OnShieldToggled);
        signalBus.Subscribe<OnPlayerEngaged>(OnPlayerEngaged);
    }

    /// <summary>Raised when casting was disabled.</summary>
    public event Action? DrawingResolved;

    /// <summary>Raised when the shield was broken by a hit, with the reflected damage.</summary>
    public event Action<Damage>? OnShieldDisabled;

    public SignsModifiers SignsModifiers { get; } = new();

    public CooldownController CooldownController { get; }

    public IReadOnlyList<ScriptableSign> AvailableSigns { get; }

    /// <summary>One entry per available sign, in the same order.</summary>
    public IReadOnlyList<EncounterSign> Signs { get; private set; }

    public Recognizer Recognizer { get; }

    public SignStroke DrawingRenderer { get; }

    /// <summary>True while the player is drawing or about to draw.</summary>
    public bool IsEnabled { get; private set; }

    public bool CanCastSigns() => AvailableSigns.Count > 0;

    public bool CanDraw() => drawingTimeLeft > 0;

    /// <summary>
    /// The modifier is added in seconds, not multiplied: 3 s with a modifier of 0.5 gives 3.5 s.
    /// </summary>
    public float GetMaxCastingTime() => combatConfig.WaitForDrawTime + SignsModifiers.DrawTimeModifier.Value;

    /// <summary>
    /// The maximum is computed again on each call, so a change of DrawTimeModifier during a drawing
    /// shifts the result: 2 s left is 0.5 of 4 s, but 0.4 of 5 s.
    /// </summary>
    public float GetDrawTimePercentage() => drawingTimeLeft / GetMaxCastingTime();

    public int GetVorthCastsCount() => performedVorthSigns;

    public int GetPyrraCastsCount() => performedPyrraSigns;

    public int GetTesselCastsCount() => performedTesselSigns;

    public void IncreaseVorthCastsCount() => performedVorthSigns++;

    public void IncreasePyrraCastsCount() => performedPyrraSigns++;

    public void IncreaseTesselCastsCount() => performedTesselSigns++;

    public void OnDrawStart() => drawingTimeLeft = GetMaxCastingTime();

    /// <summary>
    /// Does not check for a change of state: a second call with false raises DrawingResolved and
    /// resets the cooldown again.
    /// </summary>
    public void ToggleCasting(bool isEnabled)
    {
        IsEnabled = isEnabled;
        if (!isEnabled)
        {
            // Drawing is resolved and the cooldown reset before the signal goes out, so its
            // receivers find both done.
            DrawingResolved?.Invoke();
            CooldownController.ResetCooldown();
        }

        signalBus.SafeFire(new SignsModuleToggledSignal(isEnabled));
    }

    /// <summary>Ends casting because something else takes over. The next sign is available at once.</summary>
    public void Interrupt()
    {
        if (!IsEnabled)
            return;
        // Unlike ToggleCasting(false), this neither raises DrawingResolved nor resets the
        // cooldown.
        IsEnabled = false;
        signalBus.SafeFire(new SignsModuleToggledSignal(IsEnabled: false));
    }

    /// <summary>Sign damage is specified for a power of 100.</summary>
    public Damage CalculateSignDamage(Damage damage, float bonus, bool isCritical) => new(
        damage.Value / 100 * player.Power.GetTrueValue() * (isCritical ? 1 + SignsModifiers.CriticalDamageModifier.Value : 1),
        damage.Type,
        damage.AdditiveBonus + bonus + SignsModifiers.DamageModifier.Value);

    /// <param name="cooldownPenalty">Seconds added to the monster's next attack cooldown.</param>
    public void DealVorthDamage(Damage damage, float cooldownPenalty)
    {
        signalBus.SafeFire(new CameraShake(0, VorthShake));
        DealSignDamage(CalculateVorthDamage(damage, IsCritical()), cooldownPenalty);
    }

    public void DealPyrraDamage(Damage damage)
    {
        // One roll serves the whole cast, so the additional hit is critical exactly when the first
        // one is.
        var isCritical = IsCritical();
        DealSignDamage(CalculatePyrraDamage(damage, isCritical), cooldownPenalty: 0);
        // The additional hit goes straight to the player instead of through DealSignDamage, so the
        // enemy is not interrupted a second time.
        if (chance.Happens(SignsModifiers.PyrraAdditionalDamageChance.Value))
            player.DealDamage(CalculatePyromaniacDamage(damage, isCritical), HitType.Default, SwipeDirection.Up);
    }

    public void DealTesselDamage(Damage absorbed)
    {
        // A result of 0 deals no hit at all, and a reflected hit does not interrupt the enemy.
        if (CalculateTesselDamage(absorbed, IsCritical()) is { Value: > 0 } damage)
            player.DealDamage(damage, HitType.Default, SwipeDirection.None);
    }

    public override void Update(float deltaTime)
    {
        if (paused)
            return;
        drawingTimeLeft = MathF.Max(0, drawingTimeLeft - deltaTime);
        // The modifier speeds up time for the cooldown only: at 0.25, a frame of 0.02 s counts as
        // 0.025 s.
        CooldownController.Update((1 + SignsModifiers.CooldownModifier.Value) * deltaTime);
    }

    public override void Pause() => paused = true;

    public override void Resume() => paused = false;

    /// <summary>Removes the dimming of the screen if the fight ends while a sign is being drawn.</summary>
    public override void PreCleanup()
    {
        // Set before casting is closed, so a button press raised in response is already ignored.
        isOver = true;
        if (IsEnabled)
            ToggleCasting(false);
    }

    public override void Cleanup()
    {
        signalBus.Unsubscribe<SignsButtonPressedSignal>(OnSignsButtonPressed);
        signalBus.Unsubscribe<ShieldToggledSignal>(OnShieldToggled);
        signalBus.Unsubscribe<OnPlayerEngaged>(OnPlayerEngaged);
        DrawingRenderer.Object.Destroy();
        foreach (var sign in Signs)
            sign.CleanUp();
        // Leaves nothing to clean up twice or to use after the fight.
        Signs = [];
    }

    private bool IsCritical() => chance.Happens(SignsModifiers.CriticalChanceModifier.Value);

    /// <summary>
    /// Base damage 40, power 150 and a critical modifier of 0.5 give 40 / 100 * 150 * 1.5 = 90.
    /// VorthModifier joins the additive bonus and does not change that value.
    /// </summary>
    private Damage CalculateVorthDamage(Damage damage, bool isCritical) =>
        CalculateSignDamage(damage, SignsModifiers.VorthModifier.Value, isCritical);

    private Damage CalculatePyrraDamage(Damage damage, bool isCritical) =>
        CalculateSignDamage(damage, SignsModifiers.PyrraModifier.Value, isCritical);

    /// <summary>The additional hit of the same cast.</summary>
    private Damage CalculatePyromaniacDamage(Damage damage, bool isCritical) =>
        CalculatePyrraDamage(damage * combatConfig.PyromaniacDamageMultiplier, isCritical);

    private Damage CalculateTesselDamage(Damage absorbed, bool isCritical) =>
        CalculateSignDamage(absorbed * SignsModifiers.TesselDamageModifier.Value, 0, isCritical);

    private void DealSignDamage(Damage damage, float cooldownPenalty)
    {
        player.DealDamage(damage, HitType.Default, SwipeDirection.Up);
        TryToInterruptEnemy(cooldownPenalty);
    }

    /// <summary>
    /// Without an enemy only the cooldown step is skipped. Pyrra passes 0, which interrupts without
    /// a penalty.
    /// </summary>
    private void TryToInterruptEnemy(float cooldownPenalty)
    {
        player.Enemy?.AttackModule.AddCooldown(cooldownPenalty);
        player.InterruptEnemy();
    }

    private void OnSignsButtonPressed()
    {
        if (!isOver)
            ToggleCasting(!IsEnabled);
    }

    private void OnPlayerEngaged() => CooldownController.Start();

    /// <summary>
    /// Reacts whenever the shield goes off. A signal without a damage value is passed on as 0
    /// damage, so handlers must accept zero.
    /// </summary>
    private void OnShieldToggled(ShieldToggledSignal signal)
    {
        if (!signal.IsEnabled)
            OnShieldDisabled?.Invoke(signal.DamageValue ?? new Damage(0));
    }
}
