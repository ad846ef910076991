/// <summary>A row with a task, its reward and the button that claims it.</summary>
public abstract class BBaseTaskComponentView : Release_BaseComponentView
{
    public Release_Button btn_award_state = null!;
    public Release_Label lbl_btn_name = null!, lbl_progress = null!, lbl_name = null!, lbl_desc = null!, lbl_out_progress = null!;
    public Release_Sprite sp_recieved = null!;
    public Release_ScrollPanel spl_coin_items = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_award_state.SetClickDelegate(OnClickAwardBtn);
    }

    public virtual void OnClickAwardBtn(Release_Button source) { }
    public virtual void UpdateView() { }
    public virtual void InitAwardItem() { }
}
