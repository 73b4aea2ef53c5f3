import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { AccountApiKey } from '../account/accountInfo';

/** The account's key in the form that the packages for trades and balances need; nothing while nobody is signed in. */
export const apiKey2ExchangeApiKey = (apiKey: AccountApiKey | undefined): ExchangeApiKey | undefined =>
  apiKey?.key_id ? { market: apiKey.exchange ?? ExchangeID.VURUDUZ2, cloudKeyId: apiKey.key_id } : undefined;
