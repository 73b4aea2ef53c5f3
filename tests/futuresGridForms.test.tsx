/*
 * Checks the form for futures grids against the sandbox exchange from two sides. Generated forms
 * are created with the least and the most investment that the form's own bounds name, and the
 * exchange must take each of them at just that cost. Forms with a mistake must be turned down with
 * a readable text. The first test calls the steps behind the form one by one, while the second
 * goes through the form's hook.
 */
import { type FuturesGridForm, futuresGridParams, investBounds } from '@/lib/bot-trading/futuresGrid/futuresGridForm';
import { futuresGridRequest } from '@/lib/bot-trading/futuresGrid/futuresGridRequest';
import { questionOf, useUserParams } from '@/lib/bot-trading/futuresGrid/GridV4FuturesProcessor';
import { getTradeInfoAPI } from '@/lib/bot-trading/futuresGrid/tradeInfo';
import { rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { $st } from '@/lib/bot-trading/testing';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { noise } from '../sandbox/trading/noise';
import { answer, api, paidBy, sheet, tellExchange, wait, withContractBots } from './contractBotsApp';
import { contract } from './futuresApp';
import { GRID_TYPE } from './futuresGridApp';

withContractBots();

const TRENDS = ['long', 'short', 'no_trend'] as const;

/** A form that somebody could fill in; only the investment is missing. */
function anyForm(symbolInfo: SymbolRecord, price: number, seed: number): FuturesGridForm {
  // Each field uses an index of its own, so one choice doesn't decide another. With noise between
  // 0 and 1 the top lies at 1.01 to 2.01 times the price and the bottom at 0.99 down to 0.19, so
  // the price is inside the range. The cube favours small counts: 0.5 gives 2 + 15 = 17.
  const random = (index: number) => noise(seed, index);
  const priceAt = (part: number) => (price * part).toFixed(symbolInfo.precision);
  return {
    symbolInfo,
    currentPrice: String(price),
    top: priceAt(1.01 + random(1)),
    bottom: priceAt(0.99 - 0.8 * random(2)),
    count: String(2 + Math.floor(120 * random(3) ** 3)),
    gridType: random(4) < 0.5 ? 'arithmetic' : 'geometric',
    trend: TRENDS[Math.floor(3 * random(5))] ?? 'long',
    leverage: String(1 + Math.floor(20 * random(6))),
    botType: GRID_TYPE,
    invest: '',
    invest_coin: 'USDT',
    extraMargin: random(7) < 0.5,
    tradeAPI: api,
    $st,
  };
}

const CONTRACTS = [
  ['BTC.PERP/USDT', 60_000, undefined],
  ['ETH.PERP/BTC', 0.05, '60000'],
] as const;

// Spreads the seeds 0 to 29 over three cases for each contract, so a case stays short and its name
// tells which ten seeds it used.
it.each([0, 10, 20].flatMap((first) => CONTRACTS.map((contract) => [...contract, first] as const)))(
  'the exchange takes any grid of %s for the least and for the most that its form has told (%#)',
  async (pair, price, quoteToUPrice, first) => {
    await tellExchange('deposits', { balances: { USDT: '10000000' } });
    const symbolInfo = contract(pair);
    const quoteToUInfo = { needTransfer: quoteToUPrice !== undefined, quoteToUPrice };
    const ask = (form: FuturesGridForm) =>
      answer(getTradeInfoAPI({ ...questionOf(form, quoteToUInfo), open_price: form.currentPrice }));

    for (let seed = first; seed < first + 10; seed += 1) {
      const empty = anyForm(symbolInfo, price, seed);
      const bounds = investBounds(await ask(empty), symbolInfo, quoteToUInfo);
      for (const invest of bounds) {
        const form = { ...empty, invest };
        // Asked again with the amount filled in, since the first answer belongs to a form without
        // an investment.
        const tradeInfo = await ask(form);
        const figures = rangeFigures({ ...form, maxGrids: 500 }, '0.0002', symbolInfo.precision);
        const answers = { fee: { fee: '0.0002', error: '' }, quoteToUInfo, tradeInfo };
        const params = futuresGridParams(form, answers, figures);
        expect(params.enableCreate).toBe(true);
        const bot = futuresGridRequest({ form, params, quoteToUInfo, tradeInfo }, $st);
        let orderId = '';
        const paid = await paidBy(async () => {
          ({ orderId } = await answer(api.createOrderObservable({ bot })));
        });
        expect(-paid).toBeCloseTo(Number(invest), 6);
        await wait(3000);
        await answer(api.cancelStrategyOrder(orderId, GRID_TYPE));
        // Gives the cancelled grid time to pay back, as money that arrives later would spoil what
        // paidBy() measures for the next one.
        await wait(3000);
      }
    }
  },
);

it.each([
  [{ count: '1' }, 'grid_count_range_wrong 2 500'],
  [{ bottom: '' }, 'trade_params_not_fill_enough'],
  [{ quoteAvailable: '999' }, 'trade_error_balance_not_enough'],
])('a form with %j says what is wrong in words for people', async (change, text) => {
  const form = { ...anyForm(contract(), 60_000, 1), invest: '1000', quoteAvailable: '20000', ...change };
  // Waits for the fee and the trade info, so that the rejection comes from the mistake in the form
  // and not from answers still on their way.
  const page = await sheet(
    () => useUserParams(form),
    ({ fee, tradeInfoLoading }) => fee !== '' && !tradeInfoLoading,
  );
  await expect(answer(page.getRequestInfo())).rejects.toBe(text);
});
