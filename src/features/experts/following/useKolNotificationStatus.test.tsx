/*
 * Checks that the user's own changes stay visible while older answers are still arriving. The
 * reads are subjects held in a list, so the test decides when each one answers and with what.
 */
import { act } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import type { WireNotifications } from '@/lib/trade/wireExperts';
import { openPage } from '@/ui/testing';
import { useKolNotificationStatus } from './useKolNotificationStatus';

test('all changes from an open sheet count until a status is there that was asked for after them', () => {
  const reads: Subject<WireNotifications>[] = [];
  jest.spyOn(expertCalls, 'queryNotifications').mockImplementation(() => {
    const read = new Subject<WireNotifications>();
    reads.push(read);
    return read;
  });
  let now: ReturnType<typeof useKolNotificationStatus> | undefined;
  openPage(
    () => {
      now = useKolNotificationStatus('7', true);
      return null;
    },
    {},
    { accountInfo: { userId: '1' } },
  );
  const answer = (read: Subject<WireNotifications> | undefined, status: WireNotifications) =>
    act(() => {
      read?.next(status);
      read?.complete();
    });
  answer(reads[0], { app: 1, sms: 1 });
  // Kept from an early render on purpose, as an open sheet does; the later calls must work through
  // this same function.
  const note = now?.note;
  act(() => note?.({ app: 0 }));
  const early = reads.at(-1);
  act(() => note?.({ sms: 0 }));
  answer(early, { app: 0, sms: 1 });
  // The early read was asked for before the text messages were turned off. Its `sms: 1` must not
  // undo that change.
  expect(now?.status).toEqual({ app: 0, sms: 0 });

  // This read was started after both changes, so its answer replaces them, even where it differs
  // from what the user chose.
  answer(reads.at(-1), { app: 0, sms: 1 });
  expect(now?.status).toEqual({ app: 0, sms: 1 });
  act(() => note?.({ app: 1 }));
  expect(now?.status).toEqual({ app: 1, sms: 1 });
});
