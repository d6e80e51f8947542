using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>
/// A pager: pages side by side, changed by horizontal swipes. A gesture is assigned either to the pager or to a list inside a page, by its
/// first movement. Lists are disabled while the pager moves. In a window with room for all pages nothing moves, and every page is in view.
/// </summary>
public class SlidesPanel : Component
{
    /// <summary>In pixels of the screen.</summary>
    private const float MinimumSwipeDistance = 50f;
    private const float MaximumYTolerance = 70f;

    /// <summary>Fraction of a page that an animated transition must cover to count as a change of page.</summary>
    private const float PartOfAnimatedPage = 0.75f;

    [Inject] private IInputController? inputController = null;
    [Inject] private SignalBus signalBus = null!;
    private List<ScrollView> blockedScrolls = [];
    private List<ISlidingPanel?> slidingPanels = [];
    private Routine? animation;
    private float startDelta;
    private Vector2 rawDelta;
    private Vector2 previousPosition;
    private bool isPressing;
    private bool startedDragging;
    private bool failedDragging;
    private bool isAnimating;
    private int shownColumns = 1;
    private int? shownWidePage;

    /// <summary>The canvas whose <see cref="UiCanvas.Columns"/> are the pages. Without it, one page is visible at a time.</summary>
    public UiCanvas? Canvas { get; set; }

    /// <summary>Whether all pages are visible, side by side. Known before the first layout.</summary>
    public bool ShowsAll => Canvas is { ShownColumns: > 1 };

    public float PanelWidth { get; init; } = 1125f;

    /// <summary>The page that fills those columns of the canvas that are left over while all pages are visible. May change at any time.</summary>
    public int? WidePage { get; set; }

    /// <summary>Fraction of a page that must be dragged to change to the next.</summary>
    public float DistanceToSwitch { get; init; } = 0.75f;

    /// <summary>Speed of the return to the current page, in units per sixtieth of a second.</summary>
    public float SlideBackMaxDelta { get; init; } = 50f;

    /// <summary>Speed of the transition to another page, in units per sixtieth of a second.</summary>
    public float TransitionStepDelta { get; init; } = 50f;

    /// <summary>Distance that the pages move relative to the pointer.</summary>
    public float SwipeDeltaMultiplier { get; init; } = 1.5f;

    /// <summary>Whether <see cref="TransitionTo"/> jumps without an animation.</summary>
    public bool InstantTransition { get; set; } = true;

    /// <summary>Sounds played when the page changes.</summary>
    public IReadOnlyList<IPlayableAudio> AudioEvents { get; init; } = [];

    public int CurrentPanel { get; private set; }

    public bool IsEnabled { get; private set; }

    /// <summary>The offset of the pages. Page i is at −<see cref="PanelWidth"/> × i.</summary>
    public float Delta { get; private set; }

    public float LastFrameDelta { get; private set; }

    /// <summary>If false, the page can only be changed by code.</summary>
    public bool EnableDragging { get; set; } = true;

    /// <summary>Called with the page that has come into view. If all are visible, it is called for each, the current one last.</summary>
    public Action<int>? OnTransitionEnd { get; set; }

    /// <summary>Like <see cref="OnTransitionEnd"/>, but not called for a page that stays in view when the window changes its size.</summary>
    public Action<int>? OnVisit { get; set; }

    /// <summary>Called once when another page has come into view, or when the pages have a new place in a resized window.</summary>
    public Action? OnArranged { get; set; }

    public Action? OnMoved { get; set; }

    private int PageCount => slidingPanels.Count;

    private int Columns => Canvas?.ShownColumns ?? 1;

    private float Rest => ShowsAll ? 0f : -PanelWidth * CurrentPanel;

    public void SetSignalBus(SignalBus signalBus) => this.signalBus = signalBus;

    public void Toggle(bool isEnabled) => IsEnabled = isEnabled;

