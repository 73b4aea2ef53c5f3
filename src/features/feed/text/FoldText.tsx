/*
 * Shows a user's text in a short form, with a button at its end that switches between the short
 * and the whole text. Gaps are taken out before folding, so runs of empty lines don't use up the
 * room for real words.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { CoinText } from './CoinText';
import { folded, withoutGaps } from './folded';

const createStyles = (theme: Theme) => StyleSheet.create({ more: { color: theme.primary } });

interface Props {
  text: string;
  /** Characters after which the text is folded. */
  longest?: number;
  testID?: string;
}

/** Text that the user can unfold. */
export function FoldText({ text, longest = 160, testID }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isOpen, setOpen] = useState(false);
  const whole = withoutGaps(text);
  const start = folded(whole, longest);
  // A text that fits comes back from folded unchanged, so with the default length 160 plain
  // letters get no button and 161 do.
  const isLong = start !== whole;
  return (
    <CoinText testID={testID} text={isLong && !isOpen ? `${start} … ` : whole}>
      {isLong && (
        <Text accessibilityRole="button" style={styles.more} onPress={() => setOpen(!isOpen)}>
          {isOpen ? `  ${$st('put_away')}` : $st('feed_content_view_all')}
        </Text>
      )}
    </CoinText>
  );
}
