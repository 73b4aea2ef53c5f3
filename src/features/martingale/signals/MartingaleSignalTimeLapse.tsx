/*
 * Lets the user type a delay in seconds and hands it back as a 'time_lapse' signal. The delay
 * stays text from the field to the saved parameter, and a decimal is made of it only to compare it
 * with the range. The same check marks the field while the user types and stops the saving of a
 * wrong delay.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { MartingaleSignal } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { fromTo } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { martingaleIds } from '../testIds';
import { SignalPage } from './SignalPage';
import { delayName } from './signalName';

/**
 * Both ends are allowed, and the upper one is a day. The field's limit of 5 characters still lets
 * 99999 through, so the comparison with `max` is needed as well.
 */
const RANGE = { min: 1, max: 86_400 };

/**
 * Text that the field begins with: a 'time_lapse' signal with { time: 60 } gives "60". Any other
 * signal leaves the field empty.
 */
const secondsOf = (signal: MartingaleSignal | undefined): string =>
  signal?.type === 'time_lapse' && typeof signal.param === 'object' ? String(signal.param.time ?? '') : '';

/** Lets each round wait for some seconds. */
export default function MartingaleSignalTimeLapse() {
  const $st = useStr();
  const goBack = useGoBack();
  const { configure, signal } = useRouteParams<'MartingaleSignalTimeLapse'>();
  const [time, setTime] = useState(secondsOf(signal));
  const title = $st('martingale_signal_time_lapse');
  const seconds = new SafeDecimal(time);
  const isWrong = seconds.lt(RANGE.min) || seconds.gt(RANGE.max);
  const confirm = () => {
    // An empty field isn't marked as wrong while the user types, so it is caught here and gets a
    // message of its own. In both cases the page stays open.
    if (!time || isWrong) {
      toast(time ? $st('seconds_range_error', RANGE) : $st('input_seconds_please'));
      return;
    }
    configure?.({ type: 'time_lapse', param: { time }, name: delayName(time, $st) });
    goBack();
  };
  return (
    <SignalPage title={title} desc={$st('martingale_signal_time_lapse_desc')} onConfirm={confirm}>
      <TradeField
        testID={martingaleIds.seconds}
        label={`${$st('input_label_seconds')} (${fromTo(RANGE.min, RANGE.max)})`}
        value={time}
        precision={0}
        textInputProps={{ maxLength: 5 }}
        error={time && isWrong ? $st('seconds_range_error', RANGE) : undefined}
        onTextChanged={setTime}
      />
    </SignalPage>
  );
}
