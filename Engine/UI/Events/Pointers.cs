using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Sends presses, clicks, drags and the wheel to the topmost graphic under the pointer.</summary>
public static class Pointers
{
    /// <summary>How many pixels a pointer may move before its press becomes a drag.</summary>
    public const float DragDistance = 10;

    private static readonly List<CanvasHit> Found = [];
    private static readonly Press[] Presses = MakePresses();
    private static readonly Press KeyPress = new(0, 0, MouseButton.Left, byKey: true);
    private static readonly PointerEvent Hover = new(0, MouseButton.Left);
    private static SceneObject? _hovered;

    /// <summary>Finds all graphics under a pixel, topmost first, including those of panels in the world.</summary>
    public static void RaycastAll(Vector2 position, List<CanvasHit> hits)
    {
        hits.Clear();
        CanvasHits.Find(position, hits, HitSearch.All);
    }

    /// <summary>Returns the topmost graphic under a pixel, or null.</summary>
    /// <param name="forKeys">Finds what a key would press there, which may be more than the mouse can.</param>
    public static CanvasHit? Raycast(Vector2 position, bool forKeys = false)
    {
        Found.Clear();
        CanvasHits.Find(position, Found, forKeys ? HitSearch.FirstForKeys : HitSearch.First);
        return Found.Count > 0 ? Found[0] : null;
    }

    /// <summary>
    /// Goes up from an object to the first one that has a component for this event, calls all such components there, and
    /// returns that object.
    /// </summary>
    public static SceneObject? Send<T>(SceneObject? from, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        if (FindTaker<T>(from) is not { } taker) return null;
        SendTo(taker, pointer, call);
        return taker;
    }

    /// <summary>Presses the middle of something until <see cref="Release"/>, as the mouse would. For keys that work buttons.</summary>
    public static void Hold(RectTransform target) => KeyPress.Begin(target.GetScreenRect().Center);

    /// <summary>Lets go of what is held. This is its click, unless something has come between.</summary>
    public static void Release() => KeyPress.End();

    internal static void Begin()
    {
        HoverLight.Begin();
        KeyPress.Forget();
        foreach (var press in Presses) press.Forget();
        _hovered = null;
        FrameLoop.Add(FramePhase.Input, Run);
    }

    private static Press[] MakePresses()
    {
        var presses = new List<Press>();
        for (var touch = 0; touch < Input.MaxTouches; touch++) presses.Add(new Press(Input.TouchButton(touch), touch, MouseButton.Left));
        presses.Add(new Press(Input.MouseButtonId(MouseButton.Right), 0, MouseButton.Right));
        presses.Add(new Press(Input.MouseButtonId(MouseButton.Middle), 0, MouseButton.Middle));
        return [.. presses];
    }

    private static void Run()
    {
        HoverLight.Run();
        if (Input.TouchMoved(0) || Input.Scroll != Vector2.Zero) RunHover();
        foreach (var press in Presses) press.Run();
    }

    private static void RunHover()
    {
        Hover.Position = Input.MousePosition;
        Hover.Delta = Input.MouseDelta;
        Hover.Scroll = Input.Scroll;
        Hover.Hit = Raycast(Hover.Position);
        var target = FindTaker<IPointerEnter>(Hover.Hit?.Object) ?? FindTaker<IPointerExit>(Hover.Hit?.Object);
        if (target != _hovered)
        {
            if (_hovered.IsAlive()) SendTo<IPointerExit>(_hovered, Hover, static (taker, pointer) => taker.OnPointerExit(pointer));
            _hovered = target;
            if (target is not null) SendTo<IPointerEnter>(target, Hover, static (taker, pointer) => taker.OnPointerEnter(pointer));
        }
        if (Hover.Scroll != Vector2.Zero) Send<IWheel>(Hover.Hit?.Object, Hover, static (taker, pointer) => taker.OnWheel(pointer));
    }

    internal static SceneObject? FindTaker<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at is not null; at = at.Parent)
            if (Takes<T>(at.Object)) return at.Object;
        return null;
    }

    private static bool Takes<T>(SceneObject item) where T : class
    {
        var components = item.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T && components[i].ActiveAndEnabled) return true;
        return false;
    }

    private static void SendTo<T>(SceneObject target, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        // A handler may add or remove components, or destroy the object.
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T taker || !components[i].ActiveAndEnabled) continue;
            try
            {
                call(taker, pointer);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, target);
            }
        }
    }

    /// <summary>One finger, mouse button or key, from going down to coming up.</summary>
    private sealed class Press(int button, int touch, MouseButton kind, bool byKey = false)
    {
        private readonly PointerEvent _event = new(touch, kind);
        private SceneObject? _down;
        private SceneObject? _click;
        private SceneObject? _drag;
        private bool _held;

        public void Forget()
        {
            _down = _click = _drag = null;
            _held = _event.IsDragging = false;
        }

        public void Run()
        {
            var position = Input.TouchPosition(touch);
            if (Input.Buttons.Pressed(button)) Begin(position);
            if (!_held) return;
            _event.Delta = position - _event.Position;
            _event.Position = position;
            if (_event.Delta != Vector2.Zero) Move();
            if (!Input.Buttons.Held(button)) End();
        }

        public void Begin(Vector2 position)
        {
            if (_held) End();
            _held = true;
            _event.Position = _event.PressPosition = position;
            _event.Delta = Vector2.Zero;
            _event.Hit = Raycast(position, byKey);
            var hit = _event.Hit?.Object;
            // Found before any handler runs, because something that the press opens must not receive the click.
            _click = FindTaker<IPointerClick>(hit);
            _drag = FindTaker<IDrag>(hit);
            Send<IPotentialDrag>(hit, _event, static (taker, pointer) => taker.OnPotentialDrag(pointer));
            _down = Send<IPointerDown>(hit, _event, static (taker, pointer) => taker.OnPointerDown(pointer)) ?? _click;
        }

        private void Move()
        {
            if (!_drag.IsAlive()) return;
            if (!_event.IsDragging)
            {
                if ((_event.Position - _event.PressPosition).Length() < DragDistance) return;
                _event.IsDragging = true;
                _click = null;
                if (_down != _drag) LiftDown();
                SendTo<IBeginDrag>(_drag, _event, static (taker, pointer) => taker.OnBeginDrag(pointer));
            }
            if (_drag.IsAlive()) SendTo<IDrag>(_drag, _event, static (taker, pointer) => taker.OnDrag(pointer));
        }

        public void End()
        {
            if (!_held) return;
            _held = false;
            _event.Hit = Raycast(_event.Position, byKey);
            LiftDown();
            if (_click.IsAlive() && FindTaker<IPointerClick>(_event.Hit?.Object) == _click)
                SendTo<IPointerClick>(_click, _event, static (taker, pointer) => taker.OnPointerClick(pointer));
            if (_event.IsDragging && _drag.IsAlive()) SendTo<IEndDrag>(_drag, _event, static (taker, pointer) => taker.OnEndDrag(pointer));
            Forget();
        }

        private void LiftDown()
        {
            if (_down.IsAlive()) SendTo<IPointerUp>(_down, _event, static (taker, pointer) => taker.OnPointerUp(pointer));
            _down = null;
        }
    }
}
