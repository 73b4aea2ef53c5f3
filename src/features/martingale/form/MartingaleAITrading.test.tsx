/*
 * Checks that pressing the create button in the form with suggested settings opens the question
 * only if both a current price and a suggestion are there. The price comes from a mocked ticker,
 * and the suggestions from a ready-made answer in place of a request. The form runs on the real
 * fields hook, because it writes a field of its own accord before it lets the user create a bot.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useTicker } from '@/core/market/tickerHooks';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { BTC_USDT } from '@/lib/trade/api/testing';
import type { WireMartingaleAdvice } from '@/lib/trade/wireAdvice';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { overlayIds } from '@/ui/overlays/testIds';
import { isShown, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { evenFields } from './fields';
import { MartingaleAITrading } from './MartingaleAITrading';
import { useFields } from './useFields';

// Replaces just the ticker hook; the rest of the module stays real.
jest.mock('@/core/market/tickerHooks', () => ({
  ...jest.requireActual('@/core/market/tickerHooks'),
  useTicker: jest.fn(),
}));

// Has to come before the page opens, so that timers set by the form or an overlay are fake from
// the start.
beforeEach(() => jest.useFakeTimers());
afterEach(settle);

const ADVICE: WireMartingaleAdvice = {
  type: 'careful',
  name: 'Careful',
  price_scale_param: '0.01',
  price_scale_type: 'percentage',
  take_profit_ratio: '0.01',
  safety_orders: 5,
  volume_scale: 1.5,
};
/**
 * The same in each case, so the outcome depends only on the price and the suggestions.
 */
const AMOUNT: AmountInput = { moved: 'text', text: '1000', slider: 0 };

function Form({ tastes }: { tastes: WireMartingaleAdvice[] }) {
  // Real state is needed: the form sets its upper price through change and creates nothing until
  // that value has come back in the fields. Choice 0 points to the first suggestion, or to none if
  // the list is empty.
  const [fields, change] = useFields(() => ({ ...evenFields(MartingaleSubType.normal), amount: AMOUNT, choice: 0 }));
  const host = { page: 'martingale', symbol: BTC_USDT, options: {}, tradeAPI: publicTradeAPI, createBot: jest.fn() };
  const around = { onAskAgain: jest.fn(), copyOrder: jest.fn() };
  // The advice is a tuple of suggestions, loading and failure. With loading false, the form itself
  // is drawn instead of the loading view.
  return <MartingaleAITrading {...host} {...around} advice={[tastes, false, '']} fields={fields} onChange={change} />;
}

test.each([
  [undefined, [ADVICE], false],
  [100, [], false],
  [100, [ADVICE], true],
])(
  'at the current price %s and with the settings %j, a press leads to the question: %s',
  async (latest, tastes, isAsked) => {
    // Without a price the ticker is undefined, and the form can't set its upper price. At 100 it
    // can set 200.
    jest.mocked(useTicker).mockReturnValue(latest ? ({ latest } as never) : undefined);
    openPage(() => <Form tastes={tastes} />);
    // The asynchronous act lets promises that the press starts resolve before the check.
    await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Create bot' })));
    settle();
    expect(isShown(overlayIds.money)).toBe(isAsked);
  },
);
