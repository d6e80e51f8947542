namespace MorvaneWorld.Server.Players;

/// <summary>
/// The players in memory: those with a connection, and during a request also others whom it concerns. Loads them and saves their changes.
/// </summary>
/// <param name="contextOf">For rules that run without a request.</param>
internal sealed class LoadedPlayers(PlayerStore store, ServerClock clock, Func<Player, RequestContext> contextOf, bool skipsPrologue)
{
    /// <summary>In seconds. How often the times of a connected player are compared with the clock, which may be moved.</summary>
    private const int TimesInterval = 60;

    private sealed record PlayerChange(Player Player, List<(IPart Part, byte[] Data)> Parts);

    private readonly Dictionary<long, PlayerSession> sessions = [];

    /// <summary>Players without a connection whom the current request concerns.</summary>
    private readonly Dictionary<long, Player> visited = [];

    /// <summary>Loads all players again when they are next needed.</summary>
    public void Forget()
    {
        sessions.Clear();
        visited.Clear();
    }

    public void Connect(long id)
    {
        var session = Load(id);
        if (session.Connections++ == 0)
            RepairTimes(session);
        else
            // A lost connection of this player still waits for the disk. Others enter at once: a game gives up after six seconds.
            store.IncludeEarlierWrites();
    }

    public void Disconnect(long id)
    {
        if (sessions.TryGetValue(id, out var session) && --session.Connections <= 0)
        {
            sessions.Remove(id);
            if (session.Obsolete.Count > 0)
                SaveIfPossible(() => store.Transact(() => store.DeleteAnswers(id, session.Obsolete), isPlay: false));
        }

        if (sessions.Count == 0)
            store.Save();
    }

    public void Delete(long id)
    {
        store.Transact(() => store.Delete(id));
        sessions.Remove(id);
    }

    /// <summary>Returns the player of a request.</summary>
    public PlayerSession BeginRequest(long id)
    {
        visited.Clear();
        var session = Load(id);
        // Their game asks for the times when it has noticed that the clock was moved.
        if (clock.Seconds - session.TimesRepaired is < 0 or >= TimesInterval)
            RepairTimes(session);
        return session;
    }

    /// <summary>Any player by id. Call it only while a request is executed.</summary>
    public Player? Find(long id) =>
        sessions.TryGetValue(id, out var session) ? session.Player
        : visited.TryGetValue(id, out var known) ? known
        : store.Exists(id) ? visited[id] = LoadPlayer(id)
        : null;

    /// <summary>The stored response to a request that is repeated.</summary>
    public byte[]? FindAnswer(PlayerSession session, long request) =>
        session.HasAnswered(request) ? store.FindAnswer(session.Player.Id, request) : null;

    /// <summary>
    /// Saves the changes of a request together with its response. Returns false, and reverts them, if a player would take too much space.
    /// </summary>
    public bool TrySave(IReadOnlyList<Player> changed, PlayerSession session, long request, byte[] frames)
    {
        var changes = FindChanges(changed);
        if (changes.Exists(change => change.Player.IsTooLargeWith(change.Parts)))
        {
            Revert(changes);
            return false;
        }

        Save(changes, () =>
        {
            store.DeleteAnswers(session.Player.Id, session.Obsolete);
            store.SaveAnswer(session.Player.Id, request, frames);
        });
        session.Obsolete.Clear();
        session.Answered(request, frames.Length);
        return true;
    }

    /// <summary>For changes without a response. They cannot take much space, so their size is not limited.</summary>
    public void Save(IReadOnlyList<Player> changed)
    {
        var changes = FindChanges(changed);
        if (changes.Exists(change => change.Parts.Count > 0))
            Save(changes, static () => { });
    }

    private static List<PlayerChange> FindChanges(IReadOnlyList<Player> changed) =>
        [.. changed.Select(player => new PlayerChange(player, player.FindChanges()))];

    /// <param name="saveResponse">Called in the same transaction.</param>
    private void Save(List<PlayerChange> changes, Action saveResponse)
    {
        try
        {
            store.Transact(
                () =>
                {
                    foreach (var (player, parts) in changes)
                        foreach (var (part, data) in parts)
                            store.SavePart(player.Id, part.Name, data);
                    saveResponse();
                },
                isPlay: changes.Exists(change => change.Parts.Count > 0));
        }
        catch
        {
            Revert(changes);
            throw;
        }

        foreach (var (player, parts) in changes)
            player.MarkSaved(parts);
    }

    private static void Revert(List<PlayerChange> changes)
    {
        foreach (var change in changes)
            change.Player.Revert();
    }

    private PlayerSession Load(long id)
    {
        if (sessions.TryGetValue(id, out var known))
            return known;
        if (!store.Exists(id))
            throw new ProtocolException("The player was deleted");
        var session = new PlayerSession(LoadPlayer(id));
        foreach (var (request, length) in store.AnsweredRequests(id))
            session.Add(request, length);
        return sessions[id] = session;
    }

    private Player LoadPlayer(long id)
    {
        var player = new Player(id, store.LoadParts(id));
        if (player.IsNew)
        {
            NewPlayerSetup.Apply(contextOf(player), skipsPrologue);
            Save([player]);
        }

        return player;
    }

    private void RepairTimes(PlayerSession session)
    {
        session.TimesRepaired = clock.Seconds;
        StoredTimes.Limit(contextOf(session.Player));
        SaveIfPossible(() => Save([session.Player]));
    }

    /// <summary>For changes that nobody waits for. If the disk refuses them, that is reported, and the next time may succeed.</summary>
    private static void SaveIfPossible(Action save)
    {
        try
        {
            save();
        }
        catch (StorageException)
        {
            // Reported.
        }
    }
}
