/*
 * Drives a playing game with random actions and gathers faults over all rounds. PlayRound lets Act
 * choose an action and Wait pass some frames, then ReturnToMap tries to reach an idle map. If that
 * succeeds, CompareWithServer checks the possessions; if not, RestartAfterDeadEnd reports the last
 * input and starts the game again. All choices come from one seeded generator, so an added or
 * removed random call changes every choice after it. The caller reads Faults and Visited at the
 * end.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Shop;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Plays with seeded random input, cut connections and skipped hours, and collects what goes wrong.</summary>
public sealed class MonkeyTester(WholeGame game, int seed)
{
    /// <summary>
    /// Each attempt takes at least 40 frames and 20 ms, so giving up takes 12,000 frames and six
    /// seconds or more.
    /// </summary>
    private const int MaxAttemptsToReturn = 300;

    /// <summary>Included in reports of a dead end.</summary>
    private const int RememberedInput = 12;

    /// <summary>
    /// Escape is listed twice, so it comes up in two of nine cases.
    /// </summary>
    private static readonly Key[] Keys = [Key.Escape, Key.Escape, Key.Space, Key.Return, Key.Tab, Key.Up, Key.Down, Key.Left, Key.Right];

    private static readonly Key[] Shortcuts =
        [Key.M, Key.C, Key.I, Key.B, Key.J, Key.K, Key.P, Key.F, Key.N, Key.Q, Key.E, Key.D1, Key.D2, Key.D3];

    /// <summary>Height and widening of the screen in a phone's window, a computer's and a very wide one.</summary>
    private static readonly (int Height, float Widening)[] Windows = [(2436, 1), (2000, 3.16f), (2000, 4.25f)];

    private readonly Random random = new(seed);
    /// <summary>
    /// A set, because the same problems are collected repeatedly and should be reported once.
    /// </summary>
    private readonly HashSet<string> faults = [];
    private readonly Queue<string> lastInput = [];

    /// <summary>Logged errors, dead ends, and differences between game and server.</summary>
    public IReadOnlyCollection<string> Faults => faults;

    /// <summary>The windows and panels in which a control was pressed.</summary>
    public SortedSet<string> Visited { get; } = [];

    private bool IsStoreAsking => game.Host.Scenes.Find<PretendStoreDialog>() is { IsOpen: true };

    /// <summary>
    /// IsPlaying comes first, so the services are asked for only in a game that is running. The
    /// pattern with var always matches and only gives the module a name for the conditions after
    /// it.
    /// </summary>
    private bool IsOnIdleMap => game.Boot.IsPlaying && game.IsListening && !game.Get<IPreGamePopup>().IsShowing
        && !game.Get<IBehaviourGraphModule>().IsBusy && !game.Get<IEnviroModule>().IsActive && game.Get<GuiModule>() is var gui
        && gui.CanProcessBack && !gui.IsWindowManagerBusy() && gui.GetCurrentPanel() == GUIPanelIdentifier.Map;

    /// <summary>Acts at random, returns to the map, and compares bag and wallet with the server's.</summary>
    public void PlayRound(int actions)
    {
        for (var i = 0; i < actions; i++)
        {
            Act();
            // A quarter of the waits last a single frame, so that the next action falls into a
            // running transition. The others last 10 to 44 frames.
            Wait(random.Next(4) == 0 ? 1 : random.Next(10, 45));
        }

        // Taken before the return, whose own keys and presses enter the same short queue and would
        // push out the input that led to the dead end.
        var input = string.Join(", ", lastInput);
        if (ReturnToMap())
            CompareWithServer();
        else
            RestartAfterDeadEnd(input);
        CollectErrors();
    }

    private void Act()
    {
        var input = game.Host.Input;
        // The limits add up, so the share of a case is the distance to the previous limit.
        // Controls get 110 of 200, a drag gets 165 - 140 = 25, and the cut connection and the
        // skipped hours get one each. A roll of 152 drags. A new case must take its share from a
        // neighbour.
        switch (random.Next(200))
        {
            case < 110: PressControl(); break;
            case < 130: TapMapThing(); break;
            case < 140: game.ClickAt(Anywhere()); break;
            case < 165: Drag(Anywhere(), Anywhere()); break;
            case < 177: PressKey(Keys[random.Next(Keys.Length)]); break;
            case < 183: PressKey(Shortcuts[random.Next(Shortcuts.Length)]); break;
            case < 188: input.ClickSecondary(Anywhere()); break;
            case < 190: ResizeWindow(); break;
            case < 195: input.TurnWheel(random.Next(-6, 7)); break;
            case < 198: input.Type("Ab3"); break;
            // The frames pass while the server is still away, so that requests caused by the press
            // meet the lost connection.
            case 198: game.WithoutServer(() => { PressControl(); game.Frames(90); }); break;
            default: game.SkipTime(TimeSpan.FromHours(random.Next(1, 9))); break;
        }
    }

    private Vector2 Anywhere() => game.Host.Screen.Size * new Vector2(random.NextSingle(), random.NextSingle());

    private void PressKey(Key key)
    {
        Remember(key.ToString());
        game.Press(key);
    }

    private void Remember(string input)
    {
        lastInput.Enqueue(input);
        if (lastInput.Count > RememberedInput)
            lastInput.Dequeue();
    }

    private void ResizeWindow()
    {
        var (height, widening) = Windows[random.Next(Windows.Length)];
        Remember($"resized to {height} × {widening}");
        game.Host.Screen.Resize(Screen.DefaultWidth, height, widening);
    }

    private void PressControl()
    {
        var controls = game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<Control>()).OfType<Control>().Where(game.IsReachable).ToList();
        if (controls.Count == 0)
            return;
        var control = controls[random.Next(controls.Count)];
        // A window takes precedence over the panel around it. The cast gives both sides a common
        // type, and a control in neither is pressed without being noted.
        if (((object?)control.Object.GetComponentInParents<IWindow>() ?? control.Object.GetComponentInParents<GuiPanel>()) is { } screen)
            Visited.Add(screen.GetType().Name);
        Remember(control.Object.Name);
        // Calculated once, so that the second click of a double click hits the same spot even if
        // the first has moved or removed the control. One press in six is double.
        var place = WholeGame.MiddleOf(control);
        for (var clicks = random.Next(6) == 0 ? 2 : 1; clicks > 0; clicks--)
            game.ClickAt(place);
    }

    private void TapMapThing()
    {
        var things = game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<PoiOnMapController>())
            .Where(view => view is { IsVisible: true, IsInRange: true, Collider: not null }).ToList();
        // The camera is asked for only while the game is playing. The tap goes to the middle of
        // the collider, projected onto the screen.
        if (things.Count > 0 && game.Boot.IsPlaying)
            game.ClickAt(game.Get<ICameraSource>().CurrentCamera.WorldToScreen(things[random.Next(things.Count)]!.Collider!.WorldCenter).AsVector2());
    }

    /// <summary>
    /// Moves in five steps with a frame before each, at 0.2, 0.4 and so on up to 1, so the pointer
    /// reaches the end before its release. Frames of holding come before the first move and make it
    /// a long press.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to, int holdFrames = 0)
    {
        game.Host.Input.PressPointer(from);
        game.Frames(holdFrames);
        for (var step = 1; step <= 5; step++)
        {
            game.Frames(1);
            game.Host.Input.MovePointer(Vector2.Lerp(from, to, step / 5f));
        }

        game.Frames(1);
        game.Host.Input.ReleasePointer(to);
    }

    /// <summary>
    /// Random input can also quit the game, in which case it is started again here. Errors are
    /// collected before each restart, so that those of the old run are not lost.
    /// </summary>
    private void Wait(int frames)
    {
        game.Frames(frames);
        if (!game.Host.QuitRequested)
            return;
        CollectErrors();
        game.StartAgain();
    }

    /// <summary>Uses only Escape and waiting, except for questions that must be answered: encounters, the start, the store.</summary>
    private bool ReturnToMap()
    {
        for (var attempt = 0; attempt < MaxAttemptsToReturn; attempt++)
        {
            Wait(40);
            // After a restart the game is still loading, so this waits until it plays or asks its
            // first question.
            game.Until(() => game.Boot.IsPlaying || game.Host.Scenes.Find<PreGamePopup>() is { IsShowing: true });
            if (IsOnIdleMap)
                return true;
            var mustAnswer = !game.Boot.IsPlaying || game.Get<IBehaviourGraphModule>().IsBusy || game.Get<IPreGamePopup>().IsShowing
                || IsStoreAsking;
            // Where an answer is needed, four attempts form a cycle: Escape, two presses of random
            // controls, and a drag after a long hold. Otherwise only Escape is pressed, which
            // proves that it suffices.
            if (!mustAnswer || attempt % 4 == 0)
                PressKey(Key.Escape);
            else if (attempt % 4 == 3)
                Drag(Anywhere(), Anywhere(), holdFrames: 100);
            else
                PressControl();
            // Other threads run in real time.
            Thread.Sleep(20);
        }

        return false;
    }

    private void RestartAfterDeadEnd(string input)
    {
        faults.Add($"No way back to the map after {input}: {game.ScreenState}");
        CollectErrors();
        game.StartAgain();
    }

    private void CompareWithServer()
    {
        // Waiting for this answer gives earlier requests time to finish before the first snapshot.
        // The two requests after it refresh the game's own storages, so a difference between the
        // snapshots is one between game and server.
        Ask<PingResponse>(new PingRequest());
        var before = Possessions();
        Ask<GetInventoryResponse>(new GetInventoryRequest());
        Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
        var after = Possessions();
        if (!before.SetEquals(after))
            faults.Add($"The game had {string.Join(", ", before.Except(after))}; the server has {string.Join(", ", after.Except(before))}.");
    }

    private void Ask<TResponse>(IMethodMessageRequest request) where TResponse : IMethodMessageResponse
    {
        var scope = game.Boot.GameScope;
        var isAnswered = false;
        game.Get<IClientWorker>().Send<TResponse>(request, game.Signals, _ => isAnswered = true);
        // A restart replaces the scope, and the answer for the old one may never come, so the wait
        // ends then too.
        game.Until(() => isAnswered || game.Boot.GameScope != scope);
    }

    /// <summary>
    /// Describes each stack as quantity and name, so a wrong number shows up as two different
    /// entries. Empty stacks are left out, because a stack of zero equals a missing one.
    /// </summary>
    private HashSet<string> Possessions()
    {
        var owned = game.Get<PlayerStorages>();
        return
        [
            .. Stacks(owned.Currencies), .. Stacks(owned.Ingredients), .. Stacks(owned.Bombs), .. Stacks(owned.Potions), .. Stacks(owned.Oils),
            .. Stacks(owned.Lures), .. Stacks(owned.SensesPotions), .. Stacks(owned.Consumables), .. Stacks(owned.SummoningScrolls),
            .. Stacks(owned.Packs),
        ];

        static IEnumerable<string> Stacks<T>(PlayerStorage<T> storage) where T : Item =>
            storage.GetAll().Where(stack => stack.Countable.Quantity > 0).Select(stack => $"{stack.Countable.Quantity} {stack.Item.Slug}");
    }

    /// <summary>Only errors count, because a lost connection causes warnings.</summary>
    private void CollectErrors() => faults.UnionWith(game.Problems.Where(problem => !problem.StartsWith("Warning", StringComparison.Ordinal)));
}
