/*
 * Checks addToCopy for a copy that can take money at once, for one that can do so after a later
 * push, and for one that never gets there. The bot view is mocked, and bot records are pushed by
 * hand through a subject that stands for the account's socket. Fake timers drive the wait.
 */
import { of, Subject } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { toast } from '@/ui/overlays/toast';
import { addToCopy } from './chooseCopy';

jest.mock('@/core/market/botOrderTickers', () => ({ atKnownPrices: (bot: unknown) => bot }));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

const run = jest.fn();
/**
 * Other statuses give an empty list, which sends addToCopy into its wait. The name has to start
 * with "mock", or Jest rejects its use inside the hoisted factory below.
 */
const mockMore = ({ innerStatus }: BotOrder) => (innerStatus === 'running' ? [{ type: 'addPosition', run }] : []);
jest.mock('@/features/bots', () => ({ loadBotView: async () => ({ more: mockMore }) }));

const pushes = new Subject<WireBotRecord>();

const record = (status: string) => changedBot(SERVER_BOTS.gridV4, { status });
const copyIn = (step: string) => TradeUtils.convertToExchangeOrder(record(step)) as BotOrder;

async function add(copy: BotOrder): Promise<void> {
  const api = { getQueryGridBasicInfoObservable: () => of({ gridOrder: copy }) };
  // Not awaited: under fake timers the promise of a waiting copy stays pending until the test
  // pushes a record or moves the clock.
  void addToCopy(copy, { api, $st: (key: string) => key } as never);
  await jest.advanceTimersByTimeAsync(0);
}

jest.spyOn(ExchangeDataProvider.accountWebSocket, 'getBotOrderObservable').mockReturnValue(pushes);
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});

test('money for a copy that still buys its coins is asked for as soon as it trades', async () => {
  await add(copyIn('running'));
  expect(run).toHaveBeenCalledTimes(1);
  await add(copyIn('init_grid'));
  // Still the one call from the running copy; the second copy is waiting for a push.
  expect(run).toHaveBeenCalledTimes(1);
  pushes.next(record('running'));
  await jest.advanceTimersByTimeAsync(0);
  expect(run).toHaveBeenCalledTimes(2);
  expect(toast).not.toHaveBeenCalled();
});

test('a copy that doesn’t trade soon says so', async () => {
  await add(copyIn('condition_lock'));
  // As long as the wait in addToCopy, so its timer fires and the toast follows.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(run).not.toHaveBeenCalled();
  expect(toast).toHaveBeenCalledWith('copy_not_trading');
});
