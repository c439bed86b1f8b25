/*
 * Gives each of the three action maps a typed view, so that code reaches an action by property and
 * a listener implements one interface instead of subscribing by hand. InputActions builds the
 * views from its own copy of the asset. When a listener is added or removed, InputMapView asks
 * Handlers for pairs of action and method, and attaches or detaches each method for started,
 * performed and cancelled. A new action therefore needs three entries that agree: a method in the
 * interface, a property and a pair in Handlers.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Tarnwick.InputService;

public sealed partial class InputActions
{
    /// <summary>
    /// One method gets all three phases of its action, so an implementation has to check
    /// context.Phase to tell a press from a release.
    /// </summary>
    public interface IPlayerActions
    {
        void OnMove(InputContext context);
        void OnPoint(InputContext context);
        void OnClick(InputContext context);
    }

    public interface IUIActions
    {
        void OnNavigate(InputContext context);
        void OnSubmit(InputContext context);
        void OnCancel(InputContext context);
        void OnPoint(InputContext context);
        void OnClick(InputContext context);
        void OnScrollWheel(InputContext context);
        void OnMiddleClick(InputContext context);
        void OnRightClick(InputContext context);
    }

    /// <summary>
    /// A class may implement this and IPlayerActions together. A public OnMove, OnPoint or OnClick
    /// then serves both maps, unless the methods are implemented explicitly.
    /// </summary>
    public interface IWorldActions
    {
        void OnMove(InputContext context);
        void OnPoint(InputContext context);
        void OnClick(InputContext context);
        void OnSecondaryTouch(InputContext context);
        void OnSecondaryTouchPosition(InputContext context);
    }

    /// <summary>Walking through the city.</summary>
    public sealed class PlayerActions(InputActionMap map) : InputMapView<IPlayerActions>(map)
    {
        /// <summary>
        /// Looked up by name once, at construction, so the text has to match an action in this map.
        /// Move in WorldActions comes from another map and is a different action.
        /// </summary>
        public InputAction Move { get; } = map["Move"];
        public InputAction Point { get; } = map["Point"];
        public InputAction Click { get; } = map["Click"];

        /// <summary>
        /// Called anew for adding and for removing. The delegates differ as objects, but removal
        /// still works, because delegates to the same method of the same instance are equal. A
        /// lambda that captures the instance would break that.
        /// </summary>
        protected override IEnumerable<(InputAction, Action<InputContext>)> Handlers(IPlayerActions instance) =>
        [
            (Move, instance.OnMove),
            (Point, instance.OnPoint),
            (Click, instance.OnClick),
        ];
    }

    /// <summary>Screens and popups.</summary>
    public sealed class UIActions(InputActionMap map) : InputMapView<IUIActions>(map)
    {
        public InputAction Navigate { get; } = map["Navigate"];
        public InputAction Submit { get; } = map["Submit"];
        public InputAction Cancel { get; } = map["Cancel"];
        public InputAction Point { get; } = map["Point"];
        public InputAction Click { get; } = map["Click"];
        public InputAction ScrollWheel { get; } = map["ScrollWheel"];
        public InputAction MiddleClick { get; } = map["MiddleClick"];
        public InputAction RightClick { get; } = map["RightClick"];

        /// <summary>
        /// An action that is missing from this list still works through its property, but its
        /// callback is not called.
        /// </summary>
        protected override IEnumerable<(InputAction, Action<InputContext>)> Handlers(IUIActions instance) =>
        [
            (Navigate, instance.OnNavigate),
            (Submit, instance.OnSubmit),
            (Cancel, instance.OnCancel),
            (Point, instance.OnPoint),
            (Click, instance.OnClick),
            (ScrollWheel, instance.OnScrollWheel),
            (MiddleClick, instance.OnMiddleClick),
            (RightClick, instance.OnRightClick),
        ];
    }

    /// <summary>Looking over the map or through the drone, with two fingers too.</summary>
    public sealed class WorldActions(InputActionMap map) : InputMapView<IWorldActions>(map)
    {
        public InputAction Move { get; } = map["Move"];
        public InputAction Point { get; } = map["Point"];
        public InputAction Click { get; } = map["Click"];
        public InputAction SecondaryTouch { get; } = map["SecondaryTouch"];
        public InputAction SecondaryTouchPosition { get; } = map["SecondaryTouchPosition"];

        protected override IEnumerable<(InputAction, Action<InputContext>)> Handlers(IWorldActions instance) =>
        [
            (Move, instance.OnMove),
            (Point, instance.OnPoint),
            (Click, instance.OnClick),
            (SecondaryTouch, instance.OnSecondaryTouch),
            (SecondaryTouchPosition, instance.OnSecondaryTouchPosition),
        ];
    }
}
