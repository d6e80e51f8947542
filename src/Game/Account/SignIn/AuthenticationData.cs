namespace MorvaneWorld.Account;

/// <summary>The signed-in account, or a guest.</summary>
/// <param name="AccountID">Long and secret: whoever knows it plays this account. Never logged.</param>
public sealed record AuthenticationData(string? AccountID = null, string? Email = null)
{
    public bool HasAccount => !string.IsNullOrEmpty(AccountID);

    public override string ToString() => HasAccount ? "an account" : "a guest";
}
