import type { Observable } from 'rxjs';
import type { FuturesGridForm } from '@/lib/bot-trading/futuresGrid/futuresGridForm';
import { useUserParams } from '@/lib/bot-trading/futuresGrid/GridV4FuturesProcessor';
import type { FuturesGridOrder } from '@/lib/bot-trading/futuresGrid/runningGrid';
import { $st } from '@/lib/bot-trading/testing';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { answer, api, balanceOf, expectSameTotals, hold, readBot, sheet, wait } from './contractBotsApp';
import { contract } from './futuresApp';

export const GRID_TYPE = 'future_grid_v4';
const BITCOIN = 60_000;

/** A grid in one of the contracts of the sandbox, for 1000 USDT. */
export interface Plan {
  pair: string;
  /** The pair whose price moves the contract's, and its price at the start. */
  moves: string;
  start: number;
  form: Partial<FuturesGridForm>;
}

export const LONG: Plan = {
  pair: 'BTC.PERP/USDT',
  moves: 'BTC/USDT',
  start: BITCOIN,
  form: { trend: 'long', top: '66000', bottom: '54000' },
};
/** A grid that is paid for in USDT, and quoted in Bitcoin. */
export const SIDEWAYS: Plan = {
  pair: 'ETH.PERP/BTC',
  moves: 'ETH/USDT',
  start: 3000,
  form: { trend: 'no_trend', top: '0.055', bottom: '0.045', count: '11' },
};

interface Shown {
  submit: () => Observable<unknown>;
  checkInfo?: object;
}

/**
 * A change through a sheet. `told`: what the sheet has announced. `paid`: what the change has brought in USDT, below 0
 * where it has cost something.
 */
interface Change<O extends Shown> {
  told: NonNullable<O['checkInfo']>;
  outcome: unknown;
  paid: number;
}

/** The bot from which a copy was made. */
type BotSource = Pick<CreateOrderRequest, 'copyType' | 'copyFrom'>;

/** Opens a grid through its form, as somebody does who waits until it can be created. */
export async function openGrid(plan: Plan, change: Partial<FuturesGridForm> = {}, origin: BotSource = {}) {
  const symbolInfo = contract(plan.pair);
  const unit = symbolInfo.quote === 'USDT' ? 1 : BITCOIN;
  const priceAt = (price: number) => new SafeDecimal(price).div(unit).toString();
  const form: FuturesGridForm = {
    symbolInfo,
    currentPrice: priceAt(plan.start),
    top: '',
    bottom: '',
    count: '13',
    gridType: 'arithmetic',
    trend: 'long',
    leverage: '5',
    botType: GRID_TYPE,
    invest: '1000',
    invest_coin: 'USDT',
    quoteAvailable: '20000',
    extraMargin: false,
    tradeAPI: api,
    $st,
    ...plan.form,
    ...change,
  };
  const page = await sheet(
    () => useUserParams(form),
    ({ enableCreate }) => enableCreate,
  );
  const { request } = await answer(page.getRequestInfo());
  const { orderId } = await answer(api.createOrderObservable({ bot: request, ...origin }));
  await wait();

  const read = (price: string): Promise<FuturesGridOrder> => readBot<'gridV4Futures'>(orderId, GRID_TYPE, price);
  const grid = {
    id: orderId,
    /** What the grid's form has shown. */
    page,
    symbolInfo,
    curPrice: form.currentPrice,
    order: await read(form.currentPrice),
    /** Conversion of amounts that are typed in USDT, for a grid with another quote coin. */
    convertingInfo: unit === 1 ? undefined : { unitPrice: String(unit), precision: 2, unit: 'USDT' },
    /** Converts an amount in the grid's quote coin into USDT. */
    inUsdt: (amount: string | undefined) => Number(amount) * unit,

    async reread(): Promise<void> {
      grid.order = await read(grid.curPrice);
    },
    /** Moves the price to these multiples of its start, one after the other. */
    async move(...parts: number[]): Promise<void> {
      for (const part of parts) {
        await hold(plan.moves, String(plan.start * part));
        grid.curPrice = priceAt(plan.start * part);
      }
      await grid.reread();
    },
    /** Opens a sheet, and presses its button once the exchange has told what the change leads to. */
    async change<O extends Shown>(hook: () => O): Promise<Change<O>> {
      const shown = await sheet(hook, ({ checkInfo }) => checkInfo !== undefined);
      const before = await balanceOf('USDT');
      // A transfer is followed to its end. Any other change answers as soon as the exchange has taken it on.
      const [outcome] = await Promise.all([answer(shown.submit()), wait(2000)]);
      await wait(5000);
      await grid.reread();
      await expectSameTotals();
      const paid = (await balanceOf('USDT')).sub(before).toNumber();
      return { told: shown.checkInfo as NonNullable<O['checkInfo']>, outcome, paid };
    },
  };
  return grid;
}
