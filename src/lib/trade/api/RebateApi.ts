/*
 * Turns two tables of paths into methods for the rebate service, one method for each name. Reads
 * send their parameters as a query, changes as a body, and both get host and version from `urlOf`.
 */
import type { Observable } from 'rxjs';
import { REBATE_CHANGES, REBATE_READS, REBATE_VERSION } from '@/lib/account/wireRebates';
import { hosts } from '@/lib/common/dependency';
import { authorized } from './calls';

type Call = (params?: object) => Observable<unknown>;

const urlOf = (path: string): string => hosts().rebateHost + REBATE_VERSION + path;

const getRequest = (path: string, query?: object): Observable<unknown> => authorized.get(urlOf(path), query);
const postRequest = (path: string, body?: object): Observable<unknown> => authorized.post(urlOf(path), body);

/**
 * Keeps the table's names as the keys of the result, so a new path in a table becomes a typed
 * method without changes here.
 */
const callsOf = <N extends string>(paths: Record<N, string>, send: typeof getRequest): Record<N, Call> =>
  Object.fromEntries(
    Object.entries<string>(paths).map(([name, path]): [string, Call] => [name, (params) => send(path, params)]),
  ) as Record<N, Call>;

/** The service for rewards from invitations. Answers are handed on unchecked: callers check them. */
export const RebateApi = () => ({
  getRequest,
  postRequest,
  ...callsOf(REBATE_READS, getRequest),
  ...callsOf(REBATE_CHANGES, postRequest),
});
