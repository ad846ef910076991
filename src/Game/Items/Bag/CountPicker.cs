namespace Game.Bag;

/// <summary>The part of a window in which the player sets a count: by ones, by tens, or by typing it.</summary>
public sealed class CountPicker : Release_BaseView
{
    Release_Button btn_add_one = null!, btn_add_ten = null!, btn_reduce_one = null!, btn_reduce_ten = null!;
    BCInput sp_use_input = null!;

    /// <summary>What can be typed at least.</summary>
    public int Least { get; set; }
    public int Most { get; set; }
    public Action? Changed;

    public int Count
    {
        get;
        set
        {
            field = Math.Min(value, Most);
            sp_use_input.Text = field.ToString();
            foreach (var button in (ReadOnlySpan<Release_Button>)[btn_add_one, btn_add_ten]) button.SetEnable(field < Most);
            foreach (var button in (ReadOnlySpan<Release_Button>)[btn_reduce_one, btn_reduce_ten]) button.SetEnable(field > 1);
            Changed?.Invoke();
        }
    }

    public override void GetCom()
    {
        sp_use_input = Com<BCInput>("sp_use_input");
        sp_use_input.SetValidator(static (_, _, c) => char.IsAsciiDigit(c) ? c : '\0');
        sp_use_input.SetChange(Typed);
        sp_use_input.SetClickDelegate(_ => sp_use_input.uiInput.SelectAll()); // or the next digit would only lengthen the count
        btn_add_one = Step("btn_add_one", 1);
        btn_add_ten = Step("btn_add_ten", 10);
        btn_reduce_one = Step("btn_reduce_one", -1);
        btn_reduce_ten = Step("btn_reduce_ten", -10);
    }

    Release_Button Step(string name, int by)
    {
        var button = Com<Release_Button>(name);
        button.SetEnableDelegate(Tint);
        button.SetClickDelegate(_ => Count = Math.Max(Count + by, 1), repeats: true);
        return button;
    }

    /// <summary>An emptied field holds the least, which the next digit replaces.</summary>
    void Typed()
    {
        var emptied = sp_use_input.Text == "";
        Count = Math.Max(Least, int.TryParse(sp_use_input.Text, out var typed) ? typed < 0 ? 1 : typed : 0);
        if (emptied) sp_use_input.uiInput.SelectAll();
    }

    static void Tint(Release_Button button, bool enabled)
    {
        var own = button.GetWidget();
        foreach (var widget in button.Go.GetComponentsBelow<Widget>(true))
            if (widget != own) widget.Color = enabled ? Release_Const.btnNormalColor : Release_Const.btnDisabledColor;
    }
}
