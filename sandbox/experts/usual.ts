/*
 * Supplies the experts and posts that an exchange starts with, and builds expert entries, also for
 * users appointed later. Posts refer to their authors by the same id constants that the experts
 * are built with. Join times are absolute, while posts are dated backwards from the start of the
 * exchange. The lists are shared by all exchanges, so `Experts` copies the list of people before
 * changing it.
 */
import { publishTypeEnum, TradePublisherRequirementType } from '@/lib/trade/wireExperts';

/**
 * Entries aren't changed in place: `Experts.appoint` puts a new one where the old one with the
 * same `user_id` stood.
 */
export interface Expert {
  readonly user_id: string;
  /**
   * Name from the time of the appointment; `personOf` prefers the account's present nickname.
   */
  readonly display_name: string;
  readonly display_image?: string;
  readonly publish_type: publishTypeEnum;
  /**
   * When true, this is enough for `Experts.shows` to answer yes for any bot of this person.
   */
  readonly show_statistics: boolean;
  /**
   * Empty if nothing is required of a reader.
   */
  readonly requirements: readonly { require_type: string; require_value: string }[];
  readonly create_time: number;
  readonly contacts?: readonly { contact_type: string; contact_code: string }[];
}

/**
 * A fixed moment in the clock's unit, so that entries built without a join time are the same at
 * each start.
 */
const JOINED = 1_700_000_000_000;

/**
 * `show_statistics` follows from the type: it is true for `postAndShowOrder` and false for the
 * others. A `leastBalance` of '100' becomes one balance requirement with that text, and an empty
 * one leaves the list of requirements empty.
 */
export const expert = (
  userId: string,
  name: string,
  publishType: publishTypeEnum,
  leastBalance = '',
  joined = JOINED,
): Expert => ({
  user_id: userId,
  display_name: name,
  publish_type: publishType,
  show_statistics: publishType === publishTypeEnum.postAndShowOrder,
  requirements: leastBalance
    ? [{ require_type: TradePublisherRequirementType.balance, require_value: leastBalance }]
    : [],
  create_time: joined,
});

/**
 * A post whose author id matches no expert would go out without a name, so both lists below use
 * these constants.
 */
const HOUSE_WRITER = '90000001';
const GARDENER = '90000002';
const STEADY = '90000003';

/** Experts who are there when the exchange starts. */
export const EXPERTS: readonly Expert[] = [
  expert(HOUSE_WRITER, 'Zorvik Research', publishTypeEnum.official),
  {
    ...expert(GARDENER, 'Grid Gardener', publishTypeEnum.postAndShowOrder, '100'),
    contacts: [
      { contact_type: 'telegram', contact_code: 'grid_gardener' },
      { contact_type: 'kakaotalk', contact_code: 'https://chat.zorvik.test/grid-gardener' },
    ],
  },
  expert(STEADY, 'Slow and Steady', publishTypeEnum.postAndNotShowOrder),
];

/**
 * `hoursAgo` must grow from entry to entry. `Experts` writes the list backwards and keeps posts in
 * the order of writing, without sorting. Equal values would give two posts the same time, since
 * the rule that keeps times apart applies only to posts written without a time.
 */
interface Written {
  readonly author: string;
  /**
   * Left out for an ordinary post; `Experts.write` then fills in false.
   */
  readonly isNotice?: boolean;
  /** Hours between the post and the start of the exchange. */
  readonly hoursAgo: number;
  /**
   * Left out, it becomes an empty title in the stored post and null on the wire.
   */
  readonly title?: string;
  readonly content: string;
  /**
   * Packed as JSON into the `extra` of the post.
   */
  readonly link?: readonly [url: string, title: string];
}

/** Posts that people can read when the exchange starts, the latest first. */
export const WRITTEN: readonly Written[] = [
  {
    author: HOUSE_WRITER,
    isNotice: true,
    hoursAgo: 3,
    title: 'You can now look at other people’s bots',
    content:
      'Many people show how their bots are set up and how they have done so far, losses included. Open one from Home, read what its maker says about it, and copy it if it suits you.\n\nA copy trades with your own money. It can lose, also when the original has earned.',
  },
  {
    author: GARDENER,
    hoursAgo: 5,
    title: 'Why my grids are wide',
    content:
      'People ask why I leave so much room above and below the price. A narrow grid trades more often, but the first big move takes the price out of its range, and then it earns nothing at all. My $BTC grid has sat still for days and I am fine with that.\n\nHow I choose: I look at the highest and the lowest price of the last three months and add a tenth on both sides. Then I take as many grids as still leave a profit after fees. If that is less than twice the fee, I take fewer.\n\nNone of this helps when the price falls and stays low. Decide before you start what you would do then.',
  },
  {
    author: HOUSE_WRITER,
    isNotice: true,
    hoursAgo: 26,
    title: 'Withdrawals in $XRP need a tag',
    content:
      'Some exchanges ask for a destination tag when you send them XRP. We now ask for it whenever the address belongs to one of them. Without the tag, your coins can get lost.',
  },
  {
    author: STEADY,
    hoursAgo: 30,
    content:
      'Week 52 of buying a little $BTC and $ETH every day. I have stopped looking at the price before breakfast, which may be the best return so far.',
  },
  {
    author: HOUSE_WRITER,
    isNotice: true,
    hoursAgo: 75,
    title: 'How we count a bot’s yearly return',
    content:
      'A bot that has run for a few hours can show a huge yearly return. That says little. From now on you see no yearly return before a bot has run for a whole day.',
  },
  {
    author: HOUSE_WRITER,
    isNotice: true,
    hoursAgo: 150,
    title: 'Your tax report for the year',
    content:
      'You can soon download a report of all your trades and those of your bots. We’ll tell you here when it is ready.',
  },
  {
    author: HOUSE_WRITER,
    isNotice: true,
    hoursAgo: 240,
    title: 'We never ask for your password',
    content:
      'Nobody who works for us will ever ask for your password or for a code from your authenticator: not by phone, not by email and not in a chat. If somebody does, end the conversation and tell our support.',
  },
];
