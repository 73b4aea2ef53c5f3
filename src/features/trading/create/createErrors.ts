/*
 * Turns a failed order into one message for the user. The failure's code is looked up in a table
 * of handlers, each of which shows an alert, a sheet or a toast from the order's names and the
 * details sent with the refusal. A code without an entry ends in a toast, worded here for smart
 * trades over their limit and by ParseErrorUtils otherwise. Nothing is returned or thrown on
 * purpose: the caller passes the failure on itself.
 */
import { filter } from 'rxjs';
import { webPage } from '@/core/host/HostConfig';
import { ErrorGenerate } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { ParseErrorUtils } from '@/lib/trade/serverErrors/ParseErrorUtils';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { parseDisplay } from '@/lib/trade/symbolNames';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { openURL } from '@/platform/openURL';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { LinkEnterSheetModal } from './LinkEnterSheetModal';

/**
 * What a message needs to know about the order. The coin names may be empty; the notice about a
 * closed pair then shows "--" in their place.
 */
export interface FailedOrder {
  params: CreateOrderRequest;
  orderType: ExchangeOrderType;
  /** Key of the text that names the bot's type. Without it, a refusal speaks of trading. */
  botName?: MessageKey;
  baseDisplay: string;
  quote: string;
  $st: TextLookup;
}

/** Tells the user why an order was refused. `data`: details of the refusal, beside its code. */
type Refusal = (order: FailedOrder, data: Record<string, unknown>) => void;

/**
 * For notices with nothing to decide: there is a single button, so the answer is ignored.
 */
const explain = ($st: TextLookup, title: string, content: string): void => {
  commonAlertShowObserve({ title, content, confirmTitle: $st('button_ok'), singleButton: true }).subscribe();
};

/**
 * The right button leads to the page about limits; any other answer just ends the notice.
 */
const tooMany: Refusal = ({ $st }) => {
  NormalAlert({
    title: $st('trade_bot_can_not_open_more'),
    content: $st('trade_bot_can_not_open_more_reason'),
    leftText: $st('button_not_now'),
    rightText: $st('button_check'),
  })
    .pipe(filter((answer) => answer === 'right'))
    .subscribe(() => openURL(webPage($st('bot_limits_path'))));
};

/**
 * A base coin named by the refusal goes before the form's own. With base "BTC" and a form for ETH
 * and USDT the text reads "BTC/USDT"; with no names at all it reads "--/--".
 */
const pairClosed: Refusal = ({ $st, baseDisplay, quote }, { base }) => {
  const name = typeof base === 'string' && base ? parseDisplay(base, '').baseDisplay : baseDisplay;
  explain($st, $st('can_not_create_bot'), $st('bot_error_50', { symbol: `${name || '--'}/${quote || '--'}` }));
};

/**
 * Makes a handler for one kind of ban. The title's key also gives the key of the content, by
 * adding "_desc", so a new title needs a text under both keys.
 */
const notHere =
  (title: 'leverage_coin_trading_country_disable' | 'bot_trading_country_disable'): Refusal =>
  ({ $st, botName }, data) => {
    // The country comes from the refusal; if it is absent, an empty code goes to the parser.
    const country = ParseErrorUtils.parseRemoteCountryCodeToString(String(data.country ?? ''), $st);
    const bot = $st(botName ?? 'trading_word');
    LinkEnterSheetModal({
      title: $st(title, { bot }),
      content: $st(`${title}_desc`, { bot, country }),
      linkDesc: $st('view_related_announcements'),
      link: webPage($st('affiche_of_future_country_limit_link')),
    });
  };

const leverageNotHere = notHere('leverage_coin_trading_country_disable');
const botsNotHere = notHere('bot_trading_country_disable');

/** Refusals with a notice of their own, by the services' codes. */
const REFUSALS = new Map<unknown, Refusal>([
  [-45, tooMany],
  [-46, tooMany],
  [-49, pairClosed],
  [-50, pairClosed],
  [-50004, pairClosed],
  [-50005, pairClosed],
  [-98, leverageNotHere],
  [-99070, leverageNotHere],
  [40300950, leverageNotHere],
  [-99, botsNotHere],
  [-99080, botsNotHere],
  [-99090, ({ $st }) => explain($st, $st('can_not_create_bot'), $st('cannot_create_bot_desc'))],
  [40300940, ({ $st }) => explain($st, $st('cannot_create_manual_trade'), $st('cannot_create_manual_trade_desc'))],
  [40700110, ({ $st }) => toast($st('bot_error_bots_has_reached_the_maximum'))],
]);

/**
 * Fills the message and enforces nothing: the refusal itself arrives as code -50010.
 */
const MOST_SMART_TRADES = 2;

/**
 * The bot's settings are checked to be a record before a field is read, so an order without a bot
 * is simply no smart trade.
 */
const isSmartTrade = ({ bot }: CreateOrderRequest): boolean =>
  isRecord(bot) && bot.sub_order_type === MartingaleSubType.smart_trade;

/** Shows the one message that fits a refusal. */
export function processCreateOrderError(failure: unknown, order: FailedOrder): void {
  const { params, orderType, baseDisplay, quote, $st } = order;
  const { code, data } = ErrorGenerate.formatterError(failure);
  const refusal = REFUSALS.get(code);
  // Handlers read fields from the details directly, so anything that isn't a record is replaced by
  // an empty one.
  if (refusal) refusal(order, isRecord(data) ? data : {});
  else if (code === -50010 && isSmartTrade(params)) {
    toast($st('bot_error_martingale_smart_trade_limit_exceeded', { max: MOST_SMART_TRADES }));
  } else toast(ParseErrorUtils.parseCreateOrderError(orderType, failure, baseDisplay, quote, $st));
}
