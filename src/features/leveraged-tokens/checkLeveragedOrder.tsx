/*
 * Decides whether an order of a leveraged token may go on, asking the user where needed.
 * `checkLeveragedOrder` goes through three gates in order: a replacement for a token no longer on
 * sale, the quiz, and the warning about a low price. The first two end the order whatever the user
 * answers; only the last can let it through. Each dialog is awaited as a promise of its first
 * answer.
 */
import { firstValueFrom } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { coinOfToken, needsQuiz, tokenInPlaceOf } from '@/core/market/leveragedTokens';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { queryTickerWithSymbolList } from '@/lib/trade/api/marketCalls';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ask } from '@/ui/alerts/showAlert';
import { commonAlertShow, commonAlertShowObserve, destroy } from '@/ui/sheets/commonAlertShow';
import { LeverageCoinExamAlertContainer } from './parts/QuizIntro';

export interface TokenOrder {
  pair: PairName;
  isBuy: boolean;
  /** Trigger price of a stop limit order: the price at which the order reaches the market. */
  trigger?: string;
}

export interface LeveragedBuy extends TokenOrder {
  /** Whether the user has passed the quiz; nothing while that isn't known. */
  passedQuiz: boolean | undefined;
  $st: Translate;
}

/** Price in US dollars below which a token may soon be merged. */
const MERGE_RISK_PRICE = 0.06;
const RISK_SILENCED_KEY = 'leverage_risk_not_remind';

/** Offers a 2x token in place of a 3x token that can't be bought any more. */
async function offerOther(other: PairName, { pair, $st }: LeveragedBuy): Promise<void> {
  // With BTC as the coin, a base that ends in P is shown as BTC2L, and one with another ending as
  // BTC2S.
  const name = `${coinOfToken(other.base)}2${other.base.endsWith('P') ? 'L' : 'S'}`;
  const token = `${coinOfToken(pair.base)}3${pair.base.endsWith('P') ? 'L' : 'S'}`;
  const answer = await firstValueFrom(
    commonAlertShowObserve({
      title: $st('leverage_stuck_manual_title', { token }),
      content: $st('leverage_stuck_manual_content', { token, base: name }),
      cancelTitle: $st('button_not_now'),
      confirmTitle: $st('leverage_stuck_trade_continue', { base: name }),
    }),
  );
  // Confirming only switches the selected pair. The caller still gets false, so the order isn't
  // carried over to the other token.
  if (answer === '1') changeExchangeSymbolInfo(other);
}

const wantsQuiz = (): Promise<boolean> =>
  firstValueFrom(
    ask<boolean>((emit) => {
      // Both buttons close the sheet before they answer. `firstValueFrom` settles on the first
      // value, so a later one changes nothing.
      const end = (begins: boolean) => () => {
        destroy();
        emit(begins);
      };
      commonAlertShow({
        defaultSnapPoints: [362],
        cancelAction: () => emit(false),
        contentView: <LeverageCoinExamAlertContainer onCancel={end(false)} onEnter={end(true)} />,
      });
    }),
  );

async function takesMergeRisk({ pair, trigger, $st }: LeveragedBuy): Promise<boolean> {
  const price = async () => {
    const [ticker] = await firstValueFrom(queryTickerWithSymbolList([{ ...pair, market: ExchangeID.VURUDUZ2 }]));
    return ticker?.fiat;
  };
  // The price is requested only if there is no trigger, since a stop limit order is judged by the
  // price at which it will reach the market.
  const known = SafeDecimal.known(trigger ?? (await price()));
  // Without a known price above zero there is no warning. The limit itself passes too: 0.06 goes
  // on, 0.059 is asked about.
  if (!known?.gt(0) || known.gte(MERGE_RISK_PRICE)) return true;
  // Any stored value but `0` silences the warning; the time saved below isn't compared with
  // anything here.
  if ((await firstValueFrom(LocalStorageManager.get(RISK_SILENCED_KEY, '0'))) !== '0') return true;
  const answer = await firstValueFrom(
    commonAlertShowObserve({
      title: $st('leverage_merge_risk_title'),
      content: $st(trigger ? 'leverage_merge_risk_stop_limit_content' : 'leverage_merge_risk_content'),
      checkBoxText: $st('leverage_merge_risk_not_remind'),
      // Saved as soon as the box is ticked, so the choice holds even if the user then declines the
      // order. Unticking restores `0`.
      onCheckStateChanged: (ticked) => void LocalStorageManager.set(RISK_SILENCED_KEY, ticked ? `${Date.now()}` : '0'),
      cancelTitle: $st('button_not_now'),
      confirmTitle: $st('leverage_merge_risk_continue_create_order'),
    }),
  );
  return answer === '1';
}

/** Whether an order of a leveraged token may go on. If not, the user has been told why. */
export async function checkLeveragedOrder(order: LeveragedBuy): Promise<boolean> {
  const { pair, isBuy, passedQuiz } = order;
  const markets = ExchangeSymbolCache.spot.getCachedSymbolData()?.symbolMap;
  // While no markets are cached, the test answers false for every candidate.
  const other = tokenInPlaceOf(pair.base, ({ base, quote }) => markets?.has(`${base}_${quote}`) === true);
  if (isBuy && other) {
    await offerOther(other, order);
    return false;
  }
  // Compared with false on purpose: while the quiz result is undefined, the order isn't held up
  // here.
  if (passedQuiz === false && needsQuiz(pair.base)) {
    // False in both cases, so after the quiz the user has to place the order again.
    if (await wantsQuiz()) navigate('leverageCoinExam');
    return false;
  }
  return takesMergeRisk(order);
}
