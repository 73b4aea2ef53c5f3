import { type BehaviorSubject, firstValueFrom } from 'rxjs';
import { keyFrom } from '@/core/i18n/translate';
import { confirmBot } from '@/features/bots';
import type { GridProRequestParams } from '@/lib/bot-trading/grid/createRequest';
import { GridClassicProcessor, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { GridTradingUtils } from '@/lib/bot-trading/grid/GridTradingUtils';
import { answerOrText } from '@/lib/bot-trading/thrownText';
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

/** Codes of refusals because of the market's state. The user may have the order sent all the same. */
export const STATE_REFUSALS: readonly number[] = [-49, -50004];

export interface GridCreation {
  params: GridUserParams;
  /** Parameters of the form at the current price, which moves on while the user reads the confirmation. */
  market: BehaviorSubject<GridUserParams>;
  tradeAPI: TradeAPI;
  $st: TextLookup;
  sheet: AppSheet;
  /** Creates the bot, and tells the user how it went, except for `STATE_REFUSALS`. */
  create: (request: GridProRequestParams, ignoresState: boolean) => Promise<unknown>;
  /**
   * Called when the user has set a limit to the opening trade that the form doesn't have. A form without a field for it
   * leaves this out: each large investment is asked about anew.
   */
  onSlippageChosen?: (openPriceLimit: string) => void;
}

/** Investments above which an opening trade can move the price, by coin. */
const LARGE_INVESTMENTS: Readonly<Record<string, number>> = { USDT: 50_000, BTC: 1, ETH: 10 };
const USUAL_LIMIT = '0.05';

/**
 * Asks how far the opening trade may move the price, if the investment is large. Answers nothing when the user has left
 * the question.
 */
async function checkChangeSlippageControl({ params, $st, sheet }: GridCreation): Promise<string | undefined> {
  const { earnCoin, invest, openPriceLimit = '', useAllCoins } = params;
  // A grid that is paid for with both coins has no opening trade.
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

/** The request for the new grid, or the text of an error. */
const checkedRequest = (params: GridUserParams, $st: TextLookup) =>
  answerOrText(() => GridClassicProcessor.getCreateOrderRequest(params, $st));

/** The request for the new grid; nothing once the user has read what is wrong. */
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

/** Asks the exchange whether it would take this very grid. If not, this fails once the user knows why. */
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

/**
 * Sends the request once. After a refusal because of the market's state, it is sent once more if the user wants that.
 */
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

/** Leads from a filled-in form to a running grid. Answers whether there is one; if not, the user has been told why. */
async function createOrderAction(creation: GridCreation): Promise<boolean> {
  const { $st, market, onSlippageChosen } = creation;
  if (!requestOf(creation.params, $st)) return false;
  const openPriceLimit = await checkChangeSlippageControl(creation);
  if (openPriceLimit === undefined) return false;
  if (openPriceLimit !== (creation.params.openPriceLimit ?? '')) onSlippageChosen?.(openPriceLimit);

  const params = { ...creation.params, openPriceLimit };
  const first = requestOf(params, $st);
  if (!first) return false;
  // The question follows the current price: the limit of the opening trade and the amounts of both coins depend on it.
  return confirmBot(({ currentPrice, required }) => {
    const current = currentPrice ? { ...params, currentPrice, required } : params;
    const [request = first, mistake] = checkedRequest(current, $st);
    const question = gridQuestion(request, current, $st);
    const warnings = [mistake, ...(question.warnings ?? [])];
    return { ...question, warnings, isReady: !mistake, create: () => send(request, creation) };
  }, market);
}

export const GridCommonActions = { createOrderAction, checkChangeSlippageControl };
