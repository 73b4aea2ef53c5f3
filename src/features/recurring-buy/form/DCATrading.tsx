/*
 * Chooses between the form and two pages that ask for another pair. A quote that recurringQuote
 * accepts opens the form. Otherwise the user is offered the USD pair of the same coin, or, if
 * useSymbol finds none, a symbol picker that is given RECURRING_QUOTES.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type BotCreateFormProps, BotUnAvailablePage } from '@/features/bots';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { RECURRING_QUOTES, recurringQuote } from '../quotes';
import { EnhancedAipCreateForm } from './EnhancedAipCreateForm';

/** Form for a recurring buy. If the pair isn't paid in dollars, the user is asked to change it. */
export default function DCATrading(props: BotCreateFormProps) {
  const $st = useStr();
  const { base, baseDisplay, isSpot, ...symbol } = props.symbol;
  // Looked up even when the form will show: a hook has to run on each render, so it can't move
  // below the early returns.
  const inDollars = useSymbol(base, 'USD');
  const quote = recurringQuote(symbol.quote);
  if (quote) return <EnhancedAipCreateForm {...props} quote={quote} />;
  if (!inDollars) {
    return (
      <BotUnAvailablePage
        desc={$st('dca_switch_symbol_tip_2', { quote: 'USD' })}
        enterText={$st('drawer_leverage_select_symbol')}
        onEnterPress={() => navigate(MainRouterName.symbolPicker, { isSpot, requiredQuotes: RECURRING_QUOTES })}
      />
    );
  }
  return (
    <BotUnAvailablePage
      desc={$st('dca_switch_symbol_tip_1', { base: baseDisplay, quote: 'USD' })}
      enterText={$st('dca_switch_symbol_button', { base: inDollars.baseDisplay, quote: 'USD' })}
      onEnterPress={() => changeExchangeSymbolInfo(inDollars)}
    />
  );
}
