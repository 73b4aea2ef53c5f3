/*
 * Asks the exchange about new prices for a grid and puts its reason for a no into words.
 * verifyAdjustment uses both before the owner sees the change, and sendAdjustment again just
 * before the change is sent, so both steps apply the same check.
 */
import type { Observable } from 'rxjs';
import { keyFrom } from '@/core/i18n/translate';
import { convertToGridProRequestParams } from '@/lib/bot-trading/grid/createRequest';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { checkCreateOrderByRemote } from '@/lib/bot-trading/grid/serviceQueries';
import type { GridCheckAnswer } from '@/lib/trade/api/gridChecks';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { AdjustedGrid } from './adjustOperation';

/** A bot that names no exchange trades on our own. */
export const marketOf = ({ exchange }: AdjustedGrid['bot']): string => exchange ?? ExchangeID.VURUDUZ2;

/** Whether a grid with these prices could run on its investment. */
export const checkAdjustment = (params: GridUserParams, { bot, desk }: AdjustedGrid): Observable<GridCheckAnswer> =>
  checkCreateOrderByRemote(convertToGridProRequestParams(params), params.symbol, marketOf(bot), desk.api, params.fee);

/**
 * An absent or empty reason gives the text for an unknown error. Both callers deal with TOO_LITTLE
 * themselves before they come here.
 */
export const reasonText = (reason: string | undefined, $st: TextLookup): string =>
  $st(reason ? keyFrom(reason) : 'trade_error_unknown');
