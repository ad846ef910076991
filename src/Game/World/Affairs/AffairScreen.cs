using System.Globalization;
using Game.General;

namespace Game.World;

/// <summary>What a government affair costs and brings; it begins when the player agrees.</summary>
public sealed class Release_AffairEventInfoMediator : Release_BaseMediator
{
    const int Priced = 308, MoreTroops = 3063, SilverShare = 19, Takes = 5210, Runs = 5211;

    Release_Label lbl_title_name = null!, lbl_btn_name = null!, lbl_time = null!;
    Release_ScrollPanel spl_items = null!;
    Release_Button btn_sure = null!;

    int gaID, cityID;
    float rewardNumber;
    bool isStartEvent;

    static Release_EventConfigVo? Row(int id) => Row<Release_EventConfigVo>(id);

    /// <summary>Affairs whose reward is one of several numbers, of which the last is only there to round off the list.</summary>
    static bool IsDrawn(int kind) => kind is (int)LittleType.Tonden or (int)LittleType.Mining or SilverShare;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_sure.SetClickDelegate(BtnClickSure);
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public override void UpdateWin()
    {
        if (Release_WorldData.Ins.curAffPInfoMessageVo is { } affair) RefreshUI(affair);
    }

    public void RefreshUI(Release_GoveAffProgressInfoMessageVo info) => RefreshUI(info.gaId, info.cityId, info.isStart);

    public void RefreshUI(int gaID, int cityID, bool isStart)
    {
        isStartEvent = isStart;
        if (Row(gaID) is not { } row) return;
        (this.gaID, this.cityID) = (gaID, cityID);
        lbl_title_name.Text = row.name;
        spl_items.ClearItem();
        foreach (var (id, count) in row.need_idList.Zip(row.need_numList)) Add()?.ShowCost(id, count);
        if (IsDrawn(row.type2)) ShowDrawn(row);
        else
        {
            rewardNumber = 0;
            foreach (var (id, number) in row.reward_idList.Zip(row.reward_numList)) Add()?.ShowReward(id, number, 0);
        }
        lbl_btn_name.Text = row.Button;
        lbl_time.Text = isStart ? Text(Runs) : Text(Takes, GameUtil.GetTimeStringFilterHour(row.time));
        if (row.type2 is (int)LittleType.NewMilitaryAffairs or (int)LittleType.RecruitSoldiers or (int)LittleType.CallWorker) Add()?.ShowDescription(row.type2);
        spl_items.Reposition(true, false);
        btn_sure.SetEnable(!isStart);
    }

    Release_AffairEventItemView? Add() => spl_items.AddItem<Release_AffairEventItemView>();

    void ShowDrawn(Release_EventConfigVo row)
    {
        if (row.reward_idList is not [var reward, ..] || row.reward_numList is not { Count: > 0 } numbers) return;
        if (!isStartEvent) rewardNumber = numbers[RandomUtil.RandomInt(Math.Max(1, numbers.Count - 1))];
        Add()?.ShowReward(reward, isStartEvent ? Release_WorldData.Ins.GetTownVo(cityID)?.affairVo?.rewardNumber ?? 0 : rewardNumber, row.type2);
    }

    protected override void Destory() => (gaID, cityID, rewardNumber, isStartEvent) = (0, 0, 0, false);

    // ---- the deal ---------------------------------------------------------------------------------------------

    void BtnClickSure(Release_Button source)
    {
        if (Row(gaID) is not { } row) return;
        if (row.type2 == (int)LittleType.RecruitSoldiers && !Release_GeneralData.Ins.isSupplying)
            Ask(() => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(MoreTroops), () => Ask(() => Sure(row)), ""));
        else Ask(() => Sure(row));
    }

    /// <summary>The town may fall meanwhile, and takes the window along.</summary>
    void Ask(Action question) => MediatorMgr.g_Ins.AskWhile(() => IsOpen, question);

    /// <summary>Looks at the silver or grain first, then asks about gold.</summary>
    void Sure(Release_EventConfigVo row)
    {
        if (isStartEvent || Row<Release_CurConfigConfigVo>(2605) == null) return;
        var costs = row.need_idList.Zip(row.need_numList).ToList();
        var gold = costs.LastOrDefault(static c => c.First == Release_Const.ITEM_GOLD).Second;
        if (costs.FindLast(static c => c.First is Release_Const.ITEM_FOOD or Release_Const.ITEM_COIN) is { First: not 0 } cost)
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => PayGold(gold), cost.First, cost.Second, closeUIDel: Close);
        else PayGold(gold);
    }

    void PayGold(int gold)
    {
        if (gold == 0) Execute();
        else
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(Execute, Release_Const.ITEM_GOLD, gold, true,
                Row<Release_TipsConfigVo>(Priced)?.text.Replace("%s1", $"{gold}") ?? "", Text(1116), consumeTipId: 1);
    }

    void Execute()
    {
        Release_WorldData.Ins.SendExecGA(gaID, cityID, rewardNumber, false);
        Close();
        if (cityID != Release_WorldData.Ins.FindKindCityByCamp()) return;
        Screen<Release_InteralRefreshMediator>()?.RefreshBtnProduction(1, false); // the capital has the gathering's affairs
        Screen<Release_WorldMapMediator>()?.RefreshRedPointShow(false);
    }
}

/// <summary>A cost, a reward, or a word about what an affair is good for.</summary>
public sealed class Release_AffairEventItemView : Release_BaseComponentView
{
    Release_Sprite sp_row = null!, sp_item_icon = null!, sp_item_des_icon = null!;
    Release_Label lbl_content = null!;

    public override void GetCom() => panel!.Fill(this);

    void Show(bool description)
    {
        sp_item_icon.SetActive(!description);
        sp_item_des_icon.SetActive(description);
    }

    public void ShowDescription(int kind)
    {
        Show(true);
        sp_row.Tells(0); // which served another affair before
        lbl_content.Text = Text(kind switch { (int)LittleType.CallWorker => 244, (int)LittleType.RecruitSoldiers => 243, _ => 242 });
    }

    public void ShowCost(int itemId, float num) => Show(itemId, "-" + num.ToString(CultureInfo.InvariantCulture));

    /// <summary>Grain and taxes are counted in percent of what the stores hold.</summary>
    public void ShowReward(int itemId, float num, int kind)
    {
        var role = Role;
        var share = kind switch { (int)LittleType.Tonden => role?.grain_capacity, 19 => role?.silver_capacity, _ => null };
        if (itemId / 1000000 is 1 or 3 or 4) Show(itemId, "+" + (share is { } all ? (int)(num / 100 * all) : num).ToString(CultureInfo.InvariantCulture));
        else Log.Info("没有奖励物品类型：" + itemId / 1000000);
    }

    void Show(int itemId, string amount)
    {
        Show(false);
        if (ItemLook.Of(itemId) is not { } look) return;
        sp_item_icon.SetSpriteName(look.Icon);
        lbl_content.Text = look.Name + amount;
        sp_row.Tells(itemId);
    }
}
