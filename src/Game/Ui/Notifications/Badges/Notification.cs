namespace MorvaneWorld.Ui;

/// <summary>A mark at one thing. Once there it stays for the whole run, shown or not.</summary>
public abstract class Notification(string value)
{
    public string Value { get; } = value;

    public bool IsVisible { get; set; }

    /// <summary>Whether it is written down for the next start.</summary>
    public abstract bool IsKept { get; }

    public bool Equals(string key) => Value.Length > 0 && Value.Equals(key, StringComparison.OrdinalIgnoreCase);

    public override string ToString() => Value;
}

/// <summary>The player has not looked at it yet.</summary>
public sealed class UnreadNotification(string value) : Notification(value)
{
    public override bool IsKept => IsVisible;

    public bool ShouldNotify(string key) => Equals(key) && IsVisible;

    public bool ShouldClear(string key) => Equals(key) && !IsVisible;
}

/// <summary>It waits to be collected.</summary>
public sealed class ClaimNotification(string value) : Notification(value)
{
    /// <summary>Others are found out anew at each start.</summary>
    public bool IsPersistent { get; set; }

    public override bool IsKept => IsVisible && IsPersistent;
}
