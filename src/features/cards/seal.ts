import { $st } from '@/core/i18n/translate';
import { now } from '@/lib/common/serverTime';
import type { CardKey } from '@/lib/trade/cards';
import type { CardEncryptor } from '@/platform/cardEncryptor';

/**
 * Encrypts card data so that only the first processor can read it. Every failure gives the same text, since the user
 * can only try again.
 */
export const sealFor = ({ public_key }: CardKey, data: object, encrypt: CardEncryptor['encrypt']): Promise<string> =>
  encrypt(data, public_key, now()).catch(() => {
    throw new Error($st('card_not_sealed'));
  });
