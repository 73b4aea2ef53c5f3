import type { ComponentType, FunctionComponent } from 'react';
import type { Observable } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import type { ShareProfitItem } from '@/features/sharing';
import type { FollowOrder, NewOrder } from '@/features/trading';
import type { RestoreCheck } from '@/lib/bot-trading/retryParams';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { OrderCreateResult } from '@/lib/trade/api/createOrder';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { BotOrder, BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey, TextArea } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';
import type { AppSheet } from '@/ui/sheets/StackBottomSheet';

/** What an action of a card or a detail page works with. */
export interface Desk {
  api: TradeAPI;
  sheet: AppSheet;
  $st: Translate;
}

/** What whoever opens a form may ask of it. */
export interface BotFormOptions {
  /** Reported with the new bot's investment. */
  submitReport?: string;
  /** Of the back-test that the form begins with, in days. */
  defaultAiPeriod?: number;
}

/** The pair is only named where the form trades another one than its page has. */
export type NewBotOptions = Partial<Pick<NewOrder, 'followOrder' | 'ownErrors' | 'baseDisplay' | 'quote'>> &
  Pick<CreateOrderRequest, 'ignore_state'> & {
    /** In place of what is checked before every bot. Whoever is answered false has been told why. */
    check?: NewOrder['prepareCreateOrder'];
  };

export interface BotCreateFormProps {
  /** The bot type key that the form was opened with. */
  page: string;
  symbol: SymbolRecord;
  options: BotFormOptions;
  /** The form begins with what this order was set up with. */
  followOrder?: FollowOrder;
  tradeAPI: TradeAPI;
  /**
   * Creates the bot of a request that is as the exchange takes it, tells the user how that went and leaves the form. It fails when there is no bot, and when nobody
   * knows whether there is one: the form can then be used again, or is gone.
   */
  createBot: (request: object, orderType: ExchangeOrderType, options?: NewBotOptions) => Promise<OrderCreateResult>;
}

/** How a new bot of one type is set up. */
export interface BotForm {
  title: MessageKey;
  /** The text with the path of its tutorial on the web site. */
  tutorial?: MessageKey;
  /** The id of a video that explains it. */
  video?: string;
  /** The quote coins that its pair may have. Absent where the form chooses its own coins. */
  pair?: { quotes?: readonly string[] };
  /** What was entered holds for another pair too; else that begins with an empty form. */
  outlivesPair?: boolean;
  Form: ComponentType<BotCreateFormProps>;
  /** In its place for whoever takes over all that somebody else's bot was set up with: only the amount is left to say. */
  CopyForm?: ComponentType<BotCreateFormProps>;
}

interface BotLineTexts {
  title: MessageKey;
  text: MessageKey;
  icon: IconName;
}

export interface BotLineOfForm extends BotLineTexts {
  open: (desk: Pick<Desk, 'sheet'>) => void;
}

/** People choose first in which mode they want to build the bot. */
export interface BotLineOfModes extends BotLineTexts {
  modes: Readonly<Record<string, BotLineOfForm>>;
}

/** One entry of the catalogue. */
export type BotLine = BotLineOfForm | BotLineOfModes;

export interface BotBodyProps<T extends BotType = BotType> {
  bot: BotOrder<T>;
  /** The card is on screen. It follows prices only then, and only while its page is in front. */
  visible: boolean;
}

/** What a bot is doing while it is opened or closed. */
export interface BotWork {
  title: string;
  text?: string;
  /** From 0 to 1. */
  progress?: number;
  /** The bot earns meanwhile: the buttons of its card stay free. */
  runsOn?: boolean;
}

/** One of the things that an owner can do with a bot, as a row of its more sheet. */
export interface Operation {
  /** No sheet has two rows of one type. */
  type: string;
  name: MessageKey;
  /** In place of the name, where that isn't enough. */
  text?: string;
  icon: IconName;
  /** Opens a sheet in place of the list, or closes it and goes on; or says why it can't be done. */
  run: () => void;
}

