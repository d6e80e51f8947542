namespace MorvaneWorld.Ui;

/// <summary>A badge on one item. It is kept for the whole run, visible or not.</summary>
public abstract class Notification(string value)
{
    public string Value { get; } = value;

    public bool IsVisible { get; set; }

    /// <summary>Whether it is saved for the next start.</summary>
    public abstract bool IsKept { get; }

    public bool Equals(string key) => Value.Length > 0 && Value.Equals(key, StringComparison.OrdinalIgnoreCase);

    public override string ToString() => Value;
}

/// <summary>An item that the player has not looked at yet.</summary>
public sealed class UnreadNotification(string value) : Notification(value)
{
    public override bool IsKept => IsVisible;

    public bool ShouldNotify(string key) => Equals(key) && IsVisible;

    public bool ShouldClear(string key) => Equals(key) && !IsVisible;
}

/// <summary>An item that can be claimed.</summary>
public sealed class ClaimNotification(string value) : Notification(value)
{
    /// <summary>Other badges are determined again at each start.</summary>
    public bool IsPersistent { get; set; }

    public override bool IsKept => IsVisible && IsPersistent;
}
