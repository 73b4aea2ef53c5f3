/*
 * Hands two texts and two handlers to `ButtonRow`, where position decides the look: the first is
 * drawn as cancel, the second as primary.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { ButtonRow } from './ButtonRow';

interface Props {
  onCancel?: () => void;
  onOK?: () => void;
  /**
   * `??` falls back to the translated text only when none is given.
   */
  cancelText?: string;
  enterText?: string;
  style?: StyleProp<ViewStyle>;
}

/** The two buttons that close a sheet with a choice. */
export function CancelEnterCell({ onCancel, onOK, cancelText, enterText, style }: Props) {
  const $st = useStr();
  return (
    <ButtonRow
      style={style}
      buttons={[
        { text: cancelText ?? $st('trade_cancel'), onPress: onCancel },
        { text: enterText ?? $st('trade_enter'), onPress: onOK },
      ]}
    />
  );
}