/** Something about a bot, in words. */
export type BotFact = readonly [title: string, value: string];

/** What pictures for others tell of a bot, beside its name and how long it has worked. */
export interface BotPicture {
  /** What it does, in one sentence for people who have never seen a bot. */
  slogan: string;
  /** One picture for each: the return in percent comes first, amounts stand by themselves. */
  results: readonly ShareProfitItem[];
  /** On every picture, two at most. None tells what its owner has put in. */
  facts: readonly BotFact[];
  /** Whose icons it shows, where those of its pair don't say it. */
  coins?: readonly string[];
}

export type Recovery = (desk: Desk) => Observable<RestoreCheck>;

export interface BotDetailProps<T extends BotType = BotType> {
  bot: BotOrder<T>;
  /** The tab to open, counted from 0 among those that the bot has. */
  position: number;
  /** Reads the bot again. */
  reload: () => void;
}

/** What is heavy about existing bots of one type. */
export interface BotView<T extends BotType> {
  /** What stands on a card between its head and its buttons. */
  CardBody: ComponentType<BotBodyProps<T>>;
  /** The same on the page of the bot that it copies, where people look longer at one. */
  CopyBody?: ComponentType<BotBodyProps<T>>;
  /**
   * What stands on the bot's page, below its title. It loads when it is first opened: `lazyScreenWith`. Bots whose card
   * tells all have no such page.
   */
  Detail?: FunctionComponent<BotDetailProps<T>>;
  /** Covers the card; nothing while the bot runs or has ended. */
  workOf: (bot: BotOrder<T>, $st: Translate) => BotWork | undefined;
  /** Under the words of `workOf`: what such work depends on, and what its owner can do about it. */
  WorkPanel?: ComponentType<BotBodyProps<T>>;
  /** Asks what should happen, and sends it. */
  stop: (bot: BotOrder<T>, desk: Desk) => void;
  /** What else its owner can do with it now. Without it the bot has no more button. */
  more?: (bot: BotOrder<T>, desk: Desk) => readonly Operation[];
  /** For a bot that may run again after the exchange has stopped it: the check whether it may now. */
  recovery?: (bot: BotOrder<T>) => Recovery | undefined;
  /** What the bot was set up with, for people who think of one like it. Without it bots of the type can't be shared as a link. */
  facts?: (bot: BotOrder<T>, $st: Translate) => readonly BotFact[];
  /** What of that no rows can say: below them. */
  Plan?: ComponentType<{ bot: BotOrder<T> }>;
  /** Of a bot at the latest prices, with its profit. It may use hooks. */
  usePicture: (bot: BotOrder<T>, profit: ProfitFigures, $st: Translate) => BotPicture;
}

export interface ExistingBots<T extends BotType> {
  /** The text with the type's name. */
  name: MessageKey;
  /** For bots without a pair of their own: what stands in its place, and in place of the coin's picture. */
  title?: (bot: BotOrder<T>) => string;
  icon?: IconName;
  /** The bot type key of the form in which a bot like this is made, where its type alone doesn't tell. */
  formKey?: (bot: BotOrder<T>) => string;
  /** Once one has ended with a higher profit than this, in percent, its owner may be asked for a rating. `source` is reported. */
  praise?: { above: number; source: string };
  /** The areas of its own texts. */
  texts?: readonly TextArea[];
  load: () => Promise<{ default: BotView<T> }>;
}

/**
 * All that the app knows of a kind of bot. What is heavy stands behind `load`: the entries themselves are in the start
 * script.
 */
export interface BotKind<T extends BotType = never> {
  /** Existing bots, by order type. */
  orders: { [K in T]: ExistingBots<K> };
  /** New bots, by bot type key: an order type, or one with a sub-type behind it. */
  forms: Readonly<Record<string, BotForm>>;
  /** Entries of the catalogue, by name. */
  lines: Readonly<Record<string, BotLine>>;
}
