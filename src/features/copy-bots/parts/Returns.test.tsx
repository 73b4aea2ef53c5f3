/*
 * Checks that `AskedReturns` asks again for each new record of a bot, and keeps the old figures
 * while the new answer is open or has failed. Each mocked read adds its own `Subject` to
 * `answers`, so the test decides when the latest request is answered.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Subject } from 'rxjs';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireBotOverview, WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { PButton } from '@/ui/buttons/PButton';
import { openPage } from '@/ui/testing';
import { AskedReturns } from './Returns';

const record = {
  qv_order_id: '7',
  qv_order_type: 'grid_v4',
  order_status: 'open',
  order_create_time: 1,
} as WireCopyBot;

function Card() {
  const [bot, setBot] = useState(record);
  return (
    <>
      <AskedReturns bot={bot} />
      <PButton testID="read" text="Read" onPress={() => setBot({ ...record })} />
    </>
  );
}

test('returns are asked for with each new record of a bot, and stay until new ones are there', () => {
  const answers: Subject<WireBotOverview>[] = [];
  jest.spyOn(copyTradeReads, 'queryBotStatisticOverview').mockImplementation(() => {
    const answer = new Subject<WireBotOverview>();
    answers.push(answer);
    return answer;
  });
  openPage(Card);
  const readAgain = () => fireEvent.press(screen.getByTestId('read'));
  act(() => answers.at(-1)?.next({ rota: '0.05' }));
  expect(screen.getByText('+5.00%')).toBeTruthy();
  // The new record has equal fields but is another object, which is enough for the memo in
  // `AskedReturns`.
  readAgain();
  act(() => answers.at(-1)?.error(new Error('lost')));
  expect(screen.getByText('+5.00%')).toBeTruthy();
  readAgain();
  expect(screen.getByText('+5.00%')).toBeTruthy();
  // This can't come from the second request, whose subject ended with its error and emits nothing
  // more.
  act(() => answers.at(-1)?.next({ rota: '0.06' }));
  expect(screen.getByText('+6.00%')).toBeTruthy();
});
