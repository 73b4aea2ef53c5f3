import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, listOf, recordOf, text } from '@/lib/common/readers';
import { authorizedBare } from '../api/calls';
import type { ExchangeApiKey } from '../api/ExchangeApiKey';

const readMarkets = listOf(recordOf({ symbol: text, base: text, quote: text }, 'symbol', 'base', 'quote'));

/** Pairs that the US edition trades. */
export const USSymbolStringsObservable = () =>
  ObservableUtils.get(`${hosts().publicApiHost}/spot_markets_us/`).pipe(map(expecting(readMarkets)));

/** Asks whether the account may move to another edition. A refusal is a failure. */
export const queryEnableMigrate = (migrate_to_app: string): Observable<unknown> =>
  authorizedBare.post(`${hosts().accountHost}/migration/query_enable_migrate_us`, { migrate_to_app });

/** Moves the account to another edition. The move can't be undone. */
export const moveApp = ({ market, cloudKeyId }: ExchangeApiKey, migrate_to_app: string): Observable<unknown> =>
  ObservableUtils.postWithAccessAndSpotAuth(
    `${hosts().accountHost}/migration/migrate`,
    { market, cloudKeyId },
    { migrate_to_app },
  ).pipe(tellLostOutcome());
