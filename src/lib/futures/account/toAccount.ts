import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { TraderAccountRiskState } from '../wireFutures';
import type { WireFuturesAccount, WireFuturesBalance, WireFuturesPosition, WireQuoteRisk } from '../wireFuturesRecords';
import { isVirtualSymbol } from './demoCoin';
import { isOrderCrossMode } from './orderRules';
import { type FuturesPosition, quantityOf, toPosition } from './positions';

const { MERGING, LIQUIDATING, TAKEOVER } = TraderAccountRiskState;

export interface FuturesBalance extends WireFuturesBalance {
  /** What new orders may take. */
  availableMargin: string;
}

/** How much of a coin's shared margin its positions must keep. */
export interface MarginRate {
  quote: string;
  /** Of all its positions. */
  totalMargin: string;
  /** As a part of all that is there: at 1 they are closed by force. */
  marginRate: string;
}

export type QuoteRisk = WireQuoteRisk & { isLiquidating: boolean };

/** The account that people trade contracts with by hand. */
export interface FuturesAccount {
  riskState: TraderAccountRiskState;
  positionMode: WireFuturesAccount['position_mode'];
  positions: readonly FuturesPosition[];
  /** Those of play money. */
  virtualPositions: readonly FuturesPosition[];
  /** All of them, by contract and by id. */
  positionMap: ReadonlyMap<string, readonly FuturesPosition[]>;
  positionIdMap: ReadonlyMap<string, FuturesPosition>;
  balances: readonly FuturesBalance[];
  balanceMap: ReadonlyMap<string, FuturesBalance>;
  /** By the names of the quote coins. */
  marginRateList: readonly MarginRate[];
  quoteRisks: readonly QuoteRisk[];
  quoteRiskMap: ReadonlyMap<string, QuoteRisk>;
}

/** The exchange is closing positions: nothing can be traded meanwhile. */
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
      const totalMargin = shared
        .filter(({ symbol }) => TransferToSymbol(symbol).quote === balance.coin)
        .reduce((sum, { maint_margin }) => sum.add(maint_margin), new SafeDecimal(0));
      const marginRate = totalMargin.div(equityOf(balance)).toString();
      return { quote: balance.coin, totalMargin: totalMargin.toString(), marginRate };
    })
    .sort((one, other) => (one.quote < other.quote ? -1 : 1));
}

/** What the exchange tells of the account, with the figures that people read. */
export function toAccount(account: WireFuturesAccount): FuturesAccount {
  const { positions: told = [], balances: coins = [] } = account;
  // Without an amount there is nothing that could be priced or closed.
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
