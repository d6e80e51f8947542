using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Core;

/// <summary>
/// Stores small values on this device as string, int or float. A bool is stored as 1 or 0, long and ulong as text. A missing key returns
/// the default value of its type.
/// </summary>
public interface IPersistentDataController
{
    /// <summary>Returns whether the key exists. If not, <paramref name="data"/> is the default value of its type.</summary>
    bool GetKey<T>(string key, [MaybeNull] out T data);

    bool HasKey(string key);

    float GetFloat(string key);

    int GetInt(string key);

    long GetLong(string key);

    string GetString(string key);

    void ClearKey(string key);

    /// <summary>Sets a value. It is written to the disk by the next <see cref="SaveData"/>.</summary>
    void SaveKey<T>(string key, T data);

    /// <summary>Writes all values to the disk, at most once a minute unless forced.</summary>
    void SaveData(bool force = false);

    /// <summary>Deletes all values except those that belong to the device.</summary>
    void ClearAllData();
}
