import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireBotTag, WireCopyBot } from '@/lib/trade/wireCopyTrade';
import type { Bot, BotOrigin } from './bots/Bot';

/** What the owner of a bot says about it when others may copy it. */
export interface CopyTerms {
  readonly name: string;
  /** Part of a copy's profit that goes to the owner of the original. */
  readonly ratio: SafeDecimal;
  readonly isHidden: boolean;
  readonly tags: readonly WireBotTag[];
  /** What the exchange's own staff adds: texts on the bot's card, and a banner on its page. */
  readonly promotion?: Pick<WireCopyBot, 'guides' | 'footer' | 'banner_info'>;
}

export interface PublishedBot extends CopyTerms {
  readonly bot: Bot;
  /** Settings by moderators, named like the rights that they need, such as "bot_push_top". */
  readonly settings: Set<string>;
}

/** Type of copy in the record of a bot that copies a published one. */
export const COPY = 'copy_trade';

/** Bots that others may copy, and their copies. */
export class Copies {
  private readonly published = new Map<string, PublishedBot>();

  constructor(private readonly allBots: () => readonly Bot[]) {}

  publish(bot: Bot, terms: CopyTerms): PublishedBot {
    const published: PublishedBot = { bot, settings: new Set(), ...terms };
    this.published.set(bot.origin.id, published);
    return published;
  }

  /** All bots that others may copy, the latest first. */
  all(): readonly PublishedBot[] {
    return [...this.published.values()].reverse();
  }

  /** Bots in the public lists, the pinned ones first. */
  shown(): readonly PublishedBot[] {
    const [pinned = [], others = []] = [true, false].map((isPinned) =>
      this.all().filter(({ settings }) => !settings.has('bot_push_hide') && settings.has('bot_push_top') === isPinned),
    );
    return [...pinned, ...others];
  }

  byId(id: string | undefined): PublishedBot | undefined {
    return this.published.get(id ?? '');
  }

  /** The published bot that a bot copies. */
  originalOf({ copyType, copyFrom }: BotOrigin): PublishedBot | undefined {
    return copyType === COPY ? this.published.get(copyFrom) : undefined;
  }

  /** Number of a copy among its owner's copies of the same bot, from 1. */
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

  /** Copies of a bot with those that have ended, oldest first. */
  allCopiesOf({ bot }: PublishedBot): readonly Bot[] {
    return this.allBots().filter(({ origin }) => this.originalOf(origin)?.bot === bot);
  }
}
