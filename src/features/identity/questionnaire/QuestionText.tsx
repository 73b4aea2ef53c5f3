import type { StyleProp, TextStyle } from 'react-native';
import { keyFrom } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { Text } from '@/ui/text/Text';

const BOLD = /<b>(.*?)<\/b>/;
const KEY = /^[\w.:-]+$/;

/**
 * Text of a question. `value` is the service's own text, or the key of one of the app's texts. Parts in <b> tags are
 * bold.
 */
export function QuestionText({ number, value, style }: { number: number; value: string; style: StyleProp<TextStyle> }) {
  const $st = useStr();
  const text = KEY.test(value) ? $st(keyFrom(value)) : value;
  return (
    <Text role="heading" style={style}>
      {`${number}. `}
      {text.split(BOLD).map((part, position) =>
        position % 2 ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: the parts of one text stay in their places
          <Text key={position} style={{ fontWeight: '700' }}>
            {part}
          </Text>
        ) : (
          part
        ),
      )}
    </Text>
  );
}
