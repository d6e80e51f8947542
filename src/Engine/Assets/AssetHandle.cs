namespace MorvaneWorld.Engine.Assets;

/// <summary>
/// The result of a load request: reports its progress and holds the loaded asset. An empty or released handle is invalid and counts as
/// done.
/// </summary>
public readonly record struct AssetHandle : IAwaitable
{
    internal AssetHandle(AssetLoad load) => Load = load;

    internal AssetLoad? Load { get; }

    public bool IsValid => Load is { IsReleased: false };

    public bool IsDone => !IsValid || Load!.Status != AssetStatus.None;

    public AssetStatus Status => IsValid ? Load!.Status : AssetStatus.None;

    public object? Result => Load?.Result;

    /// <summary>Why the load failed.</summary>
    public Exception? Failure => Load?.Failure;

    public string Address => Load?.Address ?? "";

    /// <summary>Calls back once when the load has ended, or immediately if it already has. Not called after a release.</summary>
    public void WhenDone(Action<AssetHandle> listener)
    {
        var self = this;
        Load?.WhenDone(() => listener(self));
    }

    public AssetHandle<T> As<T>()
        where T : class => new(this);
}

/// <summary>A typed handle of the same load. Failed if the asset has another type.</summary>
public readonly record struct AssetHandle<T> : IAwaitable
    where T : class
{
    private readonly AssetHandle untyped;

    internal AssetHandle(AssetHandle untyped) => this.untyped = untyped;

    public bool IsValid => untyped.IsValid;

    public bool IsDone => untyped.IsDone;

    public AssetStatus Status =>
        untyped is { Status: AssetStatus.Succeeded, Result: not T } ? AssetStatus.Failed : untyped.Status;

    public T? Result => untyped.Result as T;

    public Exception? Failure =>
        untyped.Failure ?? (untyped.Result is { } other and not T ? new WrongAssetException(untyped.Address, other, typeof(T)) : null);

    public string Address => untyped.Address;

    public void WhenDone(Action<AssetHandle<T>> listener)
    {
        var self = this;
        untyped.WhenDone(_ => listener(self));
    }

    public static implicit operator AssetHandle(AssetHandle<T> handle) => handle.untyped;
}