    /// <summary>Moves to an offset. Ignored during a transition.</summary>
    public void TransitionTo(float x)
    {
        if (isAnimating)
            return;
        isPressing = false;
        if (InstantTransition || ShowsAll)
        {
            CurrentPanel = PageAt(x);
            Delta = ShowsAll ? 0f : x;
            AnnounceSlide();
            return;
        }

        isAnimating = true;
        animation = StartRoutine(Animate(x));
    }

    public void TransitionToByIndex(int index)
    {
        if (index < PageCount)
            TransitionTo(-PanelWidth * index);
    }

    /// <summary>Returns to the first page immediately. Cancels a swipe or transition without notifying anything.</summary>
    public void Reset()
    {
        StopMoving();
        Delta = startDelta;
        CurrentPanel = 0;
        for (var i = 1; i < PageCount; i++)
        {
            if (DistanceTo(i) < DistanceTo(CurrentPanel))
                CurrentPanel = i;
        }

        float DistanceTo(int page) => Math.Abs(Delta - PanelWidth * (page - 0.25f));
    }

    /// <summary>The width of a page in this window. Known before the first layout.</summary>
    public float WidthOf(int page) => PanelWidth * (ShowsAll && page == WidePage ? 1 + Columns - Canvas!.Columns : 1);

    public void ResetAllPanelsToTop()
    {
        foreach (var panel in slidingPanels)
            panel?.ResetToTop();
    }

    protected override void OnCreated()
    {
        blockedScrolls = Object.GetComponentsInChildren<ScrollView>();
        startDelta = this.Rect.AnchoredPosition.X;
        slidingPanels =
        [
            .. Transform.Children.Cast<RectTransform>().OrderBy(page => page.AnchoredPosition.X)
                .Select(page => page.Object.GetComponent<ISlidingPanel>()),
        ];
    }

    protected override void OnDisabled() => StopMoving();

    protected override void OnUpdate()
    {
        if (!IsEnabled)
            return;
        if (Columns != shownColumns || (ShowsAll && WidePage != shownWidePage))
        {
            // The window has become wider or narrower, or another page shall be the wide one.
            StopMoving();
            Delta = Rest;
            AnnounceSlide(isResized: true);
        }

        if (!isAnimating && !ShowsAll)
            ReadPress();
        if (isPressing && !failedDragging && EnableDragging)
            Follow();
        else if (!isAnimating)
            Delta = MoveTowards(Delta, Rest, SlideBackMaxDelta * StepCounter.FrameLength);

        Delta = Math.Clamp(Delta, Math.Min(0f, -PanelWidth * (PageCount - 1)), 0f);
        this.Rect.AnchoredPosition = this.Rect.AnchoredPosition with { X = Delta };
        if (Delta != LastFrameDelta)
            OnMoved?.Invoke();
        LastFrameDelta = Delta;
    }

    private static float MoveTowards(float from, float to, float most) => Math.Abs(to - from) <= most ? to : from + Math.Sign(to - from) * most;

    /// <summary>Enables the lists again if a swipe was interrupted.</summary>
    private void StopMoving()
    {
        animation?.Stop();
        if (startedDragging)
            ToggleScrolls(true);
        isPressing = false;
        startedDragging = false;
        failedDragging = false;
        isAnimating = false;
    }

    private void ReadPress()
    {
        if (inputController is not { } input)
            return;
        var position = new Vector2(input.RealPointerPosition.X, input.RealPointerPosition.Y);
        if (input.PointerPressedIgnoreUI && this.Rect.ScreenRect.Contains(position) && input.IsPointerOverSpecificObjectOrChildGUI(Object))
        {
            rawDelta = Vector2.Zero;
            isPressing = true;
            previousPosition = position;
        }
        else if (input.PointerCanceled)
        {
            StopMoving();
        }
        else if (input.PointerReleasedIgnoreUI)
        {
            if (startedDragging)
                DecidePage(withSound: true);
            startedDragging = false;
            failedDragging = false;
            isPressing = false;
        }
    }

