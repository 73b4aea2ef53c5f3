import type { ChannelStates, QuotaDirection } from '@/core/wallet/dollarChannels';
import type { DollarChannel } from '@/lib/trade/wireDollars';
import type { IconName } from '@/ui/icons/Icon';

/** Way to deposit US dollars, or to withdraw them: a row of the sheet. */
export interface DollarWay {
  /** Name of the way in tests. */
  name: string;
  icon: IconName;
  title: string;
  text?: string;
  /** Advantage of the way, in a word or two. */
  tag?: string;
  /** Channels that can carry the payment. One that is open is enough. */
  channels: readonly DollarChannel[];
  /** False if the way exists, but not for this user. */
  isForUser?: boolean;
  /** Shows the way as under maintenance while it is closed, since users look for it. */
  isAlwaysThere?: boolean;
  /** Hides the way during maintenance, since another way does the same. */
  isOnlyThereWhenOpen?: boolean;
  /** Called for verified users only, after the sheet has closed. */
  open: () => void;
}

/** States of a way, in the order in which the sheet shows them. */
const WAY_STATES = ['open', 'maintenance', 'notForUser'] as const;
export type WayState = (typeof WAY_STATES)[number];

/** State of a way in the sheet; undefined if the sheet doesn't show it. */
function stateOf(way: DollarWay, channels: ChannelStates, direction: QuotaDirection): WayState | undefined {
  const states = way.channels.map((channel) => channels[channel]?.[direction]);
  const isOpen = states.includes('OPEN');
  if (!isOpen && way.isOnlyThereWhenOpen) return;
  if (!isOpen && !states.includes('MAINTAIN') && !way.isAlwaysThere) return;
  if (way.isForUser === false) return 'notForUser';
  return isOpen ? 'open' : 'maintenance';
}

/** Ways that the sheet shows now, by their state. A state without ways is left out. */
export const waysByState = (ways: readonly DollarWay[], channels: ChannelStates, direction: QuotaDirection) =>
  WAY_STATES.map((state) => ({
    state,
    ways: ways.filter((way) => stateOf(way, channels, direction) === state),
  })).filter((group) => group.ways.length > 0);
