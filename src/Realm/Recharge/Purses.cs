using System.Globalization;

namespace Realm.Recharge;

/// <summary>Play money, as no real money can be paid here: every account gets some each day and may save it up.</summary>
public sealed class Purses : Feature
{
    const int EachDay = 10, Most = 1000;

    public sealed class Purse
    {
        public decimal Yuan;
        /// <summary>The last day for which it was filled.</summary>
        public DateTime Day;
    }

    public Purse Of(Role role)
    {
        var purse = Realm.Store.Get<Purse>(role.Record.userid);
        // Also who looks into it for the first time has had some each day.
        if (purse.Day == default) purse.Day = role.Record.createTime.Date.AddDays(-1);
        var days = (Now.Date - purse.Day).Days;
        if (days <= 0) return purse;
        purse.Yuan = Math.Max(purse.Yuan, Math.Min(Most, purse.Yuan + EachDay * days));
        purse.Day = Now.Date;
        return purse;
    }

    public void Take(Role role, decimal yuan)
    {
        var purse = Of(role);
        Refused.If(purse.Yuan < yuan, Codes.NotEnough);
        purse.Yuan -= yuan;
    }

    [Operator("purse", "how much play money a player has, or is to have")]
    string Fill(Role role, int yuan = -1)
    {
        if (yuan >= 0) Of(role).Yuan = yuan;
        return Of(role).Yuan.ToString(CultureInfo.InvariantCulture) + " yuan";
    }
}
