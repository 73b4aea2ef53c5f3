import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { MigrateAccountApi } from '@/core/account/migrateAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import { buildClientId } from '@/core/host/clientId';
import { EConfigVersion } from '@/core/host/hostTables';
import { earlierWalletHost } from '@/core/settings';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { expecting, number, oneOf, recordOf, text } from '@/lib/common/readers';
import { requestData } from '@/lib/common/request';
import { now } from '@/lib/common/serverTime';
import { authorized } from '@/lib/trade/api/calls';
import { EARLIER_WALLET_PATH, EXPORT_PATHS, ExportRecordStatus } from '@/lib/trade/wireExports';
import type { ExportTimes } from './exportRange';

/** The file that was asked for last. */
export interface LastExport {
  status: ExportRecordStatus;
  /** Time of the request, in milliseconds. */
  askedAt: number;
  path: string;
}

export interface ExportRecordInfo {
  /** Number of files that the user may still ask for; absent if the service doesn't tell. */
  left?: number;
  last?: LastExport;
}

const readRecord = recordOf({
  remain_num: number,
  export_record: recordOf(
    { status: oneOf(Object.values(ExportRecordStatus)), create_time: number, expire_time: number, path: text },
    'create_time',
  ),
});

function readInfo(answer: unknown): ExportRecordInfo {
  const { remain_num: left, export_record: last } = expecting(readRecord)(answer ?? {});
  if (!last) return { left };
  const { status = ExportRecordStatus.none, create_time, expire_time = 0, path = '' } = last;
  const isOver = status === ExportRecordStatus.finish && expire_time * 1000 < now();
  return { left, last: { status: isOver ? ExportRecordStatus.invalid : status, askedAt: create_time * 1000, path } };
}

export interface ExportCalls {
  record: () => Observable<ExportRecordInfo>;
  /** Asks for a file. Each request uses up one of the allowed files, so it is never repeated by itself. */
  apply: (times: ExportTimes) => Observable<unknown>;
}

const address = (path: keyof typeof EXPORT_PATHS) => hosts().balanceApiHost + EXPORT_PATHS[path];

export const presentExports: ExportCalls = {
  record: () => authorized.get(address('record')).pipe(map(readInfo)),
  apply: (times) => authorized.post(address('apply'), times),
};

/**
 * Calls for files of the first edition, for an account that came from there. Their access token is kept as long as it
 * is valid.
 */
export function earlierExports(): ExportCalls {
  let token: string | undefined;
  const admitted = () =>
    token === undefined ? MigrateAccountApi.getMigrateV1Token().pipe(tap((fresh) => (token = fresh))) : of(token);
  const send = (method: 'GET' | 'POST', path: keyof typeof EXPORT_PATHS, body?: object) =>
    admitted().pipe(
      switchMap((admission) =>
        requestData(method, earlierWalletHost() + EARLIER_WALLET_PATH + EXPORT_PATHS[path], {
          body,
          headers: { Authorization: `Bearer ${admission}` },
          commonParams: false,
          params: {
            ...getTradeDependencyInstance().getRunTimeHost().commonParam,
            client_id: buildClientId(EConfigVersion.v1, AppConstants.os, AppConstants.version),
          },
          // `prepare` would put this edition's token in place of the other's. So it changes nothing here.
          prepare: of,
        }),
      ),
      tap({ error: () => (token = undefined) }),
    );
  return {
    record: () => send('GET', 'record').pipe(map(readInfo)),
    apply: (times) => send('POST', 'apply', times),
  };
}
