import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';

/** A small loading sign, with a name for screen readers. */
export function Spinner(props: ActivityIndicatorProps) {
  const $st = useStr();
  return <ActivityIndicator accessibilityLabel={$st('loading')} {...props} />;
}
