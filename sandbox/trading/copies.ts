import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireBotTag, WireCopyBot } from '@/lib/trade/wireCopyTrade';
import type { Bot, BotOrigin } from './bots/Bot';

/** What somebody tells of a bot that others may copy. */
export interface CopyTerms {
  readonly name: string;
  /** Of a copy's gains, to whoever runs the original. */
  readonly ratio: SafeDecimal;
  readonly isHidden: boolean;
  readonly tags: readonly WireBotTag[];
  /** What the exchange's own people say of it, on its card. */
  readonly promotion?: Pick<WireCopyBot, 'guides' | 'footer'>;
}

export interface PublishedBot extends CopyTerms {
  readonly bot: Bot;
  /** What moderators have made of it, by the names of the rights that this takes. */
  readonly settings: Set<string>;
}

/** By the type of copy that a bot's record names. */
export const COPY = 'copy_trade';

/** The bots that others may copy, and who has. */
export class Copies {
  private readonly published = new Map<string, PublishedBot>();

  constructor(private readonly allBots: () => readonly Bot[]) {}

  publish(bot: Bot, terms: CopyTerms): PublishedBot {
    const published: PublishedBot = { bot, settings: new Set(), ...terms };
    this.published.set(bot.origin.id, published);
    return published;
  }

  /** The latest first. */
  all(): readonly PublishedBot[] {
    return [...this.published.values()].reverse();
  }

  /** Those in the lists, the pinned ones first. */
  shown(): readonly PublishedBot[] {
    const [pinned = [], others = []] = [true, false].map((isPinned) =>
      this.all().filter(({ settings }) => !settings.has('bot_push_hide') && settings.has('bot_push_top') === isPinned),
    );
    return [...pinned, ...others];
  }

  byId(id: string | undefined): PublishedBot | undefined {
    return this.published.get(id ?? '');
  }

  /** What the bot is a copy of. */
  originalOf({ copyType, copyFrom }: BotOrigin): PublishedBot | undefined {
    return copyType === COPY ? this.published.get(copyFrom) : undefined;
  }

  /** Which of its owner's copies of the same bot this is, from 1. */
  numberOf({ id, userId, copyType, copyFrom }: BotOrigin): number {
    const isEarlier = ({ origin }: Bot) =>
      origin.copyFrom === copyFrom &&
      origin.copyType === copyType &&
      origin.userId === userId &&
      Number(origin.id) < Number(id);
    return this.allBots().filter(isEarlier).length + 1;
  }

  copiesOf(published: PublishedBot): readonly Bot[] {
    return this.allCopiesOf(published).filter(({ isRunning }) => isRunning);
  }

  /** With those that have ended, the oldest first. */
  allCopiesOf({ bot }: PublishedBot): readonly Bot[] {
    return this.allBots().filter(({ origin }) => this.originalOf(origin)?.bot === bot);
  }
}
