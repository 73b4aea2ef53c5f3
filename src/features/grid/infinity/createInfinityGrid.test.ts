/*
 * Runs createInfinityGrid against a faked balance check that answers twice, once before the
 * question and once after the user confirms, to show that the second answer decides. The toast,
 * the confirmation sheet and the shown-bots module are mocked, and the calls to createBot and
 * toast are compared at the end.
 */
import { BehaviorSubject, of } from 'rxjs';
import { type InfinityForm, infinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { $st } from '@/lib/bot-trading/testing';
import { installTestDependency } from '@/lib/common/testing';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { createInfinityGrid } from './createInfinityGrid';

jest.mock('@/core/follow/shownBots', () => ({ isOwnBotShown: () => false }));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/ui/sheets/confirmMoney', () => ({ confirmMoney: jest.fn() }));

const FORM: InfinityForm = {
  symbol: BTC_USDT,
  low: '100',
  rate: '0.01',
  amount: { moved: 'text', text: '500', slider: 0 },
  investCoinType: 'quote',
  currentPrice: '200',
  baseAvailable: '0',
  quoteAvailable: '1000',
};
const ACCEPTED = { code: 'SUCCESS', invest: '500', invest_allocate: '499' };

it.each([
  ['is created from the check after it', { ...ACCEPTED, invest_allocate: '480' }, true],
  ['is not created when that check refuses it', { code: 'OUT_OF_BOUNDS' }, false],
])('a grid that the user confirms late %s', async (_, late, isCreated) => {
  installTestDependency();
  // Stands for a user who confirms: it builds the question for a price of 200 and calls its send
  // at once.
  jest.mocked(confirmMoney).mockImplementation(async (read: (now: unknown) => MoneyQuestion) => read(200).send());
  // Each answer is used once and in this order, so the first check passes and the second gives the
  // late answer.
  const checkIGBalanceEnough = jest.fn().mockReturnValueOnce(of(ACCEPTED)).mockReturnValueOnce(of(late));
  const createBot = jest.fn().mockResolvedValue({});
  const creation = {
    params: infinityUserParams(FORM, { fee: '0.001', error: '' }, '50'),
    price: new BehaviorSubject<number | undefined>(200),
    $st,
    tradeAPI: { ...publicTradeAPI, checkIGBalanceEnough },
    createBot,
  };
  expect(await createInfinityGrid(creation)).toBe(isCreated);
  // The 480 comes from the second answer. The first said 499, so a request built from the earlier
  // check would fail here.
  expect(createBot.mock.calls).toMatchObject(isCreated ? [[{ invest_allocate: '480' }, 'ig']] : []);
  expect(jest.mocked(toast).mock.calls).toEqual(isCreated ? [] : [['ig_trading_out_of_bounds_error']]);
});
