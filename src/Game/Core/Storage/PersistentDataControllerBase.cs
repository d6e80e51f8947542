/*
 * Maps typed values onto the three abstract Write methods and reads them back through the matching
 * getters, so that a subclass only handles string, int and float. SaveKey and Read must agree on
 * the stored form of each type: a bool becomes an int, long and ulong become invariant text.
 * SaveKey does not touch the disk itself; SaveData calls WriteToDisk for that.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace MorvaneWorld.Core;

/// <summary>Converts all value types to the three stored ones, and limits how often the file is written.</summary>
public abstract class PersistentDataControllerBase : IPersistentDataController
{
    private const double ThresholdSavingTimeSeconds = 60;

    /// <summary>
    /// The earliest real time for the next unforced write. Negative infinity lets the first
    /// SaveData through at any clock value.
    /// </summary>
    private double timeToSavePlayerPrefs = double.NegativeInfinity;

    public bool GetKey<T>(string key, [MaybeNull] out T data)
    {
        var (found, value) = Read(typeof(T), key);
        // Read boxes the value, and this check unboxes it. A null value fails the check and
        // becomes the default of T.
        data = value is T typed ? typed : default;
        return found;
    }

    public abstract bool HasKey(string key);

    public abstract float GetFloat(string key);

    public abstract int GetInt(string key);

    /// <summary>
    /// Text that is missing, not a number or out of range for a long gives 0, so only GetKey can
    /// tell a stored 0 from these.
    /// </summary>
    public long GetLong(string key) =>
        long.TryParse(GetString(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public abstract string GetString(string key);

    public abstract void ClearKey(string key);

    public void SaveKey<T>(string key, T data)
    {
        // Chooses by the runtime value, so a null string matches no case and leaves the stored
        // value as it was.
        switch (data)
        {
            case string text:
                Write(key, text);
                break;
            case int number:
                Write(key, number);
                break;
            case float fraction:
                Write(key, fraction);
                break;
            case bool flag:
                Write(key, flag ? 1 : 0);
                break;
            case long or ulong:
                Write(key, ((IFormattable)data).ToString(null, CultureInfo.InvariantCulture));
                break;
        }
    }

    public void SaveData(bool force = false)
    {
        var now = Host.Current.Clock.RealTime;
        if (!force && now < timeToSavePlayerPrefs)
            return;
        // Forced saves restart the interval too: after one at 100 seconds, unforced calls return
        // early until 160.
        timeToSavePlayerPrefs = now + ThresholdSavingTimeSeconds;
        WriteToDisk();
    }

    public abstract void ClearAllData();

    protected abstract void Write(string key, string text);

    protected abstract void Write(string key, int number);

    protected abstract void Write(string key, float fraction);

    protected abstract void WriteToDisk();

    private (bool Found, object? Value) Read(Type type, string key)
    {
        if (type == typeof(string))
            return (HasKey(key), GetString(key));
        if (type == typeof(int))
            return (HasKey(key), GetInt(key));
        if (type == typeof(float))
            return (HasKey(key), GetFloat(key));
        // Only 1 reads as true; another number counts as found but gives false.
        if (type == typeof(bool))
            return (HasKey(key), GetInt(key) == 1);
        // Long numbers are stored as text, so the key counts as found only if the text is a number.
        if (type == typeof(long))
            return (long.TryParse(GetString(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value), value);
        // NumberStyles.None accepts digits only, so "-1" or " 5" counts as not found.
        if (type == typeof(ulong))
            return (ulong.TryParse(GetString(key), NumberStyles.None, CultureInfo.InvariantCulture, out var value), value);
        return (false, null);
    }
}
