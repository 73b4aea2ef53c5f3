/*
 * Edits an upper and a lower price as text and hands them back on saving. Both live in local
 * state, so the caller's values stay untouched until then. The error is worked out at each drawing
 * and serves both the field and the save.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { isSet } from '@/lib/bot-trading/isSet';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { martingaleIds } from '../testIds';
import { PickerPage } from './PickerPage';

/** Sets the prices between which a bot buys. */
export default function MartingalePriceRangePicker() {
  const $st = useStr();
  // A price that isn't given becomes an empty string, which counts as no limit entered.
  const { symbol, upStopPrice = '', downStopPrice = '', onEnter } = useRouteParams<'MartingalePriceRangePicker'>();
  const [upper, setUpper] = useState(upStopPrice);
  const [lower, setLower] = useState(downStopPrice);
  // Compared only when both prices are filled in. Equal prices are refused too: 100 and 100 is an
  // error, 100 and 101 passes.
  const isWrong = isSet(upper) && lower !== '' && new SafeDecimal(upper).lte(lower);
  const error = isWrong ? $st('martingale_error_stop_price_upper_need_more_than_lower_short') : undefined;
  const unit = `(${symbol?.quote}, ${$st('trade_input_optional')})`;
  const save = () => {
    if (error) toast(error);
    else onEnter?.(lower, upper);
    // Tells PickerPage whether to go back; with an error the page stays open.
    return !error;
  };
  return (
    <PickerPage title={$st('martingale_price_range')} onSave={save}>
      <TradeField
        testID={martingaleIds.upper}
        label={`${$st('martingale_stop_upper_price')} ${unit}`}
        value={upper}
        precision={symbol?.precision}
        onTextChanged={setUpper}
      />
      <TradeField
        testID={martingaleIds.lower}
        label={`${$st('martingale_stop_lower_price')} ${unit}`}
        value={lower}
        precision={symbol?.precision}
        error={error}
        hint={$st('martingale_price_range_tip')}
        onTextChanged={setLower}
      />
    </PickerPage>
  );
}
