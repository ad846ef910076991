using Game.GrainPrinting;

namespace Game.GrainPrinting
{
    /// <summary>What a seal adds.</summary>
    public abstract class SealInfoScreen : Release_BaseMediator, IItemInfoScreen
    {
        Release_Label lbl_gp_name = null!;
        Release_Sprite sp_item_border = null!, sp_item_icon = null!;
        Release_ScrollPanel scrollView_info = null!;

        protected override void GetCom() => mRelease_Panel!.Fill(this);

        protected override void Init()
        {
            base.Init();
            maskView?.btn_mask.SetClickDelegate(Close);
        }

        public void OpenUI(int grainPrintId)
        {
            if (Row<Release_GrainPrintingConfigVo>(grainPrintId) is not { } row) return;
            Open();
            lbl_gp_name.Text = row.name;
            lbl_gp_name.SetColor(Release_Const.GetRareColor((ERare)row.wenyinquality));
            sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + row.wenyinquality);
            sp_item_icon.SetSpriteName(row.wenyinicon);
            Release_ComponentAttributeDescsView.Fill(scrollView_info, row);
        }
    }

    /// <summary>Opened by the icon of a seal wherever it is a thing among others.</summary>
    public sealed class Release_GrainPrintInfoMediator : SealInfoScreen;
}

namespace Game.GrainPrintingShop
{
    /// <summary>The same over the windows of the seal shop.</summary>
    public sealed class Release_GrainPrintShopItemInfoMediator : SealInfoScreen;
}
