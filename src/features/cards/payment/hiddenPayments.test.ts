import { firstValueFrom } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { DAY } from '@/lib/common/durations';
import { hiddenPaymentsOf } from './hiddenPayments';

const KEY = LocalStorageKey.KEY_HIDDEN_CARD_PAYMENTS;

test('each user goes on with their own payments, and nobody asks about one for ever', async () => {
  const left = (id: string, userId: string, days: number) => ({
    id,
    userId,
    amount: '100',
    since: Date.now() - days * DAY,
  });
  await LocalStorageManager.setObject(KEY, [left('new', 'ann', 1), left('lost', 'ann', 8), left('his', 'ben', 2)]);
  expect((await hiddenPaymentsOf('ann')).map(({ id }) => id)).toEqual(['new']);
  expect(await firstValueFrom(LocalStorageManager.get(KEY))).not.toContain('lost');
  expect(await hiddenPaymentsOf('ben')).toHaveLength(1);
});
