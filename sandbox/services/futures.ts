/*
 * Answers the calls about contracts that aren't orders: prices, funding, positions and the
 * settings of an account. The helpers at the top find the ledger account behind a signed call and
 * turn a request's body into an order for a contract, and the order routes build on them too.
 * Handlers keep no state of their own: they look up the exchange's trading state anew on each call
 * and turn it into records for the wire.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import {
  CustomOrderSide,
  CustomOrderType,
  FutureMarginType,
  FuturePositionSide,
  OrderPositionMode,
} from '@/lib/futures/wireFutures';
import type { WireSymbolMode } from '@/lib/futures/wireFuturesRecords';
import type { Exchange } from '../exchange';
import { UnfitField } from '../fields';
import type { Call, Service } from '../service';
import { type Body, decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { lastFundingRate, nextFundingRate, nextFundingTime } from '../trading/funding';
import type { FuturesAccount } from '../trading/futures/FuturesAccount';
import type { ContractOrderRequest } from '../trading/futures/orderRules';
import { accountRecord, balanceRecord, positionRecord, riskTable } from '../trading/futures/records';
import { pocketOf } from '../trading/trading';

export const FUTURES_API = `${HOST_PATHS.futureApiHost[0]}/v2`;
/** For calls that are signed with the token of the account that trades: the one for contracts, or the spot account. */
export const FUTURES_SIGNED = { signed: true, tokens: 'spotOrTrader' } as const;

/** The account of the ledger that a signed call acts for. */
export function futuresOwner(exchange: Exchange, { account: { userId }, headers }: Call): string {
  // The scheme is cut off because sign-ins are found by the bare token. With a spot token the user
  // trades from the main account, whose ledger name is the user's id; otherwise the call acts for
  // the futures pocket.
  const token = (headers.authorization ?? '').replace(/^Bearer /, '');
  return exchange.signIns.find('spot', token) ? userId : pocketOf(userId, 'futures');
}

export const futuresAccountOf = (exchange: Exchange, call: Call): FuturesAccount =>
  tradingOf(exchange).futures.accountOf(futuresOwner(exchange, call));

/** Reads a field that must be one of the words; any other is refused. */
export function wordOf<T extends string>(words: Readonly<Record<string, T>>, body: Body, name: string): T {
  // Compares with the values of the enum and not with its keys, so the case counts. A field that
  // is left out equals none of them and is refused as well.
  const word = Object.values(words).find((each) => each === body[name]);
  if (!word) throw new UnfitField(name, Object.values(words).join(', '));
  return word;
}

/**
 * A field that reads as zero counts as left out. An order with `amount` "0" and `qty` "0.01" is
 * therefore one for 0.01.
 */
export const given = (body: Body, name: string): SafeDecimal | undefined => {
  const number = decimal(body, name);
  return number.isZero() ? undefined : number;
};

/** Reads an order for a contract that is placed now, or later. */
export function contractOrderOf(exchange: Exchange, body: Body, type = wordOf(CustomOrderType, body, 'type')) {
  // `type` is read from the body unless the caller sets it, as a batch does for its orders. An
  // empty `position_side` counts as left out, while a wrong word is refused.
  return {
    contract: tradingOf(exchange).futures.contracts.named(body.symbol),
    type,
    side: wordOf(CustomOrderSide, body, 'side'),
    positionSide: body.position_side ? wordOf(FuturePositionSide, body, 'position_side') : undefined,
    amount: given(body, 'amount') ?? given(body, 'qty'),
    spending: given(body, 'spending'),
    price: given(body, 'price'),
  } satisfies ContractOrderRequest;
}

