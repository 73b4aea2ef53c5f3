import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireBotTag } from '@/lib/trade/wireCopyTrade';
import type { Bot, BotOrigin } from './bots/Bot';

/** What somebody tells of a bot that others may copy. */
export interface CopyTerms {
  readonly name: string;
  /** Of a copy's gains, to whoever runs the original. */
  readonly ratio: SafeDecimal;
  readonly isHidden: boolean;
  readonly tags: readonly WireBotTag[];
}

export interface PublishedBot extends CopyTerms {
  readonly bot: Bot;
}

/** By the type of copy that a bot's record names. */
const COPY = 'copy_trade';

/** The bots that others may copy, and who has. */
export class Copies {
  private readonly published = new Map<string, PublishedBot>();

  constructor(private readonly allBots: () => readonly Bot[]) {}

  publish(bot: Bot, terms: CopyTerms): void {
    this.published.set(bot.origin.id, { bot, ...terms });
  }

  /** The latest first. */
  all(): readonly PublishedBot[] {
    return [...this.published.values()].reverse();
  }

  byId(id: string | undefined): PublishedBot | undefined {
    return this.published.get(id ?? '');
  }

  /** What the bot is a copy of. */
  originalOf({ copyType, copyFrom }: BotOrigin): PublishedBot | undefined {
    return copyType === COPY ? this.published.get(copyFrom) : undefined;
  }

  copiesOf({ bot }: PublishedBot): readonly Bot[] {
    return this.allBots().filter((each) => each.isRunning && this.originalOf(each.origin)?.bot === bot);
  }
}
