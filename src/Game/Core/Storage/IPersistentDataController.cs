using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Core;

/// <summary>
/// Small values that stay on this device. A value is a string, an int or a float; bool is kept as 1 or 0, long and
/// ulong as text. A missing key reads as the empty value of its kind.
/// </summary>
public interface IPersistentDataController
{
    /// <summary>Whether there was such a value. Without one, <paramref name="data"/> is the empty value of its kind.</summary>
    bool GetKey<T>(string key, [MaybeNull] out T data);

    bool HasKey(string key);

    float GetFloat(string key);

    int GetInt(string key);

    long GetLong(string key);

    string GetString(string key);

    void ClearKey(string key);

    /// <summary>Remembers the value; it reaches the disk with the next <see cref="SaveData"/>.</summary>
    void SaveKey<T>(string key, T data);

    /// <summary>Writes to the disk, at most once a minute unless forced.</summary>
    void SaveData(bool force = false);

    /// <summary>Forgets everything but the few keys that outlive an account.</summary>
    void ClearAllData();
}
