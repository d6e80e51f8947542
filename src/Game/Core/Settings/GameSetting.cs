namespace MorvaneWorld.Core;

/// <summary>A setting that is read once, cached, and saved with every change.</summary>
public abstract class GameSetting<T>(string key, IPersistentDataController dataController, T defaultValue) : IGameSetting
{
    private T value = dataController.GetKey<T>(key, out var stored) ? stored! : defaultValue;

    /// <summary>Raised after every <see cref="Set"/>, even if the value is the same.</summary>
    public event Action<T>? Changed;

    public string Key { get; } = key;

    public T Get() => value;

    public void Set(T newValue)
    {
        value = newValue;
        dataController.SaveKey(Key, newValue);
        Changed?.Invoke(value);
    }
}

public sealed class BoolGameSetting(string key, IPersistentDataController dataController, bool defaultValue)
    : GameSetting<bool>(key, dataController, defaultValue)
{
    public bool IsEnabled => Get();
}

public sealed class IntGameSetting(string key, IPersistentDataController dataController, int defaultValue)
    : GameSetting<int>(key, dataController, defaultValue);
