using System.Numerics;
using Engine;

/// <summary>Turns what the pointer does on a node into callbacks, with a long press that repeats while the node is held.</summary>
public sealed class ButtonEvent : Component, ITouchable
{
    public const float longPressMinTime = 0.4f, longPressExcuteDelatTime = 0.1f;

    float curPressTime, curExcuteTime;

    public Action? ClickCallback, PressDownCallback, PressUpCallback, LongPressCallback, DragCallBack;

    public bool OnOffLongPress { get; set; }

    protected override void OnEnable()
    {
        if (Node.GetComponent<Widget>() is { } widget) widget.Touchable = true;
    }

    protected override void OnDisable() => OnOffLongPress = false;

    void ITouchable.OnClick()
    {
        if (Node.GetComponent<Button>() is not { Interactable: false }) ClickCallback?.Invoke();
    }

    void ITouchable.OnPress(bool down)
    {
        OnOffLongPress = down;
        (down ? PressDownCallback : PressUpCallback)?.Invoke();
    }

    void ITouchable.OnDrag(Vector2 delta) => DragCallBack?.Invoke();

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (!OnOffLongPress)
        {
            curPressTime = curExcuteTime = 0;
            return;
        }
        curPressTime += seconds;
        if (curPressTime < longPressMinTime) return;
        curExcuteTime += seconds;
        if (curExcuteTime <= longPressExcuteDelatTime || LongPressCallback == null) return;
        LongPressCallback();
        curExcuteTime = 0;
    }

    public override Component Copy()
    {
        var copy = (ButtonEvent)base.Copy(); // a copy belongs to another wrapper
        copy.ClickCallback = copy.PressDownCallback = copy.PressUpCallback = copy.LongPressCallback = copy.DragCallBack = null;
        copy.OnOffLongPress = false;
        return copy;
    }
}
