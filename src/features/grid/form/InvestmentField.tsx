/*
 * Prepares the investment field for two ways of paying: with one coin, or with both coins of the
 * pair. `useAllCoins` decides between them for the label, the slider, the facts and the shortfall.
 * The figures come ready-made from `params`; here they are only chosen, rounded and named, and
 * `AmountField` handles the entry.
 */
import type { ReactNode } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { shortfallOf } from '@/features/bots';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { AmountField } from './AmountField';

interface Props {
  params: GridUserParams;
  error?: string;
  renderSuffixView?: () => ReactNode;
  onChange: (amount: AmountInput) => void;
}

/**
 * For what is needed, not for what is available. A need of 10.001 shown with two decimals has to
 * read 10.01, as 10.00 would not be enough.
 */
const UP = { rounding: SafeDecimal.ROUND_CEIL } as const;

/** Facts below the field: the available balance, and what the grid needs. */
function factsOf(params: GridUserParams): { title: MessageKey; value: string }[] {
  const { symbol, useAllCoins, earnCoinDisplay, minInvest, totalAvailable, required } = params;
  const { baseDisplay, quote } = symbol;
  // Named in the same coin as the field itself, so that the user can compare it with the entry.
  const least = {
    title: 'grid_form_least',
    value: amountText(minInvest, useAllCoins ? baseDisplay : earnCoinDisplay, UP),
  } as const;
  if (!useAllCoins)
    return [{ title: 'grid_form_available', value: amountText(totalAvailable, earnCoinDisplay) }, least];
  // `required` may be missing; both of its parts are then passed on as `undefined`.
  const both = (base: string | undefined, other: string | undefined, options?: typeof UP) =>
    `${amountText(base, baseDisplay, options)} + ${amountText(other, quote, options)}`;
  // The minimum applies to the volume of one grid here and doesn't tell what the whole costs, so
  // the total need in both coins is listed too.
  return [
    least,
    { title: 'grid_form_needed', value: both(required?.needBase, required?.needQuote, UP) },
    { title: 'grid_form_available', value: both(params.baseAvailable, params.quoteAvailable) },
  ];
}

/** Amount that the balance lacks. Where both coins pay for the grid, the quote coin is the one to get. */
function shortfall({ symbol, invest, useAllCoins, earnCoinDisplay, ...params }: GridUserParams) {
  const { required, quoteAvailable, totalAvailable, minInvest } = params;
  // With both coins the entry is a volume per grid and can't be compared with a balance, so the
  // computed need takes its place. With one coin the entry itself counts, along with the minimum.
  return useAllCoins
    ? shortfallOf(symbol.quote, quoteAvailable, required?.needQuote)
    : shortfallOf(earnCoinDisplay, totalAvailable, invest, minInvest);
}

/** Field for the investment, with the available balance and what the grid needs. */
export function InvestmentField({ params, error, renderSuffixView, onChange }: Props) {
  const $st = useStr();
  const { symbol, invest, investPercent, useAllCoins, earnCoinDisplay, earnPrecision } = params;
  // Has to match the coin that `factsOf` uses for the minimum.
  const coin = useAllCoins ? symbol.baseDisplay : earnCoinDisplay;
  return (
    <AmountField
      label={`${$st(useAllCoins ? 'trade_grid_per_volume' : 'trading_total_investment')} (${coin})`}
      value={invest}
      precision={earnPrecision}
      error={error}
      hasSlider={!useAllCoins}
      share={investPercent}
      facts={factsOf(params).map(({ title, value }) => ({ title: $st(title), value }))}
      shortfall={shortfall(params)}
      renderSuffixView={renderSuffixView}
      onChange={onChange}
    />
  );
}
