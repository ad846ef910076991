using Game.Fight;

namespace Game.Instance;

/// <summary>The four instances of a kind that suit the player's level.</summary>
public sealed class Release_InstanceDetailMediator : Release_BaseMediator
{
    const int Entries = 4;

    readonly List<Release_ComponentInsItemView> insItemViewList = [];
    Release_Label lbl_title_name = null!;
    Release_ScrollPanel spl_items = null!;

    public Release_InstanceDetailMediator() => Hear((EventID.E_UPDATE_ROLE_LEVEL, _ => UpdateWin()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        spl_items.ClearItem();
        for (var i = 0; i < Entries; i++)
            if (spl_items.AddItem<Release_ComponentInsItemView>() is { } entry) insItemViewList.Add(entry);
        spl_items.Reposition(true, false);
    }

    public override void UpdateWin()
    {
        Release_InstanceData.Ins.FollowLevel();
        if (Row<Release_InstanceTypeConfigVo>(Release_InstanceData.Ins.selectInsType) is { } kind) lbl_title_name.Text = kind.name;
        foreach (var (entry, id) in insItemViewList.Zip(Release_InstanceData.Ins.insIdList)) entry.RefreshItem(id);
    }

    protected override void Destory() => insItemViewList.Clear();
}

/// <summary>One instance: how hard it is and what it brings.</summary>
public sealed class Release_ComponentInsItemView : Release_BaseComponentView
{
    const int Hardest = 4;
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    Release_Button btn_Bg = null!;
    Release_Sprite sp_type_bg = null!, sp_type = null!, sp_lock_icon = null!, sp_propReward_Icon = null!;
    Release_Label lbl_name = null!, lbl_lock_level = null!, lbl_reward_num = null!, lbl_game_num = null!;
    Release_GameObject go_reward_bg = null!;

    int curInsId;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_Bg.SetClickDelegate(BtnClick);
    }

    public void RefreshItem(int id)
    {
        if (Row<Release_InstanceConfigVo>(id) is not { } row) return;
        curInsId = id;
        lbl_name.Text = row.name;
        sp_type_bg.SetSpriteName(row.pic);
        sp_type.SetSpriteName($"word_zz_000{1 + Math.Clamp(row.difficulty, 1, Hardest)}_01");
        var role = Role;
        var open = role == null || role.level >= row.openlevel;
        sp_lock_icon.SetActive(!open);
        lbl_lock_level.Text = row.openlevel + Text(112);
        sp_type.SetActive(open);
        go_reward_bg.SetActive(open);
        sp_type_bg.SetSpriteColor(open ? Color.White : s_grey);
        lbl_game_num.SetActive(open && row.stage > 1);
        lbl_game_num.Text = row.stage + Text(111);
        if (ItemLook.Of(row.reward) is { } look)
        {
            sp_propReward_Icon.SetSpriteName(look.Icon);
            var large = row.reward == Release_Const.ITEM_EXPERIENCE || row.type == (int)DupType.GemType;
            sp_propReward_Icon.Size = large ? new(66, 66) : new(55, 55);
        }
        else Log.Info($"没有奖励物品类型：{row.reward / 1000000}");
        if (role != null) lbl_reward_num.Text = Release_Language.GetBigValueString(row.AmountFor(role.level));
    }

    void BtnClick(Release_Button source)
    {
        if (Row<Release_InstanceConfigVo>(curInsId) is not { } row) return;
        Release_InstanceData.Ins.curInsId = curInsId;
        if (Role?.level < row.openlevel) MediatorMgr.g_Ins.OpenTipsMediator(Text(77, row.openlevel));
        else if (row.type == (int)DupType.WarBookType)
        {
            Screen<Release_InstanceDetailMediator>()?.Close();
            Screen<Release_InstanceBattleArrayMediator>()?.Open();
        }
        else Release_BattleData.Ins.SendPlayerEnterScene(curInsId, 1);
    }
}
