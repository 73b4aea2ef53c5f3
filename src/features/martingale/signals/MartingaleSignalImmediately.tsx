/*
 * Explains a start without a delay, and on saving hands back a signal of type 'immediately' with
 * no parameters. The translated title serves as its name too. The choice is handed over before the
 * page closes.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { SignalPage } from './SignalPage';

/** Lets each round begin at once. */
export default function MartingaleSignalImmediately() {
  const $st = useStr();
  const goBack = useGoBack();
  const { configure } = useRouteParams<'MartingaleSignalImmediately'>();
  const name = $st('martingale_signal_immediately');
  const confirm = () => {
    configure?.({ type: 'immediately', param: {}, name });
    goBack();
  };
  return <SignalPage title={name} desc={$st('martingale_signal_immediately_desc')} onConfirm={confirm} />;
}
