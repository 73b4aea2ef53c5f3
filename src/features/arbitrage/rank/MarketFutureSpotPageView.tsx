/*
 * Shows the `FundingRates` list without a search and asks for confirmation before it leads from a
 * contract to the bot form. The parent decides through `isActive` whether rates are loaded.
 */
import { useCallback } from 'react';
import { filter } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import type { ChosenFunding } from '../routes';
import { FundingRates } from './FundingRates';

/** Ranking of contracts by their funding rate. A press on a contract opens the form for an arbitrage bot. */
export default function MarketFutureSpotPageView({ isActive }: { isActive: boolean }) {
  const $st = useStr();
  const ask = useCallback(
    ({ base, quote = 'USDT', leverage }: ChosenFunding) => {
      // Only the answer '1' passes the filter; after another one, the selected pair and the screen
      // stay as they are.
      commonAlertShowObserve({
        title: $st('rank_arbitrage_jump_title'),
        content: $st('rank_arbitrage_jump_desc', { coin: base }),
        cancelTitle: $st('button_not_now'),
        confirmTitle: $st('dw_attention_next'),
      })
        .pipe(filter((answer) => answer === '1'))
        .subscribe(() => {
          // The pair is selected before the form opens, and the form gets the same pair and the
          // leverage as params.
          changeExchangeSymbolInfo({ base, quote });
          navigate('futureSpotArbitrage', { pair: { base, quote }, leverage });
        });
    },
    [$st],
  );
  return <FundingRates isActive={isActive} onChoose={ask} />;
}
