using System.Numerics;
using Game.World;

namespace Game.Assistant;

/// <summary>A group of walkthroughs.</summary>
public sealed class Release_ComponentAssistantLeftItem : Release_BaseComponentView
{
    public Release_Checkbox cb_left = null!;
    Release_Label lbl_left_name = null!;
    Release_Sprite sp_redPoint = null!;

    public Release_AssistantConfigVo configVo { get; private set; } = null!;

    public override void GetCom() => panel!.Fill(this);

    public void Show(Release_AssistantConfigVo row)
    {
        (configVo, lbl_left_name.Text) = (row, row.namec);
        sp_redPoint.SetActive(false);
    }
}

/// <summary>A walkthrough to begin.</summary>
public sealed class Release_ComponentAssistantRightItem : Release_BaseComponentView
{
    Release_Button btn_right = null!;
    Release_Label lbl_right_title = null!, lbl_right_content = null!;
    Release_Sprite sp_icon = null!;

    public Release_AssistantConfigVo configVo { get; private set; } = null!;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_right.SetClickDelegate(_ => Release_AssistantMgr.g_Ins.EndAndStartNew(configVo.id, configVo.guideid));
    }

    public void Show(Release_AssistantConfigVo row)
    {
        configVo = row;
        lbl_right_title.Text = row.namec;
        var hidesVip = AppSetting.v_IsCloseRecharge && row.describec.Contains("vip", StringComparison.OrdinalIgnoreCase);
        lbl_right_content.Text = hidesVip ? row.describec1 : row.describec;
        sp_icon.SetSpriteName(row.icon);
    }
}

/// <summary>One of the aide's services.</summary>
public sealed class Release_ComponentAssistantPrivilegeLeftItem : Release_BaseComponentView
{
    const int FirstName = 1158;

    public Release_Checkbox cb_left = null!;
    public Release_Sprite sp_redPoint = null!;
    Release_Label lbl_left_name = null!;

    public override void GetCom() => panel!.Fill(this);

    public void Show(int service)
    {
        lbl_left_name.Text = Text(FirstName + service - 1);
        sp_redPoint.SetActive(false);
    }
}

/// <summary>A share that the aide has put by.</summary>
public sealed class Release_ComponentAssistantAtkRewardItem : Release_BaseComponentView
{
    Release_Label lbl_name = null!;
    Release_Button btn_atkReward = null!;
    long curRewardId;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_atkReward.SetClickDelegate(_ => Screen<Release_WorldAtkTownRewardMediator>()?.RefreshUIByPrivilegeAssistant(curRewardId));
    }

    public void Show(Release_AtkTownRewardVo share)
    {
        curRewardId = share.rewardId;
        lbl_name.Text = Row<Release_TownConfigVo>(share.messageVo?.cityId ?? 0)?.nameChinese ?? "";
    }
}

/// <summary>A feature, when it opens, and the way there.</summary>
public abstract class OpeningView : Release_BaseComponentView
{
    const int Go = 794;
    const float IconScale = 1.2f;
    static readonly Color s_closed = new(0.5f, 0.5f, 0.5f), s_open = Release_Const.GetColor("2AF00F");

    protected Release_Sprite sp_icon = null!;
    protected Release_Label lbl_name = null!, lbl_unlock_level = null!, lbl_describe = null!, lbl_d_go = null!;
    protected Release_Button btn_goto = null!;
    protected Release_GameObject go_eff = null!;

    public override void GetCom()
    {
        panel!.Fill(this);
        lbl_d_go.Text = Text(Go);
        btn_goto.SetClickDelegate(_ =>
        {
            Screen<Release_AssistantMediator>()?.Close();
            GoThere();
        });
    }

    protected abstract void GoThere();

    protected void Show(string icon, float size, string name, string describe, string when, bool open, bool leads)
    {
        sp_icon.SetSpriteName(icon);
        sp_icon.Go.LocalScale = new Vector3(size * IconScale);
        sp_icon.SetSpriteColor(open ? Color.White : s_closed);
        (lbl_name.Text, lbl_describe.Text, lbl_unlock_level.Text) = (name, describe, when);
        lbl_unlock_level.SetColor(open ? s_open : s_closed);
        btn_goto.SetActive(leads);
        if (leads) btn_goto.SetEnable(open);
    }
}

public sealed class Release_ComponentAssistantFunItem : OpeningView
{
    const int OpensAt = 1614;

    Release_SysUnLockConfigVo configVo = null!;
    Node? soon;

    protected override void GoThere() => MediatorMgr.g_Ins.MediatorJump(configVo.mediatorname);

    /// <summary>What opens next is marked.</summary>
    public void RefreshFunItem(Release_SysUnLockConfigVo row, Release_SysUnLockConfigVo? before)
    {
        configVo = row;
        var level = Release_RoleData.Ins.curLevel;
        var open = level >= row.level_unlock;
        Show(row.icon, row.icon_size, row.nameChinese, row.describeChinese, Text(OpensAt) + row.level_unlock, open, row.jump != 0);
        var next = !open && (before == null || level >= before.level_unlock);
        if (next) soon ??= Release_EffectManager.g_Ins.PlayUiEffect("jijiangkaiqi", go_eff.Go, lbl_unlock_level.uiLabel, 0, true);
        go_eff.SetActive(next);
    }
}

public sealed class Release_OpenDayComponentView : OpeningView
{
    const int OpensOn = 790, Banquet = 13;

    public Release_SysOpenDayConfigVo configVo = null!;

    public void RefreshFunItem(Release_SysOpenDayConfigVo row)
    {
        configVo = row;
        var open = Release_RoleData.Ins.GetCurServerOpenDay() >= row.openday;
        var leads = open && row.jump != 0 && Release_RoleData.Ins.curLevel >= row.openlevel;
        Show(row.icon, row.icon_size, row.nameChinese, row.describeChinese, Text(OpensOn, row.openday), open, leads);
        go_eff.SetActive(false);
    }

    protected override void GoThere()
    {
        if (configVo.mediatorname == "BBuildingBuildMediator") MediatorMgr.g_Ins.OpenBuilding();
        else if (configVo.mediatorname == "BFiefBuildingMediator") MediatorMgr.g_Ins.OpenWorld();
        else if (MediatorMgr.g_Ins.GetBaseMediator(configVo.mediatorname) is not { } screen) Log.Error("界面名称配置错误：" + configVo.mediatorname);
        else if (configVo.id == Banquet) screen.Follow("BRecruitMediator");
        else screen.Open();
    }
}
