namespace MorvaneWorld.Server.Players;

/// <summary>By what a player may be known. Of each only a hash is kept.</summary>
internal enum KeyKind
{
    /// <summary>The device of a guest.</summary>
    Device = 1,

    /// <summary>A long random secret that the server handed out at sign-in.</summary>
    Account = 2,

    /// <summary>An e-mail address together with the device on which it signed in first.</summary>
    Mail = 3,

    /// <summary>An e-mail address alone: it belongs to someone already.</summary>
    MailOwner = 4,
}
