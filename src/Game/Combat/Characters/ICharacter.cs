namespace MorvaneWorld.Combat;

/// <summary>A fighter: an ordered list of modules, a brain and a target.</summary>
public interface ICharacter
{
    /// <summary>Raised at the start of each update, with the scaled delta time in seconds.</summary>
    event Action<ICharacter, float>? OnUpdate;

    /// <summary>Returns the first module of type <typeparamref name="T"/>, or null.</summary>
    T? GetModule<T>()
        where T : class;

    void AddModule(CharacterModule module);

    ICharacter? GetTarget();

    SceneObject GetGameObject();

    /// <summary>Duration of the entrance, in seconds.</summary>
    float GetEngageTime();

    /// <summary>Whether the applied oil is effective against the target's family.</summary>
    bool HasUsedProperOil();

    /// <summary>Whether the applied oil grants experience.</summary>
    bool GrantOilXP();
}
