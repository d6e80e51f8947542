/*
 * Shows the social panel in its various states. FriendsPage installs the real friends module but
 * answers its request for friends with invented ones, so the list arrives as a message like any
 * reply. Subclasses change the number of friends, leave out invitations, or open a drawer through
 * a signal. Build creates the root that Fill later copies the panel into, and Open comes last.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Friends;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Friends;

/// <summary>The social panel with the real module, and a friend for each possible state of a row.</summary>
public class FriendsPage : ItemsPage
{
    private CanvasGroup root = null!;

    public override string Name => "friends";

    public override string About => "The friend list: packs to open, to send and sent";

    /// <summary>
    /// How many of the 46 prepared friends are listed, counted from the front. A higher number adds
    /// none.
    /// </summary>
    protected virtual int FriendCount => 6;

    protected virtual bool HasInvitations => true;

    protected override Part Build() => root = Element<CanvasGroup>("Panels").Stretch();

    protected override void Install(Container services)
    {
        services.Install(FriendsFeature.Installer);
        base.Install(services);
        services.BindInstance<ISystemBridge>(new FakeSystemBridge());
    }

    /// <summary>
    /// Called at the end of Fill, when the panel exists and Prepare has been called. Subclasses
    /// fire the signal for their drawer here.
    /// </summary>
    protected virtual void Open(SocialPanel panel)
    {
    }

    protected sealed override void Fill(Catalogues all)
    {
        var today = Services.Resolve<ISyncedTimeSource>().UnixDays;
        // Entries 0 and 2 are used below even on pages without friends, so the catalogue must hold
        // at least three packs.
        var packs = all.Packs.Records.Take(4).ToList();
        // Two of each pack give the player something to send. Without friends the inventory is
        // left as it is.
        if (FriendCount > 0)
            packs.ForEach(pack => Services.Resolve<IPlayerInventory>().OwnedPacks.Add(pack, 2));
        // The order matters, because pages take friends from the front: 1 gives only the first, 6
        // all the named ones, and 40 adds the hunters with the ids 9 to 42. The ids 7 and 8 are
        // left to the invitations. Hunters whose id is divisible by 3 have been sent a pack today.
        FriendData[] friends =
        [
            Friend(1, "Old Maud"),
            Friend(3, "Odalind", received: packs[0]),
            Friend(2, "Grigor Vant", received: packs[2]),
            Friend(4, "WWWWWWWWWWWWW"),
            Friend(5, "Tamsel", sentOn: today),
            Friend(6, "Berrick", sentOn: today - 2),
            .. Enumerable.Range(9, 40).Select(id => Friend(id, $"Hunter {id}", sentOn: id % 3 == 0 ? today : 0)),
        ];
        FriendData[] invitations =
        [
            Friend(7, "Ysolt", FriendStatus.FriendRequestReceived),
            Friend(8, "Quillon77", FriendStatus.FriendRequestReceived),
        ];
        FriendData[] listed = [.. friends.Take(FriendCount), .. HasInvitations ? invitations : []];
        // Set before the panel is created, so that its first request already finds an answer.
        // Other requests get null.
        Services.Resolve<StubClient>().Answer = request => request is GetFriendsRequest
            ? Reply(new GetFriendsResponse { CurrentPlayerId = 482_915_730_264, Friends = listed })
            : null;

        var panel = new Template(SocialPanelTemplate.Build).Copy(root.Transform, Services).Require<SocialPanel>();
        panel.Prepare(() => panel.Show(null));
        Open(panel);

        // Returns an action that takes the request's id and fires the response under that same id,
        // which ties the answer to its request.
        Action<long> Reply(GetFriendsResponse response) =>
            id => Services.Signals.Fire(new MethodMessage<GetFriendsResponse>(id, (int)Method.GetFriends, response));
    }

    /// <summary>
    /// Derives looks and level from the id, so they are the same on each run: id 3 gives a female
    /// friend with head 4 and level 33. Levels stay within 0 to 39. Without a received pack, the
    /// pack counts as claimed and its type is 0; likewise a sentOn of 0 means that no sent pack is
    /// waiting.
    /// </summary>
    private static FriendData Friend(
        int id, string name, FriendStatus status = FriendStatus.FriendRequestAccepted, Pack? received = null, int sentOn = 0) => new()
        {
            PlayerId = id,
            PlayerName = name,
            Status = status,
            Gender = id % 2 == 1 ? Gender.Female : Gender.Male,
            HeadId = id % 6 + 1,
            PlayerLvl = id * 11 % 40,
            ReceivedPackClaimed = received is null,
            ReceivedPackType = received?.Id ?? 0,
            SentPackClaimed = sentOn == 0,
            SentPackEpochDays = sentOn,
        };
}

public sealed class NoFriendsPage : FriendsPage
{
    public override string Name => "friends-empty";

    public override string About => "The friend list without friends";

    protected override int FriendCount => 0;

    protected override bool HasInvitations => false;
}

public sealed class OnlyInvitationsPage : FriendsPage
{
    public override string Name => "friends-invited";

    public override string About => "The friend list without friends, but with invitations";

    /// <summary>
    /// HasInvitations keeps its default, so the two requests are all that is listed.
    /// </summary>
    protected override int FriendCount => 0;
}

public sealed class OneFriendPage : FriendsPage
{
    public override string Name => "friends-one";

    public override string About => "The friend list with a single friend";

    protected override int FriendCount => 1;
}

public sealed class ManyFriendsPage : FriendsPage
{
    public override string Name => "friends-many";

    public override string About => "A friend list that has to scroll";

    /// <summary>
    /// The six named friends and 34 hunters, followed by the two invitations.
    /// </summary>
    protected override int FriendCount => 40;
}

public sealed class ManageFriendsPage : FriendsPage
{
    public override string Name => "friends-manage";

    public override string About => "The drawer for removing friends";

    /// <summary>
    /// The drawer opens by signal and not by a call on the panel, so the panel parameter is not
    /// needed.
    /// </summary>
    protected override void Open(SocialPanel panel) => Services.Signals.Fire(new ToggleManageFriendsPanelSignal(true));
}

public sealed class AddFriendPage : FriendsPage
{
    public override string Name => "friends-add";

    public override string About => "The own code, and the field for a friend's";

    protected override void Open(SocialPanel panel) => Services.Signals.Fire(new ToggleAddFriendPanelSignal(true));
}

public sealed class InvitationsPage : FriendsPage
{
    public override string Name => "friends-invitations";

    public override string About => "Received invitations";

    protected override void Open(SocialPanel panel) => Services.Signals.Fire(new ToggleFriendInvitesPanelSignal(true));
}

public sealed class PackChooserPage : FriendsPage
{
    public override string Name => "friends-packs";

    public override string About => "The drawer for selecting a pack to send";

    protected override void Open(SocialPanel panel) => Services.Signals.Fire(new TogglePackagesListSignal(null, true));
}
