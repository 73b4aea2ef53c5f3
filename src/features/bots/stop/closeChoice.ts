import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';

const KEEP = 'keep';

/**
 * Stored choice whether the coins of a stopped bot are turned into one coin. At first the coins are kept: they can
 * still be converted later.
 */
const choiceOf = (key: LocalStorageKey, convert: string) =>
  storedChoice({
    key,
    read: (stored) => stored === convert,
    write: (converts) => (converts ? convert : KEEP),
  });

/** Choice for bots that earn the quote coin. */
export const bullishChoice = choiceOf(LocalStorageKey.GridProCancelConverToEarnCoinBulish, 'sell');
/** Choice for bots that earn the base coin. */
export const bearishChoice = choiceOf(LocalStorageKey.GridProCancelConverToEarnCoinBearish, 'buy');