/** Perpetual contracts, and the accounts that trade them. */
export const futures: Service = (routes, exchange) => {
  const trading = () => tradingOf(exchange);
  const contracts = () => trading().futures.contracts;
  const accountOf = (call: Call) => futuresAccountOf(exchange, call);

  routes.get(`${servicePath('publicApiHost')}/risk_table/`, ({ query }) =>
    contracts()
      .all.filter(({ symbol }) => !query.symbol || symbol === query.symbol)
      .map(riskTable),
  );
  routes.get(`${FUTURES_API}/market/indexes`, ({ query }) => {
    const symbols = query.symbol?.split(',');
    return contracts()
      .all.filter(({ symbol }) => !symbols || symbols.includes(symbol))
      .map(({ symbol, mark }) => {
        // The mark is a market of its own, and its price serves as the index price too.
        const price = String(trading().price(mark));
        const rate = String(nextFundingRate(mark, trading().second()));
        return { symbol, mark_price: price, index_price: price, next_funding_rate: rate };
      });
  });
  routes.get(`${FUTURES_API}/market/funding_rates`, ({ query }) => {
    const { mark, symbol } = contracts().named(query.symbol);
    const next = nextFundingTime(trading().second());
    // Counts back from the next funding, so the first entry is the latest one that is past: with
    // the next at 16:00 they are 08:00, 00:00 and so on. These times are in milliseconds, but
    // `lastFundingRate` takes seconds, hence the division below.
    const times = Array.from({ length: FUNDINGS_TOLD }, (_, index) => next - (index + 1) * FUNDING_MS);
    return {
      rates: times.map((time) => ({
        symbol,
        funding_rate: String(lastFundingRate(mark, time / 1000)),
        funding_time: time,
      })),
    };
  });

  routes.get(`${FUTURES_API}/trade/account_detail`, (call) => accountRecord(accountOf(call)), FUTURES_SIGNED);
  routes.get(
    `${FUTURES_API}/trade/balance_detail`,
    (call) => {
      const account = accountOf(call);
      return { balances: account.purse.coins.map((coin) => balanceRecord(account, coin)) };
    },
    FUTURES_SIGNED,
  );
  routes.get(
    `${FUTURES_API}/trade/positions`,
    (call) => {
      const account = accountOf(call);
      const isMeant = ({ contract }: { contract: { symbol: string } }) =>
        !call.query.symbol || contract.symbol === call.query.symbol;
      return { positions: account.positions.filter(isMeant).map((position) => positionRecord(account, position)) };
    },
    FUTURES_SIGNED,
  );

  const modeOf = (call: Call): WireSymbolMode => {
    const settings = accountOf(call).settings.of(contracts().named(call.query.symbol));
    return {
      leverage: String(settings.leverage),
      isolated_mode: settings.hasOwnMargin ? FutureMarginType.ISOLATED : FutureMarginType.CROSS,
    };
  };
  // The three paths give the same record, with both settings, whichever of them is asked. The
  // calls that change a setting are apart, as each takes a field of its own.
  for (const path of ['symbol_mode', 'leverage', 'isolate_mode']) {
    routes.get(`${FUTURES_API}/trade/${path}`, modeOf, FUTURES_SIGNED);
  }
  routes.post(
    `${FUTURES_API}/trade/leverage`,
    (call) => accountOf(call).settings.setLeverage(contracts().named(call.body.symbol), decimal(call.body, 'leverage')),
    FUTURES_SIGNED,
  );
  routes.post(
    `${FUTURES_API}/trade/isolate_mode`,
    (call) => {
      // The word is checked before anything is set, so an unknown one is refused and isn't taken
      // for a shared margin.
      const isOwn = wordOf(FutureMarginType, call.body, 'isolated_mode') === FutureMarginType.ISOLATED;
      accountOf(call).settings.setOwnMargin(contracts().named(call.body.symbol), isOwn);
    },
    FUTURES_SIGNED,
  );
  routes.post(
    `${FUTURES_API}/position_mode`,
    (call) => accountOf(call).settings.setMode(wordOf(OrderPositionMode, call.body, 'position_mode')),
    FUTURES_SIGNED,
  );
};

/**
 * Used only inside a handler, so it doesn't matter that they are set after `futures` is defined. A
 * hundred steps of eight hours reach back 33 days and 8 hours.
 */
const FUNDING_MS = 8 * 3_600_000;
const FUNDINGS_TOLD = 100;
