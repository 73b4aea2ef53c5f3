import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { TraderAccountRiskState } from '../wireFutures';
import type { WireFuturesAccount, WireFuturesBalance, WireFuturesPosition, WireQuoteRisk } from '../wireFuturesRecords';
import { isVirtualSymbol } from './demoCoin';
import { isOrderCrossMode } from './orderRules';
import { type FuturesPosition, quantityOf, toPosition } from './positions';

const { MERGING, LIQUIDATING, TAKEOVER } = TraderAccountRiskState;

export interface FuturesBalance extends WireFuturesBalance {
  /** Margin that new orders may take. */
  availableMargin: string;
}

/** Margin that the positions of one quote coin must keep of the margin that they share. */
export interface MarginRate {
  quote: string;
  /** Margin that all positions of the coin must keep together. */
  totalMargin: string;
  /**
   * `totalMargin` as a part of all that the account has in the coin: at 1 the exchange closes the positions by force.
   */
  marginRate: string;
}

export type QuoteRisk = WireQuoteRisk & { isLiquidating: boolean };

/** Account that the user trades contracts with by hand. */
export interface FuturesAccount {
  riskState: TraderAccountRiskState;
  positionMode: WireFuturesAccount['position_mode'];
  positions: readonly FuturesPosition[];
  /** Positions in play money. */
  virtualPositions: readonly FuturesPosition[];
  /** All positions, also in play money, by contract; `positionIdMap` has them by id. */
  positionMap: ReadonlyMap<string, readonly FuturesPosition[]>;
  positionIdMap: ReadonlyMap<string, FuturesPosition>;
  balances: readonly FuturesBalance[];
  balanceMap: ReadonlyMap<string, FuturesBalance>;
  /** Sorted by the names of the quote coins. */
  marginRateList: readonly MarginRate[];
  quoteRisks: readonly QuoteRisk[];
  quoteRiskMap: ReadonlyMap<string, QuoteRisk>;
}

/** Whether the exchange is closing positions by force: nothing can be traded meanwhile. */
export const isLiquidatingMode = (state?: TraderAccountRiskState): boolean =>
  state === MERGING || state === LIQUIDATING || state === TAKEOVER;

const byName = <T>(records: readonly T[], nameOf: (record: T) => string): ReadonlyMap<string, T> =>
  new Map(records.map((record) => [nameOf(record), record]));

const equityOf = ({ free, debts, unrealized_pnl }: WireFuturesBalance): SafeDecimal =>
  new SafeDecimal(free).add(debts).add(unrealized_pnl);

const toBalance = (balance: WireFuturesBalance): FuturesBalance => ({
  ...balance,
  availableMargin: equityOf(balance).sub(balance.total_initial_margin).toString(),
});

function marginRatesOf(balances: readonly FuturesBalance[], positions: readonly WireFuturesPosition[]): MarginRate[] {
  const shared = positions.filter(
    ({ isolated_mode, symbol }) => isOrderCrossMode(isolated_mode) && !isVirtualSymbol(symbol),
  );
  return balances
    .filter((balance) => positions.length > 0 && !isVirtualSymbol(balance.coin) && equityOf(balance).gt(0))
    .map((balance) => {
      const sharing = shared.filter(({ symbol }) => TransferToSymbol(symbol).quote === balance.coin);
      const totalMargin = SafeDecimal.sum(sharing.map(({ maint_margin }) => maint_margin));
      const marginRate = totalMargin.div(equityOf(balance)).toString();
      return { quote: balance.coin, totalMargin: totalMargin.toString(), marginRate };
    })
    .sort((one, other) => (one.quote < other.quote ? -1 : 1));
}

/** What the exchange answers without any data: an account that nobody has used yet. */
const UNUSED: WireFuturesAccount = { risk_state: 'TRADING', position_mode: 'BUYSELL' };

/** Adds the figures that screens show to the exchange's answer about the account. */
export function toAccount(account = UNUSED): FuturesAccount {
  const { positions: told = [], balances: coins = [] } = account;
  // A position without an amount can't be priced or closed.
  const held = told.filter((position) => !quantityOf(position).isZero());
  const balances = coins.map(toBalance);
  const marginRateList = marginRatesOf(balances, held);
  const rates = new Map(marginRateList.map(({ quote, marginRate }) => [quote, marginRate]));
  const positions = held.map((position) => toPosition(position, rates));
  const quoteRisks = (account.quote_risks ?? []).map((risk) => ({
    ...risk,
    isLiquidating: isLiquidatingMode(risk.risk_state),
  }));
  return {
    riskState: account.risk_state,
    positionMode: account.position_mode,
    positions: positions.filter(({ symbol }) => !isVirtualSymbol(symbol)),
    virtualPositions: positions.filter(({ symbol }) => isVirtualSymbol(symbol)),
    positionMap: new Map(positions.map(({ symbol }) => [symbol, positions.filter((other) => other.symbol === symbol)])),
    positionIdMap: byName(positions, ({ position_id }) => position_id),
    balances,
    balanceMap: byName(balances, ({ coin }) => coin),
    marginRateList,
    quoteRisks,
    quoteRiskMap: byName(quoteRisks, ({ quote }) => quote),
  };
}
