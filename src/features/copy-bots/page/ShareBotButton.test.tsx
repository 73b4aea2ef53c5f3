/*
 * Presses the share button of a bot that was created just now, and checks what is handed to the
 * Share page: the link and the list of returns. The overview comes from a mock, and navigation is
 * replaced to catch its arguments.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { now } from '@/lib/common/serverTime';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { openPage } from '@/ui/testing';
import { copyIds } from '../testIds';
import { ShareBotButton } from './ShareBotButton';

jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));
// The host of the website has the language in production only.
jest.mock('@/core/host/HostConfig', () => ({
  ...jest.requireActual('@/core/host/HostConfig'),
  // This address already contains a language, so the expected link proves that the language isn't
  // put in twice.
  webPage: (path: string) => `https://www.zorvik.example/en-US${path}`,
}));

it('a shared bot has an address that exists, and returns only over times that it has run', () => {
  // The total of '0.05' has to come out as +5.00%. The zeros for 7 and 30 days must not appear,
  // because the bot hasn't run that long, which leaves exactly one item.
  const overview = { rota: '0.05', seven_day_ror: '0', thirty_day_ror: '0' };
  jest.spyOn(copyTradeReads, 'queryBotStatisticOverview').mockReturnValue(of(overview));
  const bot = { qv_order_id: '7', qv_order_type: 'grid_v4', order_create_time: now(), invest_num: 0 };
  openPage(() => <ShareBotButton bot={bot as CopyBot} />);
  fireEvent.press(screen.getByTestId(copyIds.share));
  expect(jest.mocked(navigate).mock.calls).toEqual([
    [
      'Share',
      {
        data: expect.objectContaining({
          link: expect.objectContaining({ data: 'https://www.zorvik.example/en-US/copy-bot/grid_v4/7' }),
          newProfitItems: [expect.objectContaining({ value: '+5.00%' })],
        }),
      },
    ],
  ]);
});
