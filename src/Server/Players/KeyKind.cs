namespace MorvaneWorld.Server.Players;

/// <summary>The kinds of keys that identify a player. Only their hashes are stored.</summary>
internal enum KeyKind
{
    /// <summary>The device of a guest.</summary>
    Device = 1,

    /// <summary>The account id: a long random secret that the server issues at sign-in.</summary>
    Account = 2,

    /// <summary>An e-mail address together with the device on which it signed in first.</summary>
    Mail = 3,

    /// <summary>An e-mail address alone, which marks it as taken.</summary>
    MailOwner = 4,
}
