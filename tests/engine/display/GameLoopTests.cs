/*
 * Runs the real GameLoop on hidden or offscreen windows and checks when the scene is drawn, what
 * the screen shows during a load, and where the pointer stands when the menu opens. The
 * constructor adds a camera and notes the tick whenever a camera begins to render. Play then adds
 * a Timetable that moves the mouse, changes the field of view and quits at fixed ticks, and the
 * tests look at ranges of the noted ticks once RunUntilQuit has returned. The load test and the
 * mouse test don't use Play: one quits from its last building step, the other polls the window
 * itself.
 */
using SDL;
using Bitmap = Engine.Bitmap;

/// <summary>
/// xUnit runs the classes of one collection one after another, so these tests don't overlap with
/// OverlayTests, which draws in windows too.
/// </summary>
[Collection("Pictures")]
public sealed class GameLoopTests : IDisposable
{
    // Ticks.
    const int STILL = 45,
        MOUSE_MOVES = 50,
        VIEW_CHANGES = 60,
        END = 66;

    readonly Run _run = new();
    /// <summary>
    /// A tick that is drawn more than once counts once. GetViewBetween includes both of its ends,
    /// which is why some ranges stop at VIEW_CHANGES - 1.
    /// </summary>
    readonly SortedSet<long> _ticksDrawn = [];

