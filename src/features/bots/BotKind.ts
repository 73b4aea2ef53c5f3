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

/** Services, sheet and texts that the actions of cards and detail pages work with. */
export interface Desk {
  api: TradeAPI;
  sheet: AppSheet;
  $st: Translate;
}

/** Options that a page can set for the form that it opens. */
export interface BotFormOptions {
  /** Names the report about the new bot's investment. */
  submitReport?: { key: string };
  /** Days of the backtest that the form begins with. */
  defaultAiPeriod?: number;
}

/** A form's options as routes carry them, also those of the remote configuration. Moon bots have their own. */
export interface BotParams {
  gridV3?: BotFormOptions;
  moon?: BotFormOptions;
}

/** Options of `createBot`. The pair is named only if the form trades another pair than the one that its page shows. */
export type NewBotOptions = Partial<Pick<NewOrder, 'followOrder' | 'ownErrors' | 'baseDisplay' | 'quote'>> &
  Pick<CreateOrderRequest, 'ignore_state'> & {
    /** Replaces the usual checks before a new bot. When it answers false, the user has been told why. */
    check?: NewOrder['prepareCreateOrder'];
  };

export interface BotCreateFormProps {
  /** The bot type key that the form was opened with. */
  page: string;
  symbol: SymbolRecord;
  options: BotFormOptions;
  /** Order whose settings the form begins with. */
  followOrder?: FollowOrder;
  tradeAPI: TradeAPI;
  /**
   * Sends a finished request for a new bot, tells the user the result and leaves the form. Fails when there is no bot:
   * the form can then be used again. Also fails when nobody knows whether there is a bot: the form is then gone.
   */
  createBot: (request: object, orderType: ExchangeOrderType, options?: NewBotOptions) => Promise<OrderCreateResult>;
}

/** Form in which a new bot of one type is set up. */
export interface BotForm {
  title: MessageKey;
  /** Text with the path of the form's tutorial on the website. */
  tutorial?: MessageKey;
  /** Id of a video that explains the bot. */
  video?: string;
  /** Quote coins that the pair may have. Absent where the form itself chooses the coins. */
  pair?: { quotes?: readonly string[] };
  /** Whether the entries stay when the user chooses another pair. Otherwise the form starts empty again. */
  outlivesPair?: boolean;
  Form: ComponentType<BotCreateFormProps>;
  /** Replaces `Form` when the user takes over all settings of somebody else's bot: only the amount is left to enter. */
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

/** Entry for a bot that can be built in several modes: the user chooses a mode first. */
export interface BotLineOfModes extends BotLineTexts {
  modes: Readonly<Record<string, BotLineOfForm>>;
}

/** Entry in the catalogue of new bots. */
export type BotLine = BotLineOfForm | BotLineOfModes;

export interface BotBodyProps<T extends BotType = BotType> {
  bot: BotOrder<T>;
  /** The card is on screen. It follows prices only then, and only while its page is in front. */
  visible: boolean;
}

/** Work that a bot's card shows while the bot starts, changes or stops. */
export interface BotWork {
  title: string;
  text?: string;
  /** From 0 to 1. */
  progress?: number;
  /** Whether the bot goes on earning during this work: the buttons of its card then stay free. */
  runsOn?: boolean;
}

/** An action that the owner can take on a bot, as a row of the bot's "more" sheet. */
export interface Operation {
  /** No sheet has two rows of one type. */
  type: string;
  name: MessageKey;
  /** Text in place of the name, where the name isn't enough. */
  text?: string;
  icon: IconName;
  /** Opens another sheet in place of the list, or closes the list and acts, or says why the action isn't possible. */
  run: () => void;
}

/** A fact about a bot, in words. */
export type BotFact = readonly [title: string, value: string];

/** Content of the pictures with which users share a bot, beside its name and how long it has worked. */
export interface BotPicture {
  /** What the bot does, in one sentence for people who have never seen a bot. */
  slogan: string;
  /** Results of the bot, with one picture for each: the return in percent comes first, amounts stand by themselves. */
  results: readonly ShareProfitItem[];
  /** Facts on every picture, two at most. None tells the owner's investment. */
  facts: readonly BotFact[];
  /** Coins whose icons the pictures show, if not those of the bot's pair. */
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

/** Components and actions for existing bots of one type, loaded only when they are needed. */
export interface BotView<T extends BotType> {
  /** Body of the bot's card, between the head and the buttons. */
  CardBody: ComponentType<BotBodyProps<T>>;
  /** Replaces `CardBody` for copies of a bot, on the page of the copied bot: users look longer at a card there. */
  CopyBody?: ComponentType<BotBodyProps<T>>;
  /**
   * Content of the bot's page, below the title. Made by `lazyScreenWith`, so that it loads when it is first opened.
   * Absent for bots whose card tells all.
   */
  Detail?: FunctionComponent<BotDetailProps<T>>;
  /** Overlay on the bot's card while the bot starts, changes or stops; nothing while it runs or has ended. */
  workOf: (bot: BotOrder<T>, $st: Translate) => BotWork | undefined;
  /** Panel under the text of `workOf`: tells what the work depends on, and what the owner can do about it. */
  WorkPanel?: ComponentType<BotBodyProps<T>>;
  /** Asks the owner how the bot should stop, and stops it. */
  stop: (bot: BotOrder<T>, desk: Desk) => void;
  /** Further actions that the owner can take now. Without any, the bot has no "more" button. */
  more?: (bot: BotOrder<T>, desk: Desk) => readonly Operation[];
  /** Check whether a bot that the exchange has stopped may run again; nothing for a bot that can't. */
  recovery?: (bot: BotOrder<T>) => Recovery | undefined;
  /**
   * Settings of the bot, for users who think of starting one like it. Bots of a type without `facts` can't be shared as
   * a link.
   */
  facts?: (bot: BotOrder<T>, $st: Translate) => readonly BotFact[];
  /** Settings that don't fit into the rows of `facts`, shown below them. */
  Plan?: ComponentType<{ bot: BotOrder<T> }>;
  /**
   * Content of the pictures for sharing a bot. It gets the bot at the latest prices, with its profit, and may use
   * hooks.
   */
  usePicture: (bot: BotOrder<T>, profit: ProfitFigures, $st: Translate) => BotPicture;
}

export interface ExistingBots<T extends BotType> {
  /** The text with the type's name. */
  name: MessageKey;
  /** Name of a single bot, where the type alone doesn't tell what it does. */
  nameOf?: (bot: BotOrder<T>) => MessageKey | undefined;
  /** Title in place of the pair, for bots without one. `icon` then stands in place of the coin's picture. */
  title?: (bot: BotOrder<T>) => string;
  icon?: IconName;
  /** The bot type key of the form in which a bot like this is made, where its type alone doesn't tell. */
  formKey?: (bot: BotOrder<T>) => string;
  /**
   * The owner may be asked for a rating when a bot has ended with a profit above `above` percent. `source` is reported.
   */
  praise?: { above: number; source: string };
  /** Areas of the texts that this type needs beside those of all bots. */
  texts?: readonly TextArea[];
  load: () => Promise<{ default: BotView<T> }>;
}

/**
 * All that the app knows of a kind of bot. These entries are part of the start script, so everything heavy is left to
 * `load`.
 */
export interface BotKind<T extends BotType = never> {
  /** Existing bots, by order type. */
  orders: { [K in T]: ExistingBots<K> };
  /** New bots, by bot type key: an order type, or one with a sub-type behind it. */
  forms: Readonly<Record<string, BotForm>>;
  /** Entries in the catalogue of new bots, by name. */
  lines: Readonly<Record<string, BotLine>>;
}
