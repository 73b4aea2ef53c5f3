import { DAY, HOUR } from '@/lib/common/durations';
import type { Call } from './service';

type Caller = Pick<Call, 'query'>;

/** How far the caller's clocks are ahead of UTC (ms). */
const zoneOf = ({ query }: Caller): number => (Number(query.tz_offset) || 0) * 1000;

const startOfDay = (at: number, zone: number): number => Math.floor((at + zone) / DAY) * DAY - zone;

/** The same in full hours: nobody knows what people had between two of them. */
export const hourZoneOf = (caller: Caller): number => Math.floor(zoneOf(caller) / HOUR) * HOUR;

/** When the caller's day began, at a full hour. */
export const dayStart = (caller: Caller, at: number): number => startOfDay(at, hourZoneOf(caller));

/** The noon of the caller's day: that is the same day there when clocks have been changed since. */
export const noonOf = (caller: Caller, at: number): number => startOfDay(at, zoneOf(caller)) + DAY / 2;
