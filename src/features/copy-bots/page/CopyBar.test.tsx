/*
 * Renders the banner of a closed bot and the bar of buttons on one page, and checks that both
 * offer their action to a copy in the state submitted and neither does so for one in the state
 * canceling.
 */
import { screen } from '@testing-library/react-native';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { openPage } from '@/ui/testing';
import { copyIds } from '../testIds';
import { BotClosedBanner } from './BotClosedBanner';
import { CopyBar } from './CopyBar';

it.each([
  ['runs can get more money, and be stopped with its original', 'submitted', true],
  ['is being stopped can neither get money nor be stopped again', 'canceling', false],
])('a copy that %s', (_what, state, isOffered) => {
  // With the original closed, the bar has no copy button to show, so whether it appears at all
  // depends on the state of the copy.
  const bot = { qv_order_id: '7', qv_order_type: 'grid_v4', order_status: 'close' } as WireCopyBot;
  const copies = [{ id: '8', orderType: 'grid_v4', state, isRunning: true } as BotOrder];
  openPage(() => (
    <>
      <BotClosedBanner bot={bot} copies={copies} />
      <CopyBar bot={bot} copies={copies} />
    </>
  ));
  const offered = [copyIds.stopToo, copyIds.add].map((id) => screen.queryByTestId(id) !== null);
  expect(offered).toEqual([isOffered, isOffered]);
});
