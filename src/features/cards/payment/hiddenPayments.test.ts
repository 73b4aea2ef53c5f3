/*
 * Checks which notices a hidden payment brings, and in which order. noticesOf scripts the answers
 * of the card service, lets ten minutes pass on a fake clock and returns what the mocked
 * tellPayment was given, as one flat list. The notice of the end is the text that the purpose's
 * onLeft resolves to.
 */
import { of, throwError } from 'rxjs';
import { PageFocusManager } from '@/core/PageFocusManager';
import { now } from '@/lib/common/serverTime';
import { type CardCharge, requestCharge } from '@/lib/trade/cards';
import { followHiddenPayment } from './hiddenPayments';
import type { CardPurpose } from './purpose';
import { tellPayment } from './tellPayment';

jest.mock('@/lib/trade/cards', () => ({ requestCharge: jest.fn() }));
jest.mock('./tellPayment', () => ({ tellPayment: jest.fn(async () => true) }));

const answerOf = (status: string) => of<CardCharge>({ id: 'cd1', status } as CardCharge);
const LOST = throwError(() => new Error('lost'));
const CONTINUES = 'card_hidden';
const BOUGHT = 'bought';

/** Buys the coin some seconds after the card has paid. */
const purpose: CardPurpose = {
  coin: 'BTC',
  onPaid: async () => true,
  // Waits for the end of the payment before its own five seconds, which pass on the fake clock.
  onLeft: async (_, card) => {
    await card;
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return BOUGHT;
  },
  onKept: () => {},
  unknownText: () => '',
};

/** Notices about a payment for which the card service gives these answers, and then says that it has paid. */
async function noticesOf(isFound: boolean, answers: ReturnType<typeof answerOf>[]): Promise<unknown[]> {
  jest.useFakeTimers();
  // Drops the calls of earlier cases, which would otherwise show up in this list.
  jest.mocked(tellPayment).mockClear();
  // Answers once the listed ones are used up. With PENDING and LOST in the list, the third request
  // and all later ones hear SUCCESS; with an empty list, the first does.
  jest.mocked(requestCharge).mockReturnValue(answerOf('SUCCESS'));
  for (const answer of answers) jest.mocked(requestCharge).mockReturnValueOnce(answer);
  const payment = { userId: 'ann', id: 'cd1', amount: '100', since: now(), coin: 'BTC' };
  // Not awaited, since the five seconds in onLeft pass only when the clock is moved below.
  void followHiddenPayment(payment, purpose, isFound);
  // The async form lets promises settle between timers, so that timers set after an await still
  // run within the ten minutes.
  await jest.advanceTimersByTimeAsync(600_000);
  jest.useRealTimers();
  return jest.mocked(tellPayment).mock.calls.flat();
}

// CONTINUES is expected only for a found payment that the service has called PENDING. Lost answers
// alone don't bring it, and neither does PENDING for a payment left a moment ago.
it.each([
  ['is under way', true, [answerOf('PENDING'), LOST, answerOf('PENDING')], [CONTINUES, BOUGHT]],
  ['is under way, after lost answers', true, [...Array(20).fill(LOST), answerOf('PENDING')], [CONTINUES, BOUGHT]],
  ['has ended', true, [], [BOUGHT]],
  ['has ended, after lost answers', true, [LOST, LOST], [BOUGHT]],
  ['was left a moment ago', false, [answerOf('PENDING')], [BOUGHT]],
])('a payment that %s is told as such', async (_, isFound, answers, notices) => {
  expect(await noticesOf(isFound, answers)).toEqual(notices);
});

it('whoever comes back to the app after the end isn’t told that the payment continues', async () => {
  // The first answer is PENDING for a found payment, as in the first row above, so the missing
  // focus alone accounts for the absent CONTINUES.
  jest.spyOn(PageFocusManager.instance, 'getPageFocusValue').mockReturnValue(false);
  expect(await noticesOf(true, [answerOf('PENDING')])).toEqual([BOUGHT]);
});
