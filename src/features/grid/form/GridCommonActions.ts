import { type BehaviorSubject, firstValueFrom } from 'rxjs';
import { keyFrom } from '@/core/i18n/translate';
import { confirmBot } from '@/features/bots';
import type { GridProRequestParams } from '@/lib/bot-trading/grid/createRequest';
import { GridClassicProcessor, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { GridTradingUtils } from '@/lib/bot-trading/grid/GridTradingUtils';
import { ErrorGenerate } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { ParseErrorUtils } from '@/lib/trade/serverErrors/ParseErrorUtils';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import type { AppSheet } from '@/ui/sheets/StackBottomSheet';
import { gridQuestion } from './gridQuestion';

/** Refusals because of the market's state. The user may insist. */
export const STATE_REFUSALS: readonly number[] = [-49, -50004];

export interface GridCreation {
  params: GridUserParams;
  /** The form as the price moves on: people take their time over the confirmation. */
  market: BehaviorSubject<GridUserParams>;
  tradeAPI: TradeAPI;
  $st: TextLookup;
  sheet: AppSheet;
  /** Tells the user how it went, except for `STATE_REFUSALS`. */
  create: (request: GridProRequestParams, ignoresState: boolean) => Promise<unknown>;
  /** The user has set a limit to the opening trade that the form doesn't have. */
  onSlippageChosen: (openPriceLimit: string) => void;
}

/** From where on an opening trade can move the price, by coin. */
const LARGE_INVESTMENTS: Readonly<Record<string, number>> = { USDT: 50_000, BTC: 1, ETH: 10 };
const USUAL_LIMIT = '0.05';

/** How far the opening trade may move the price. Nothing when the user has left the question. */
async function checkChangeSlippageControl({ params, $st, sheet }: GridCreation): Promise<string | undefined> {
  const { earnCoin, invest, openPriceLimit = '', useAllCoins } = params;
  // A grid that takes the coins as they are has no opening trade.
  const large = useAllCoins ? undefined : LARGE_INVESTMENTS[earnCoin];
  if (openPriceLimit || large === undefined || !new SafeDecimal(invest).gt(large)) return openPriceLimit;
  const value = '5%';
  const choice = await firstValueFrom(
    SelectorSheet({
      appSheet: sheet,
      title: $st('trading_bot_advanced_slippage_title'),
      content: $st('grid_create_order_big_invest_change_slippage_tip', { value }),
      items: [
        { key: USUAL_LIMIT, name: $st('yes_please_set_as', { value }) },
        { key: 'no', name: $st('no_keep_no_control') },
      ],
      defaultKey: USUAL_LIMIT,
    }),
  );
  return choice === 'no' ? '' : choice;
}

/** The request, or the text of what is wrong. */
function checkedRequest(params: GridUserParams, $st: TextLookup): [GridProRequestParams?, string?] {
  try {
    return [GridClassicProcessor.getCreateOrderRequest(params, $st)];
  } catch (text) {
    return [undefined, String(text)];
  }
}

/** The request, or nothing once the user knows what is wrong. */
function requestOf(params: GridUserParams, $st: TextLookup): GridProRequestParams | undefined {
  const [missing] = params.emptyErrors;
  if (missing) {
    toast($st('trade_input_param_please', { param: $st(missing) }));
    return undefined;
  }
  const [request, mistake] = checkedRequest(params, $st);
  if (mistake) toast(mistake);
  return request;
}

const REFUSED = 'refused by the exchange';

/** Fails, once the user knows why, when the exchange wouldn't take this very grid. */
async function checkAccepted(request: GridProRequestParams, { params, tradeAPI, $st }: GridCreation): Promise<void> {
  const question = GridTradingUtils.checkCreateOrderByRemote(
    request,
    params.symbol,
    ExchangeID.VURUDUZ2,
    tradeAPI,
    params.fee,
  );
  const { result, reason } = await firstValueFrom(question).catch((failure) => {
    toast(ParseErrorUtils.formatterToString(failure));
    throw failure;
  });
  if (result) return;
  toast($st(reason ? keyFrom(reason) : 'trade_error_unknown'));
  throw ErrorGenerate.generateError(-1, REFUSED);
}

async function insists({ params: { symbol }, $st }: GridCreation): Promise<boolean> {
  const answer = await firstValueFrom(
    commonAlertShowObserve({
      title: $st('bot_error_49_title'),
      content: $st('bot_error_49', { symbol: `${symbol.baseDisplay}/${symbol.quote}` }),
      confirmTitle: $st('create'),
    }),
  );
  return answer === '1';
}

/** Sends the request once; after a refusal because of the market's state once more, if the user wants that. */
async function send(request: GridProRequestParams, creation: GridCreation): Promise<unknown> {
  await checkAccepted(request, creation);
  try {
    return await creation.create(request, false);
  } catch (failure) {
    const code = Number(ErrorGenerate.formatterError(failure).code);
    if (!STATE_REFUSALS.includes(code) || !(await insists(creation))) throw failure;
    return creation.create(request, true);
  }
}

/**
 * The way from a filled-in form to a running grid. It answers whether there is one; whatever stands against it, the user
 * has been told.
 */
async function createOrderAction(creation: GridCreation): Promise<boolean> {
  const { $st, market, onSlippageChosen } = creation;
  if (!requestOf(creation.params, $st)) return false;
  const openPriceLimit = await checkChangeSlippageControl(creation);
  if (openPriceLimit === undefined) return false;
  if (openPriceLimit !== (creation.params.openPriceLimit ?? '')) onSlippageChosen(openPriceLimit);

  const params = { ...creation.params, openPriceLimit };
  const first = requestOf(params, $st);
  if (!first) return false;
  // The same grid, at the price of now: the limits of the opening trade and the sums of both coins follow from it.
  return confirmBot(({ currentPrice, required }) => {
    const current = currentPrice ? { ...params, currentPrice, required } : params;
    const [request = first, mistake] = checkedRequest(current, $st);
    const question = gridQuestion(request, current, $st);
    const warnings = [mistake, ...(question.warnings ?? [])];
    return { ...question, warnings, isReady: !mistake, create: () => send(request, creation) };
  }, market);
}

export const GridCommonActions = { createOrderAction, checkChangeSlippageControl };
