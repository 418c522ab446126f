namespace Fallowmere.Shell;

/// <summary>What a screen can bind, whatever the device. Content and saves refer to them by number.</summary>
public enum KBKeyTypes
{
    OnMouseButtonPressed, OnUpArrowKeyPressed, OnRightArrowKeyPressed, OnLeftArrowKeyPressed, OnDownArrowKeyPressed,
    OnBackspacePressed, OnEscapePressed, OnEnterPressed, OnLCtrlPressed, OnAKeyPressed, OnHKeyPressed,
    OnScrollPositive, OnScrollNegative, OnScrollPressed, OnSpacePressed, OnLTriggerPressed, OnRTriggerPressed,
}

/// <summary>Whose buttons the hints show.</summary>
public enum ControllerType { Off, NintendoFull, NintendoJoyconLeft, NintendoJoyconRight, XBOX, PS4 }

/// <summary>What the player's hands used last.</summary>
public enum DeviceInUse { Keyboard, Pointer, Gamepad }
