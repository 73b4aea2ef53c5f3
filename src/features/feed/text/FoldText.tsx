import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { CoinText } from './CoinText';

const createStyles = (theme: Theme) => StyleSheet.create({ more: { color: theme.primary } });

/** No half of a letter that takes two places. */
const cut = (text: string, longest: number): string => text.slice(0, longest).replace(/[\uD800-\uDBFF]$/, '');

interface Props {
  text: string;
  /** Longer ones are folded. */
  longest?: number;
  testID?: string;
}

/** A text that people can unfold. */
export function FoldText({ text, longest = 160, testID }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isOpen, setOpen] = useState(false);
  const isLong = text.length > longest;
  return (
    <CoinText testID={testID} text={isLong && !isOpen ? `${cut(text, longest)} … ` : text}>
      {isLong && (
        <Text accessibilityRole="button" style={styles.more} onPress={() => setOpen(!isOpen)}>
          {isOpen ? `  ${$st('put_away')}` : $st('feed_content_view_all')}
        </Text>
      )}
    </CoinText>
  );
}
