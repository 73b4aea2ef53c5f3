import { fireEvent, screen } from '@testing-library/react-native';
import { EMPTY } from 'rxjs';
import type { Desk } from '@/features/bots';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { coinOf, type RecurringBuy, type RecurringCoin } from '../recurringBot';
import { AmountSheet } from './AmountSheet';
import { PriceLimitSheet } from './PriceLimitSheet';
import { operationIds } from './testIds';

test.each([
  ['sum', AmountSheet, operationIds.amount, { per_volume: '75' }],
  ['price limit', PriceLimitSheet, operationIds.limit, { price_limit: '75' }],
])('a new %s is sent as a plain number, however it was typed', (_, Sheet, field, change) => {
  const send = jest.spyOn(CopyBotApi, 'cbEnhancedAipAdjustParam').mockReturnValue(EMPTY);
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.enhanced_aip, {})) as RecurringBuy;
  const desk = { sheet: { dismissAll: () => {} }, $st: (key: string) => key } as unknown as Desk;
  openPage(() => <Sheet bot={bot} coin={coinOf(bot) as RecurringCoin} desk={desk} />);
  fireEvent.changeText(screen.getByTestId(field, hidden), '75.');
  fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden));
  expect(send).toHaveBeenCalledWith(expect.objectContaining(change));
});
