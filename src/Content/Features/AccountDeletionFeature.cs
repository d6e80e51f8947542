/*
 * Supplies the account deletion installer with its three icons, looked up in IconBook on each
 * access.
 */
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Content.Features;

public static class AccountDeletionFeature
{
    public static Installer Installer => new AccountDeletionInstaller(
        new AccountDeletionIcons(IconBook.Get("delete"), IconBook.Get("privacy"), IconBook.Get("maintenance")));
}
