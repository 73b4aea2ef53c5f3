/*
 * Answers the older wallet paths from the same balances and moves as the present service, reshaped
 * for its callers. The routes share one set of access options.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { BROKER_PATHS } from '@/lib/trade/wirePaths';
import { textField } from '../fields';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import { recordOf } from './wallet';

/** The first wallet service, which still answers, with the same data as the present one. */
export const broker: Service = (routes, exchange) => {
  const host = servicePath('tradeRPCHost');
  const options = { tokens: 'accessAndSpot', signed: true } as const;

  // The total includes the frozen part: 3 free and 2 frozen give a total of 5.
  routes.post(
    host + BROKER_PATHS.balance,
    ({ account: { userId } }) =>
      Object.fromEntries(
        tradingOf(exchange)
          .balances(userId)
          .map(({ coin, free, frozen }) => [coin, { total: String(free.add(frozen)), frozen: String(frozen) }]),
      ),
    options,
  );
  // The type must match, while coin and start time are optional; without a time, moves count from
  // 0. The fee replaces that of `recordOf` as text.
  routes.post(
    host + BROKER_PATHS.records,
    ({ account, body }) =>
      tradingOf(exchange)
        .wallet.movesOf(account.userId)
        .filter(({ type, chain }) => type === textField(body, 'type') && (!body.coin || body.coin === chain.code))
        .filter(({ at }) => at >= Number(body.start_time ?? 0))
        .map((move) => ({ ...recordOf(move), fee: move.fee.toString() })),
    options,
  );
  routes.post(
    host + BROKER_PATHS.verifyCode,
    ({ account, query }) => {
      // Email goes before SMS. Only "voice" in the query overrides this.
      const usual = account.email ? 'email' : 'sms';
      exchange.codes.send(query.type === 'voice' ? 'voice' : usual, account, 'withdraw');
      return {};
    },
    options,
  );
};
