using MorvaneWorld.Core;

namespace MorvaneWorld.Account;

/// <summary>The terms of service were last changed then, in Unix seconds.</summary>
public sealed record PrivacyPolicyUpdatedSignal(long Value) : SimpleSignal<long>(Value)
{
    public long UpdateTimestamp => Value;
}

/// <summary>The player has accepted the terms as they are now.</summary>
public sealed record PostUpdatePrivacyPolicyAcquiredSignal;
