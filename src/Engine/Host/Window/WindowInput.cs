using SDL;
using static SDL.SDL3;

namespace Orvel.Engine;

/// <summary>Puts a script's fingers and keys into the system's queue, where those of a person arrive.</summary>
internal sealed unsafe class WindowInput(NativeWindow window, WindowEvents events) : IScriptInput
{
    public void Finger(ulong device, FingerPhase phase, Vector2 position)
    {
        var place = events.ToWindow(position);
        SDL_Event notice = default;
        notice.tfinger = new SDL_TouchFingerEvent
        {
            type = phase switch
            {
                FingerPhase.Began => SDL_EventType.SDL_EVENT_FINGER_DOWN,
                FingerPhase.Ended => SDL_EventType.SDL_EVENT_FINGER_UP,
                FingerPhase.Canceled => SDL_EventType.SDL_EVENT_FINGER_CANCELED,
                _ => SDL_EventType.SDL_EVENT_FINGER_MOTION,
            },
            touchID = (SDL_TouchID)1,
            fingerID = (SDL_FingerID)device,
            x = place.X / window.Width,
            y = place.Y / window.Height,
            pressure = 1f,
        };
        SDL_PushEvent(&notice);
    }

    public void Key(Key key, bool down)
    {
        SDL_Event notice = default;
        notice.key = new SDL_KeyboardEvent
        {
            type = down ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP,
            scancode = (SDL_Scancode)key,
            down = down,
        };
        SDL_PushEvent(&notice);
    }
}
