using System.Globalization;
using System.Numerics;

namespace Game.Strategics;

/// <summary>A place in the tree. What isn't open yet stands in the dark.</summary>
public abstract class BBaseStrategicView : Release_BaseComponentView
{
    static readonly Color s_locked = new(0.5f, 0.5f, 0.5f);

    public Release_StrategicsVo? strategicsVo;

    public bool IsUnlocked => strategicsVo?.GetUnlock() == true;
    protected Color Light => IsUnlocked ? Color.White : s_locked;

    public override void GetCom() => panel!.Fill(this);

    public abstract void ShowUnlocked();
}

public sealed class Release_ComponentStrategicsView : BBaseStrategicView
{
    public Release_Checkbox cb_strategics = null!;
    Release_Sprite sp_icon = null!;
    Release_Label lbl_name = null!, lbl_lv = null!;
    BCProgressBar pb_exp = null!;

    public override void ShowUnlocked() => sp_icon.SetSpriteColor(Light);

    public override void UpdateData()
    {
        if (strategicsVo is not { configVo: { } row })
        {
            Log.Error("BComponentStrategicsView UpdateData BStrategicsVo = null");
            return;
        }
        sp_icon.SetSpriteName(row.icon);
        lbl_name.Text = row.nameChinese;
        lbl_lv.Text = $"{row.level}";
        pb_exp.SetValue(strategicsVo.GetExpRate());
        ShowUnlocked();
    }
}

/// <summary>A commander, who rises by himself with the strategies that he leads.</summary>
public sealed class Release_ComponentStrategicsCommandView : BBaseStrategicView
{
    public Release_Button btn_command = null!;
    Release_Sprite sp_command = null!;
    Release_GameObject go_unlock_effect = null!;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Release_EffectManager.g_Ins.PlayUiEffect("tong_01", go_unlock_effect.Go, sp_command.GetWidget(), 0, true);
    }

    public override void ShowUnlocked()
    {
        sp_command.SetSpriteColor(Light);
        go_unlock_effect.SetActive(IsUnlocked);
    }

    public override void UpdateData()
    {
        if (strategicsVo is not { configVo: { } row })
        {
            Log.Error("BComponentStrategicsCommandView UpdateData BStrategicsVo = null");
            return;
        }
        sp_command.SetSpriteName(row.icon);
        ShowUnlocked();
    }
}

/// <summary>The chosen strategy: what it gives now and next, and what a step costs.</summary>
public sealed class Release_ComponentStrategicsDetailsView : Release_BaseComponentView
{
    const int Side = -90, Below = -90, NoEffect = 154, Highest = 359, SuddenInsight = -1;
    static readonly Vector2 s_luckPlace = new(117, 148);

    public Release_Button btn_lvlup = null!;
    Release_Sprite sp_strategic_info_icon = null!;
    Release_Label lbl_strategic_info_name = null!, lbl_strategic_info_desc = null!, lbl_strategics_exp = null!;
    Release_Label lbl_current_attribute = null!, lbl_next_attribute = null!, lbl_fast_lvlup_rate = null!, lbl_lvlup_cost = null!;
    BCProgressBar pb_strategics_exp = null!;
    Release_GameObject go_fast_lvlup_rate = null!, go_lvlup_cost = null!;

    public int currentSelectStrategicsType;

    static Release_StrategicsData Data => Release_StrategicsData.Ins;

    public override void GetCom() => panel!.Fill(this);

    public void Show(int strategicsType)
    {
        currentSelectStrategicsType = strategicsType;
        UpdateData();
    }

    public override void UpdateData()
    {
        if (Data.GetStrategics(currentSelectStrategicsType) is not { configVo: { } row } strategics)
        {
            Log.Error("ShowStrategicsInfo BStrategicsVo 未找到：currentSelectStrategicsType = " + currentSelectStrategicsType);
            return;
        }
        sp_strategic_info_icon.SetSpriteName(row.icon);
        lbl_strategic_info_name.Text = row.nameChinese;
        lbl_strategic_info_desc.Text = strategics.GetDesc();
        pb_strategics_exp.SetValue(strategics.GetExpRate());
        lbl_strategics_exp.Text = strategics.GetExpRateDesc();
        ShowAttribute(lbl_current_attribute, Data.GetStrategicsAttributeDesc(strategics.id, false));
        ShowAttribute(lbl_next_attribute, Data.GetStrategicsAttributeDesc(strategics.id + 1, true));
        go_fast_lvlup_rate.SetActive(row.nextid != 0);
        lbl_fast_lvlup_rate.Text = (row.sudden_learn / 10000).ToString(CultureInfo.InvariantCulture) + "%";

        var held = Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_STRATEGICS_BOOK);
        var enough = held >= row.per_cost;
        var books = enough ? $"{held}" : Release_Const.GetColorString($"{held}", Release_Const.redTextColorStr);
        lbl_lvlup_cost.Text = Release_Const.GetColorString($"{books}/{row.per_cost}", Release_Const.whiteTextColorStr);
        var canRise = row.nextid != 0 && strategics.GetUnlock();
        go_lvlup_cost.SetActive(canRise);
        btn_lvlup.SetEnable(canRise && enough);
        btn_lvlup.Lacks(canRise ? Release_Const.ITEM_STRATEGICS_BOOK : 0);
    }

    /// <summary>Values stand in a column below their heading, and so does a word in their place.</summary>
    static void ShowAttribute(Release_Label label, string text)
    {
        var isWord = text == "" || text == Text(Highest);
        label.Text = isWord ? Release_Const.GetColorString(text == "" ? Text(NoEffect) : text, Release_Const.whiteTextColorStr) : text;
        label.uiLabel.Pivot = Pivot.Left;
        label.Position = new(Side, Below);
    }

    public void UpgradeResult(int strategicsType, int eventId, bool isLevelUp)
    {
        if (strategicsType != currentSelectStrategicsType) return;
        if (eventId == SuddenInsight)
        {
            SoundManager.g_Ins.sePlayer.PlaySE("ui_baoshishengji");
            Play("bingfashenji_dunwu", 1.8f);
            return;
        }
        SoundManager.g_Ins.sePlayer.PlaySE("ui_bingfashengji");
        if (isLevelUp) Play("bingfashenji_02", 1.2f);
        else Play("bingfashenji_01", 1);
        var word = eventId switch { 2 => 1, 5 => 2, 10 => 3, _ => 0 };
        if (word != 0) MediatorMgr.g_Ins.OpenTipSpriteMediator($"word_cs_0003_0{word}", s_luckPlace, 1, 0, 0.5f);

        void Play(string effect, float life) =>
            Release_EffectManager.g_Ins.PlayUiEffect(effect, sp_strategic_info_icon.Go, sp_strategic_info_icon.GetWidget(), life, true);
    }
}
