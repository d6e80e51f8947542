namespace MorvaneWorld.Account;

/// <summary>The time of the last change to the terms of service, in Unix seconds.</summary>
public sealed record PrivacyPolicyUpdatedSignal(long Value) : SimpleSignal<long>(Value)
{
    public long UpdateTimestamp => Value;
}

/// <summary>The player has accepted the current terms.</summary>
public sealed record PostUpdatePrivacyPolicyAcquiredSignal;
