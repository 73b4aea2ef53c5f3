/*
 * Renders the card of a martingale fixture in three end cases and checks which title stands above
 * the bot's coins.
 */
import { screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { openPage } from '@/ui/testing';
import type { Martingale } from '../martingaleBot';
import { MartingaleCardBody } from './MartingaleCardBody';

// The flag counts only after the end: `coinsTitle` answers for a running bot before it looks at
// `convertCoin`, so one open row is enough.
test.each([
  ['open', false, 'Holds'],
  ['canceled', true, 'Sold at the end'],
  ['canceled', false, 'Returned'],
] as const)('of a bot that is %s (sold: %s) the card says "%s"', (status, convert_into_earn_coin, title) => {
  const record = changedBot(SERVER_BOTS.martingale, { convert_into_earn_coin }, { status });
  const bot = convertToExchangeOrder(record) as Martingale;
  openPage(() => <MartingaleCardBody bot={bot} visible={false} />);
  expect(screen.getByText(title)).toBeTruthy();
});
