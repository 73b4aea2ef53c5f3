import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireDepositCoin, WireDepositPosition, WireInterestSum } from '@/lib/trade/wireDeposits';
import { DEPOSIT_PATHS } from '@/lib/trade/wirePaths';
import { textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { LENT_COINS } from '../trading/deposits';

const UNKNOWN_RECORD = -1;
const QUOTA = '1000000';
const NOTHING = new SafeDecimal(0);

/** Coins that users lend out for interest. It is paid into their spot account. */
export const coinDeposits: Service = (routes, exchange) => {
  const service = servicePath('FMHost');
  const deposits = () => tradingOf(exchange).deposits;
  const tokens = { tokens: 'accessAndSpot' } as const;
  const own = <T extends { userId: string; coin: string }>(list: readonly T[], { account, query }: Call) => {
    const coins = (query.coin ?? '').split(',').filter(Boolean);
    const isWanted = ({ userId, coin }: T) => userId === account.userId && (coins.length === 0 || coins.includes(coin));
    return list.filter(isWanted).map(({ userId, ...record }) => record);
  };

  routes.get(
    service + DEPOSIT_PATHS.coins,
    ({ query }) => ({
      coins: Object.entries(LENT_COINS)
        .filter(([coin]) => !query.coin || coin === query.coin)
        .map(
          ([coin, { interest, least }]): WireDepositCoin => ({
            coin,
            can_invest: true,
            can_redeem: true,
            daily_interest: interest,
            invest_quota: QUOTA,
            left_invest_quota: QUOTA,
            min_invest: least,
            redeem_quota: QUOTA,
            left_redeem_quota: QUOTA,
            min_redeem: least,
          }),
        ),
    }),
    tokens,
  );
  routes.get(
    service + DEPOSIT_PATHS.positions,
    ({ account: { userId } }): WireDepositPosition[] =>
      Object.keys(LENT_COINS).map((coin) => ({
        coin,
        total: deposits().total(userId, coin).toString(),
        hold: deposits().hold(userId, coin).toString(),
      })),
    tokens,
  );
  routes.get(
    service + DEPOSIT_PATHS.interestSums,
    (call): WireInterestSum[] =>
      Object.keys(LENT_COINS).map((coin) => {
        const grants = own(deposits().interests, call).filter((interest) => interest.coin === coin);
        const sum = grants.reduce((all, { amount }) => all.add(amount), NOTHING).toString();
        return { coin, amount: '0', granted: sum, collected: sum };
      }),
    tokens,
  );
  routes.get(service + DEPOSIT_PATHS.records, (call) => ({ records: own(deposits().records, call) }), tokens);
  routes.get(service + DEPOSIT_PATHS.interests, (call) => ({ interests: own(deposits().interests, call) }), tokens);

  for (const name of ['invest', 'redeem'] as const) {
    routes.post(
      service + DEPOSIT_PATHS[name],
      ({ account: { userId }, body }) => {
        const coin = textField(body, 'coin');
        const amount = decimal(body, 'amount');
        const least = LENT_COINS[coin]?.least;
        if (!least) throw new UnfitField('coin', Object.keys(LENT_COINS).join(', '));
        if (amount.lt(least)) throw new UnfitField('amount', `${least} ${coin} at least`);
        deposits()[name](textField(body, 'client_deposit_id'), { userId, coin, amount });
        return {};
      },
      tokens,
    );
    routes.get(
      service + DEPOSIT_PATHS[name],
      (call) => {
        const id = call.query.client_deposit_id;
        const record = own(deposits().records, call).find(({ client_deposit_id }) => client_deposit_id === id);
        if (!record) throw new Refusal(UNKNOWN_RECORD, 'There is no such record');
        return record;
      },
      tokens,
    );
  }
};
