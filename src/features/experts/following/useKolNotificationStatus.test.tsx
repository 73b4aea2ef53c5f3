import { act, renderHook } from '@testing-library/react-native';
import { type LiveData, useOwnLive } from '@/core/useLive';
import type { WireNotifications } from '@/lib/trade/wireExperts';
import { useKolNotificationStatus } from './useKolNotificationStatus';

jest.mock('@/core/useLive', () => ({ useOwnLive: jest.fn() }));

const answer = (data: WireNotifications | undefined) =>
  jest.mocked(useOwnLive).mockReturnValue({ data, isReloading: false, reload: () => {} } as LiveData<unknown>);

test('all changes from an open sheet count until the status is read again', () => {
  answer({ app: 1, sms: 1 });
  const { result, rerender } = renderHook(() => useKolNotificationStatus('7', true));
  const { note } = result.current;
  act(() => note({ app: 0 }));
  act(() => note({ sms: 0 }));
  expect(result.current.status).toEqual({ app: 0, sms: 0 });

  answer({ app: 0, sms: 1 });
  rerender({});
  expect(result.current.status).toEqual({ app: 0, sms: 1 });
  act(() => note({ app: 1 }));
  expect(result.current.status).toEqual({ app: 1, sms: 1 });
});
