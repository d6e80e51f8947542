/*
 * Holds a fighter's target, brain and modules, and passes outside calls on to them. SetTarget
 * comes before Start, because the brain is created when a target is set and Start does nothing
 * while Brain is null. Update raises OnUpdate and leaves the rest to the subclass, which must call
 * UpdateModules itself or the modules do not advance. Pause, Resume and PreCleanup reach the brain
 * before the modules.
 */
using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>Forwards each phase of a fight to the brain and to the modules, in the order in which the modules were added.</summary>
public abstract class Character : ICharacter
{
    private ICharacter? target;

    public event Action<ICharacter, float>? OnUpdate;

    public event Action? OnTargetSet;

    /// <summary>Created when the character's target is set.</summary>
    public StateController? Brain { get; protected set; }

    protected List<CharacterModule> Modules { get; } = [];

    /// <summary>
    /// Matches derived types and interfaces too, so when two modules fit, the one added earlier
    /// wins.
    /// </summary>
    public T? GetModule<T>()
        where T : class
    {
        foreach (var module in Modules)
        {
            if (module is T found)
                return found;
        }

        return null;
    }

    public void AddModule(CharacterModule module) => Modules.Add(module);

    public ICharacter? GetTarget() => target;

    public abstract SceneObject GetGameObject();

    public abstract float GetEngageTime();

    public virtual bool HasUsedProperOil() => false;

    public virtual bool GrantOilXP() => false;

    public void SetTarget(ICharacter newTarget)
    {
        // Stored before the notification, so that modules and subclasses can already call
        // GetTarget while they handle it.
        target = newTarget;
        NotifyTargetSet(newTarget);
    }

    public void SetCondition(FightConditions conditions) => Modules.ForEach(module => module.OnFightConditionsSet(conditions));

    public void Start() => Brain?.Start();

    /// <param name="deltaTime">Scaled seconds.</param>
    public void Update(float deltaTime)
    {
        OnUpdate?.Invoke(this, deltaTime);
        OnUpdateInternal(deltaTime);
    }

    public void Pause()
    {
        Brain?.Pause();
        Modules.ForEach(module => module.Pause());
    }

    public void Resume()
    {
        Brain?.Resume();
        Modules.ForEach(module => module.Resume());
    }

    public virtual void PreCleanup()
    {
        Brain?.Cleanup();
        Modules.ForEach(module => module.PreCleanup());
    }

    public virtual void Cleanup()
    {
        OnUpdate = null;
        Modules.ForEach(module => module.Cleanup());
    }

    protected virtual void NotifyTargetSet(ICharacter newTarget)
    {
        Modules.ForEach(module => module.SetTarget(newTarget));
        OnTargetSet?.Invoke();
    }

    protected abstract void OnUpdateInternal(float deltaTime);

    /// <summary>
    /// Modules must not be added from within an update, because changing the list during the loop
    /// throws.
    /// </summary>
    protected void UpdateModules(float deltaTime)
    {
        foreach (var module in Modules)
            module.Update(deltaTime);
    }
}
