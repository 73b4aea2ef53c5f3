import { DAY, HOUR } from '@/lib/common/durations';
import type { Call } from './service';

type Caller = Pick<Call, 'query'>;

/** Milliseconds by which the caller's clocks are ahead of UTC. */
const zoneOf = ({ query }: Caller): number => (Number(query.tz_offset) || 0) * 1000;

const startOfDay = (at: number, zone: number): number => Math.floor((at + zone) / DAY) * DAY - zone;

/**
 * Time by which the caller's clocks are ahead of UTC (ms), cut to full hours, since a user's worth is only known at
 * full hours.
 */
export const hourZoneOf = (caller: Caller): number => Math.floor(zoneOf(caller) / HOUR) * HOUR;

/** Start of the caller's day, at a full hour. */
export const dayStart = (caller: Caller, at: number): number => startOfDay(at, hourZoneOf(caller));

/** Noon of the caller's day. Even after the caller's clocks have been changed, this time is still on the same day. */
export const noonOf = (caller: Caller, at: number): number => startOfDay(at, zoneOf(caller)) + DAY / 2;
