using System.Numerics;

namespace Fallowmere.Runtime;

/// <summary>What can happen to an object of the interface. Content refers to them by number.</summary>
public enum UiEventType
{
    PointerEnter = 0, PointerExit = 1, PointerDown = 2, PointerUp = 3, PointerClick = 4,
    DragBegin = 5, Drag = 6, DragEnd = 7, Scroll = 8,
    Select = 9, Deselect = 10, Move = 11, Submit = 15,
}

public enum MoveDirection { Up, Down, Left, Right }

/// <summary>What a handler is told. One object serves many events: take out what must last.</summary>
public sealed class UiEvent
{
    /// <summary>It comes from the pointer; otherwise from keys, a gamepad or code.</summary>
    public bool IsPointer { get; internal set; }
    public PointerButton Button { get; internal set; }

    /// <summary>In pixels of the drawing surface, from the upper left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The same place in the space of the object that was met.</summary>
    public Vector2 World { get; internal set; }

    /// <summary>Way in the world since the last event of a drag.</summary>
    public Vector2 WorldDelta { get; internal set; }

    /// <summary>Steps of the wheel, positive away from the player.</summary>
    public float Wheel { get; internal set; }

    /// <summary>Where a move goes.</summary>
    public MoveDirection Direction { get; internal set; }
}

// A component takes part in an event by its interface. Code may call the methods too, without data.
public interface IPointerEnter { void OnPointerEnter(UiEvent? data); }
public interface IPointerExit { void OnPointerExit(UiEvent? data); }
public interface IPointerDown { void OnPointerDown(UiEvent? data); }
public interface IPointerUp { void OnPointerUp(UiEvent? data); }
public interface IPointerClick { void OnPointerClick(UiEvent? data); }
public interface IDragBegin { void OnDragBegin(UiEvent? data); }
public interface IDrag { void OnDrag(UiEvent? data); }
public interface IDragEnd { void OnDragEnd(UiEvent? data); }
public interface IScroll { void OnScroll(UiEvent? data); }
public interface ISelect { void OnSelect(UiEvent? data); }
public interface IDeselect { void OnDeselect(UiEvent? data); }
public interface IMove { void OnMove(UiEvent? data); }
public interface ISubmit { void OnSubmit(UiEvent? data); }
