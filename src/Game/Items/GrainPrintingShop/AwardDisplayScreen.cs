using Game.GrainPrinting;

namespace Game.GrainPrintingShop;

/// <summary>What a pool holds of one element, or how likely each kind of find is.</summary>
public sealed class Release_GrainprintingShopAwardDetailView : Release_BaseComponentView
{
    const int Odds = 1728, Elements = 1580;
    const float Scale = 0.8f;

    Release_Label lbl_gp_name = null!;
    Release_ScrollPanel spl_fragment = null!, spl_probability = null!;

    public override void GetCom() => panel!.Fill(this);

    /// <summary>Element 0 stands for the odds.</summary>
    public void UpdateView(int itemType, StoneType stoneType)
    {
        lbl_gp_name.Text = Text(itemType == 0 ? Odds : Elements + itemType);
        spl_fragment.SetActive(itemType != 0);
        spl_probability.SetActive(itemType == 0);
        var list = itemType == 0 ? spl_probability : spl_fragment;
        list.ClearItem();
        foreach (var find in Row<Release_GrainPrintStoreTypeConfigVo>((int)stoneType)?.grainPrintShopAwardList ?? [])
            if (itemType == 0)
            {
                if (find.probability > 0) Add(list)?.ShowItem(-999, false, 0, false, GetProbabilitaryString(find), 1);
            }
            else if (ThingOf(itemType, find.key) is { } thing) Add(list)?.ShowItem(thing, true, Scale);
        list.Reposition(true, false);
    }

    static Release_GrainPrintDisplayItemView? Add(Release_ScrollPanel list)
    {
        var cell = list.AddItem<Release_GrainPrintDisplayItemView>();
        cell?.SetActive(true);
        return cell;
    }

    static int? ThingOf(int element, int key) => key switch
    {
        0 => Release_GrainPrintingData.Ins.GetGrainPrintFragmentIdByType(element) is > 0 and var fragment ? fragment : null,
        >= 1 and <= 5 => Release_GrainPrintingData.Ins.GetGrainPrintListByType(element).Find(seal => seal.wenyinlevel == key)?.id,
        _ => null,
    };

    public static string GetProbabilitaryString((int key, float probability) pair)
    {
        var share = MathF.Round(pair.probability * 100, 2);
        return pair.key switch
        {
            0 => Text(1710, share), -1 => Text(1712, share), >= 1 and <= 5 => Text(1711, Release_Language.NumToChinese(pair.key), share), _ => "",
        };
    }
}

/// <summary>What may be in a stone.</summary>
public sealed class Release_GrainPrintAwardDisplayMediator : Release_BaseMediator
{
    Release_ScrollPanel scrollView_item = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("lbl_award").Text = Text(1009);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public void InitAwardItem(List<(int type, float weight)> grainPrintTypeList, StoneType stoneType)
    {
        Open();
        if (!IsOpen) return;
        scrollView_item.ClearItem();
        foreach (var element in grainPrintTypeList.Select(static share => share.type).Reverse().Append(0))
            if (scrollView_item.AddItem<Release_GrainprintingShopAwardDetailView>() is { } block)
            {
                block.UpdateView(element, stoneType);
                block.SetActive(true);
            }
        scrollView_item.Reposition(true, false);
    }
}
