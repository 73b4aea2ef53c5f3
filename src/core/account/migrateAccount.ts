import { map, type Observable } from 'rxjs';
import { expecting, recordOf, text } from '@/lib/common/readers';
import { authorized } from '@/lib/trade/api/calls';
import { getHostConfig } from '../host/HostConfig';

const readToken = recordOf({ access_token: recordOf({ token: text }, 'token') }, 'access_token');

/** For accounts that came from the first edition. */
export const MigrateAccountApi = {
  /** Admits the user to the services of that edition, where everything before the move is. */
  getMigrateV1Token: (): Observable<string> =>
    authorized
      .postAgain(`${getHostConfig().accountServiceHost}/account/get_us_v1_token`, {})
      .pipe(map((answer) => expecting(readToken)(answer).access_token.token)),
};
