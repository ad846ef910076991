using Game.Vip;

namespace Realm.Recharge;

/// <summary>Each VIP level has a gift, which is claimed once.</summary>
public sealed class VipGifts : Feature
{
    public sealed class Claims { public List<int> Levels = []; }

    [Request(325000)]
    void List(Session s) => s.Reply(new Release_GetGiftBagInfoRespMessageVo { hadReceiveId = [.. s.Role.State<Claims>().Levels] });

    [Request(325002)]
    void Claim(Session s, Release_ReceiveVipGiftReqSendVo request)
    {
        var (role, claimed) = (s.Role, s.Role.State<Claims>().Levels);
        if (request.vipLevel < 1 || Realm.Tables.Get<Release_VipConfigVo>(request.vipLevel) is not { } gift) throw new Refused(Codes.NotFound);
        Refused.If(role.Record.vipLevel < request.vipLevel, Codes.NotReached);
        Refused.If(claimed.Contains(request.vipLevel), Codes.Claimed);
        claimed.Add(request.vipLevel);
        var items = role.Reward(gift.rewardIdList.Zip(gift.packagenumList));
        s.Reply(new Release_ReceiveVipGiftRespMessageVo { vipId = request.vipLevel, resource = role.Changes(), items = items });
    }
}
