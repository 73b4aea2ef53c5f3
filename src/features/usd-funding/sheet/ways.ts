import type { ChannelStates, QuotaDirection } from '@/core/wallet/dollarChannels';
import type { DollarChannel } from '@/lib/trade/wireDollars';
import type { IconName } from '@/ui/icons/Icon';

/** One way to bring US dollars in, or to take them out: a row of the sheet. */
export interface DollarWay {
  /** For tests. */
  name: string;
  icon: IconName;
  title: string;
  text?: string;
  /** What speaks for it, in a word or two. */
  tag?: string;
  /** Those behind it: one that is open is enough. */
  channels: readonly DollarChannel[];
  /** Some ways aren't for everybody. */
  isForUser?: boolean;
  /** When it is closed, it reads as under maintenance: people look for it. */
  isAlwaysThere?: boolean;
  /** Nobody hears of its maintenance: another way does the same. */
  isOnlyThereWhenOpen?: boolean;
  /** For verified users only; the sheet has closed. */
  open: () => void;
}

/** In the order in which the sheet shows them. */
const WAY_STATES = ['open', 'maintenance', 'notForUser'] as const;
export type WayState = (typeof WAY_STATES)[number];

/** Nothing for a way that is closed. */
function stateOf(way: DollarWay, channels: ChannelStates, direction: QuotaDirection): WayState | undefined {
  const states = way.channels.map((channel) => channels[channel]?.[direction]);
  const isOpen = states.includes('OPEN');
  if (!isOpen && way.isOnlyThereWhenOpen) return;
  if (!isOpen && !states.includes('MAINTAIN') && !way.isAlwaysThere) return;
  if (way.isForUser === false) return 'notForUser';
  return isOpen ? 'open' : 'maintenance';
}

/** The ways that there are now, by their state. A state without ways is left out. */
export const waysByState = (ways: readonly DollarWay[], channels: ChannelStates, direction: QuotaDirection) =>
  WAY_STATES.map((state) => ({
    state,
    ways: ways.filter((way) => stateOf(way, channels, direction) === state),
  })).filter((group) => group.ways.length > 0);
