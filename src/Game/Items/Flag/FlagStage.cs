using System.Numerics;

namespace Game.Flag;

/// <summary>The part of a window in which a flag waves, turns under the finger and glows. All windows share one flag: the last shown.</summary>
public sealed class FlagStage(Vector2 nationalPlace, Vector2 beastPlace) : Release_BaseView
{
    /// <summary>The better the state, the taller the flag that its effect surrounds.</summary>
    static readonly Dictionary<int, Vector2> s_places = new()
    {
        [70103] = new(-24, -3), [70104] = new(-20, 12), [70105] = new(-20, 23), [70106] = new(-30, -4), [70107] = new(-30, 6), [70108] = new(-30, 14),
    };

    Release_Texture tx_flag_image = null!;
    Release_Button btn_turn = null!;
    Release_GameObject go_effect_pos1 = null!, go_effect_pos2 = null!,
        go_effect_xw_pos = null!, go_effect_zq_pos = null!, go_effect_bh_pos = null!, go_effect_ql_pos = null!;
    (Release_GameObject Place, string Effect)[] m_Effects = [];

    static Release_DisplayManager Display => Release_DisplayManager.g_Ins;

    public override void GetCom() => mRelease_Panel.Fill(this);

    /// <summary>Effects play in front of the widget given.</summary>
    public void Prepare(Widget? behind)
    {
        m_Effects =
        [
            (go_effect_pos1, "ui_dijijunqi"), (go_effect_pos2, "ui_gaojijunqi"), (go_effect_xw_pos, "ui_xuanwuqi"), (go_effect_zq_pos, "ui_zhuqueqi"),
            (go_effect_bh_pos, "ui_baihuqi"), (go_effect_ql_pos, "ui_qinglongqi"),
        ];
        foreach (var (place, effect) in m_Effects) Release_EffectManager.g_Ins.PlayUiEffect(effect, place.Go, behind, 0, true);
        Display.AddTouchEvent(btn_turn);
        Display.renderTextureChangeDelegate += UpdateRenderTexture;
        UpdateRenderTexture();
    }

    public void Dismiss() => Display.renderTextureChangeDelegate -= UpdateRenderTexture;

    public void ShowFlag(Release_FlagConfigVo row) => Display.CreateFlag(row.GetFlagResName("_self"), row.eff);

    /// <summary>A flag that the player doesn't have yet is only a shade.</summary>
    public void Shade(bool shaded) => tx_flag_image.SetTextureColor(shaded ? new Color(0.5f, 0.5f, 0.5f) : Color.White);

    public void RefreshEffectShow(Release_FlagConfigVo row)
    {
        foreach (var (place, _) in m_Effects) place.SetActive(false);
        var shown = (FlagType)Release_FlagData.FlagOf(row.id) switch
        {
            FlagType.StateType => row.eff switch { "" => null, "ui_gaojijunqi" => go_effect_pos2, _ => go_effect_pos1 },
            FlagType.TortoiseType => go_effect_xw_pos,
            FlagType.BirdType => go_effect_zq_pos,
            FlagType.TigerType => go_effect_bh_pos,
            FlagType.DragonType => go_effect_ql_pos,
            _ => null,
        };
        if (shown == null) return;
        shown.SetActive(true);
        var state = Release_FlagData.StateIdOf(row.id);
        if (!Release_FlagData.IsState(state)) shown.Position = beastPlace;
        else if (s_places.TryGetValue(state, out var place)) shown.Position = place + nationalPlace;
    }

    /// <summary>To be called every second, as the picture may have been lent to another window.</summary>
    public static void Renew() => Display.Show2(EDisplayPanelType.CreatePlayer);

    void UpdateRenderTexture() => tx_flag_image.uiTexture.Show(Display.renderTexture is { } picture ? new ImagePart(picture) : null);
}