    public GameLoopTests()
    {
        Log.IsSilent = true;
        new SceneObject("Camera").Add(new Camera());
        RenderSystem.CameraBegins.AddCallback(_ => _ticksDrawn.Add(Time.Tick));
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_scene_of_a_paused_game_is_drawn_until_it_stands_still_and_when_the_view_changes()
    {
        using var window = new Window("Pause", 320, 180, isHidden: true);
        window.Menu.Toggle();
        // Only the game's time stands still. Time.Tick has to go on counting, since the Timetable
        // reaches END and quits by it.
        Time.Pause(this);

        Play(window);
        Assert.NotEmpty(_ticksDrawn.GetViewBetween(0, STILL));
        // Ticks 45 to 59 include tick 50, at which the mouse moves, so a mouse event alone must
        // not cause a drawing.
        Assert.Empty(_ticksDrawn.GetViewBetween(STILL, VIEW_CHANGES - 1));
        Assert.NotEmpty(_ticksDrawn.GetViewBetween(VIEW_CHANGES, END));
    }

    [Fact]
    public void Time_that_goes_on_without_the_focus_is_seen_to()
    {
        using var window = new Window("Background", 320, 180, isHidden: true);
        window.Menu.Toggle();

        Play(window);
        // The same ticks have to be empty in the paused test; the only difference here is that
        // nobody has called Time.Pause.
        Assert.NotEmpty(_ticksDrawn.GetViewBetween(STILL, VIEW_CHANGES - 1));
    }

    [Fact]
    public void Nothing_is_drawn_for_a_minimised_window()
    {
        using var window = new Window("Minimised", 320, 180, isHidden: true);
        window.Input.IsVisible = false;

        Play(window);
        Assert.Empty(_ticksDrawn);
    }

    [Fact]
    public void While_a_level_is_built_the_window_is_black_and_says_so_if_it_takes_long()
    {
        using var window = new Window("Load", 320, 180, isHidden: true);
        Application.IsLoading = static () => VXSceneManager.IsLoading;
        // Both values would fail the checks below, so the test can't pass if Look is not reached.
        var (words, middle) = (0f, Color.WHITE);
        // The steps run in this order: the sleep makes the load a long one, Look reads the
        // picture, and Quit lets RunUntilQuit return.
        Scenes.Add(new TestScene("Large", () => SceneBuilder.BuildEach(static () => Thread.Sleep(1100), Look, Application.Quit)));
        TestScene.Enter("Small");
        VXSceneManager.instance.ChangeScene("Large", fadeDuration: 0.1f);

        new GameLoop(_run, window).RunUntilQuit();
        Assert.InRange(words, 0.5f, 1);
        Assert.Equal(Color.BLACK, middle);

        void Look()
        {
            var picture = Bitmap.ReadBackBuffer(window.Gl, 320, 180);
            // The brightest red in the middle column of the top 60 rows: only words can raise it
            // there, as the rest of the window is black.
            words = Enumerable.Range(0, 60).Max(y => picture[160, y].R);
            middle = picture[160, 90];
        }
    }

    [Fact]
    public void Wherever_the_mouse_has_gone_meanwhile_the_menu_opens_with_the_pointer_on_its_first_button()
    {
        // If the menu left the pointer here, the last click of the test would quit the game
        // instead of resuming it.
        var overQuit = new Vector2(361, 596);
        // Only a window that isn't hidden takes the mouse, and a machine may have no display for it.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen");
        using var window = new Window("Menu", 1280, 720, isHidden: false);
        // On a desktop that another test has opened a window on, this one would take the developer's own mouse.
        if (SDL3.SDL_GetCurrentVideoDriver() != "offscreen")
            return;

        window.PollEvents();
        ClickAtPointer();
        Assert.Equal(MenuState.Playing, window.Menu.State);

        WarpPointer(overQuit);
        // The key press is only queued here. ClickAtPointer queues its click behind it before
        // polling, so the click comes after Escape but still at the old point, over Quit.
        Push(
            new()
            {
                key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = SDL_Scancode.SDL_SCANCODE_ESCAPE },
            }
        );
        // A click from before the pointer is shown was aimed at nothing.
        ClickAtPointer();
        Assert.Equal((MenuState.Open, "Headset_Resume"), (window.Menu.State, window.Menu.Hovered?.Term));

        // Pointer is read anew, so this click lands where opening the menu has put the pointer.
        ClickAtPointer();
        Assert.Equal((MenuState.Playing, false), (window.Menu.State, Application.IsQuitting));

        void ClickAtPointer()
        {
            // Read before anything is polled, so that press and release share one point even if
            // handling them moves the pointer.
            var point = Pointer;
            Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN));
            Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP));
            window.PollEvents();
            window.PollEvents();

            SDL_Event Button(SDL_EventType type) =>
                new()
                {
                    button = new()
                    {
                        type = type,
                        button = 1,
                        x = point.X,
                        y = point.Y,
                    },
                };
        }
    }

    static unsafe Vector2 Pointer
    {
        get
        {
            float x,
                y;
            SDL3.SDL_GetMouseState(&x, &y);
            return new Vector2(x, y);
        }
    }

    /// <summary>
    /// With null for the window, SDL takes the one that has the mouse focus.
    /// </summary>
    static unsafe void WarpPointer(Vector2 point) => SDL3.SDL_WarpMouseInWindow(null, point.X, point.Y);

    /// <summary>
    /// SDL copies the event into its queue, so the address of a parameter is enough.
    /// </summary>
    static unsafe void Push(SDL_Event sdlEvent) => SDL3.SDL_PushEvent(&sdlEvent);

    void Play(Window window)
    {
        new SceneObject("Clock").Add(
            new Timetable
            {
                [MOUSE_MOVES] = MoveMouse,
                [VIEW_CHANGES] = () => window.Menu.Settings.fieldOfView = HeadsetSettings.FieldsOfView[0],
                [END] = Application.Quit,
            }
        );
        new GameLoop(_run, window).RunUntilQuit();
    }

    static unsafe void MoveMouse()
    {
        var motion = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_MOUSE_MOTION };
        SDL3.SDL_PushEvent(&motion);
    }

    /// <summary>Does something at certain ticks.</summary>
    sealed class Timetable : Component
    {
        readonly Dictionary<long, Action> _actions = [];

        public Action this[long tick]
        {
            set => _actions[tick] = value;
        }

        protected override void OnTick()
        {
            if (_actions.TryGetValue(Time.Tick, out var act))
                act();
        }
    }
}
