/*
 * Runs `getDataWithCache` three times against a store in memory that can be made full, and
 * compares all the answers each run gives.
 */
import { lastValueFrom, of, toArray } from 'rxjs';
import { getDataWithCache } from './localStorage';
import { installTestDependency, settled } from './testing';

test('without room for the new value the old one goes, and is no answer after the next start', async () => {
  const stored = new Map<string, string>();
  let isFull = false;
  installTestDependency({
    instanceLocalStorage: () => ({
      getItem: async (key) => stored.get(key) ?? null,
      setItem: async (key, value) => {
        if (isFull) throw new Error('QuotaExceededError');
        stored.set(key, value);
      },
      removeItem: async (key) => void stored.delete(key),
    }),
  });
  const answers = async (balance: string) => {
    const refresh = () => of(balance);
    const all = await lastValueFrom(getDataWithCache({ keyId: 'user', dataKey: 'balance', refresh }).pipe(toArray()));
    // The stream completes without waiting for the write, or for the removal after a failed one.
    await settled();
    return all;
  };
  expect(await answers('500')).toEqual(['500']);
  isFull = true;
  expect(await answers('100')).toEqual(['500', '100']);
  // Had '500' stayed in the store, it would come first here again.
  expect(await answers('100')).toEqual(['100']);
});