    private void Follow()
    {
        var position = new Vector2(inputController!.RealPointerPosition.X, inputController.RealPointerPosition.Y);
        var moved = position - previousPosition;
        if (Math.Abs(rawDelta.X) > MinimumSwipeDistance && Math.Abs(rawDelta.Y) < MaximumYTolerance)
        {
            Delta += moved.X / Host.Current.Ui.UnitSize * SwipeDeltaMultiplier;
            if (!startedDragging)
                ToggleScrolls(false);
            startedDragging = true;
        }
        else
        {
            rawDelta += moved;
            failedDragging = Math.Abs(rawDelta.Y) >= MaximumYTolerance;
        }

        previousPosition = position;
    }

    /// <summary>Changes by at most one page, regardless of the distance.</summary>
    private void DecidePage(bool withSound)
    {
        var offset = Delta - Rest;
        if (Math.Abs(offset / PanelWidth) >= DistanceToSwitch)
        {
            if (withSound)
                PlaySounds();
            CurrentPanel = Math.Clamp(CurrentPanel + (offset < 0f ? 1 : -1), 0, Math.Max(0, PageCount - 1));
        }

        ToggleScrolls(true);
        AnnounceSlide();
    }

    private void PlaySounds()
    {
        foreach (var audio in AudioEvents)
            signalBus.SafeFire(new PlayAudioSignal(audio, playInParallel: false));
    }

    private IEnumerator Animate(float x)
    {
        var reference = Delta;
        while (Delta != x)
        {
            Delta = MoveTowards(Delta, x, TransitionStepDelta * StepCounter.FrameLength);
            if (Math.Abs(reference - Delta) >= PartOfAnimatedPage * PanelWidth)
            {
                reference = Delta;
                DecidePage(withSound: true);
            }

            yield return null;
        }

        isAnimating = false;
        if (CurrentPanel == PageAt(x))
            yield break;
        CurrentPanel = PageAt(x);
        AnnounceSlide();
    }

    private int PageAt(float x) =>
        Math.Clamp((int)Math.Abs(MathF.Round(x / PanelWidth, MidpointRounding.ToEven)), 0, Math.Max(0, PageCount - 1));

    private void ToggleScrolls(bool on)
    {
        foreach (var scroll in blockedScrolls)
            scroll.Enabled = on;
    }

    private void AnnounceSlide(bool isResized = false)
    {
        var showedAll = shownColumns > 1;
        shownColumns = Columns;
        shownWidePage = WidePage;
        if (WidePage is not null)
            PlacePages();
        for (var i = 0; i < slidingPanels.Count; i++)
            slidingPanels[i]?.OnSlide(ShowsAll || i == CurrentPanel);
        LeaveHiddenPage();
        OnArranged?.Invoke();
        for (var i = 0; i < slidingPanels.Count && ShowsAll; i++)
        {
            if (i != CurrentPanel)
                Announce(i, isVisit: !isResized || !showedAll);
        }

        Announce(CurrentPanel, isVisit: !isResized);

        void Announce(int page, bool isVisit)
        {
            OnTransitionEnd?.Invoke(page);
            if (isVisit)
                OnVisit?.Invoke(page);
        }
    }

    /// <summary>A text field would keep the keyboard.</summary>
    private void LeaveHiddenPage()
    {
        var focus = Host.Current.Ui.Focus;
        for (var at = focus.Selected?.Transform; at is not null; at = at.Parent)
        {
            if (at.Parent != Transform)
                continue;
            if (at.Object.GetComponent<ISlidingPanel>() is { IsInView: false })
                focus.Select(null);
            return;
        }
    }

    private void PlacePages()
    {
        var left = 0f;
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var page = (RectTransform)Transform.Children[i];
            page.Width = WidthOf(i);
            page.AnchoredPosition = page.AnchoredPosition with { X = left };
            left += WidthOf(i);
        }

        this.Rect.Width = left;
    }
}
