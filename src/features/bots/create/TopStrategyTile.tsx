/*
 * Draws a tile for one entry of the catalogue of bots, with the icon and texts of its `line`. A
 * press runs the function from `useOpenLine`, and a badge in the corner marks a pair that is
 * traded without fees.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useZeroFeeSymbols } from '@/core/market/zeroFees';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { BotLine } from '../BotKind';
import { createBotIds } from './testIds';
import { useOpenLine } from './useOpenLine';

/**
 * The badge lies at the tile's top left corner, where `overflow: 'hidden'` cuts it to the tile's
 * rounded shape. Only light themes get a shadow; otherwise the style is empty.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tile: {
      flex: 1,
      minWidth: 0,
      gap: 10,
      padding: 16,
      borderRadius: 14,
      overflow: 'hidden',
      backgroundColor: theme.card,
    },
    shadow: theme.isLight ? { boxShadow: '0 2px 12px #0000000F' } : {},
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    badge: {
      position: 'absolute',
      top: 0,
      left: 0,
      paddingVertical: 2,
      paddingHorizontal: 6,
      borderBottomRightRadius: 8,
      backgroundColor: theme.primary,
    },
    badgeText: { fontSize: 9, fontWeight: '700', color: '#FFFFFF' },
  });

interface Props {
  /**
   * Used only for the test id: `grid` gives `create-bot-line-top-grid`. The visible title comes
   * from `line`.
   */
  name: string;
  /**
   * Its `title` and `text` are keys for `$st`, not finished texts.
   */
  line: BotLine;
  /**
   * Has to be written in the same form as the entries of `useZeroFeeSymbols`, because it is looked
   * up there as it stands.
   */
  freePair?: string;
}

/** One of the most wanted bots. */
export function TopStrategyTile({ name, line, freePair }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The hook has to run on every render, so a missing pair gets a fallback for the lookup instead
  // of skipping the call.
  const isFree = useZeroFeeSymbols().has(freePair ?? '');
  return (
    <TouchableOpacity
      testID={createBotIds.line(`top-${name}`)}
      style={[styles.tile, styles.shadow]}
      onPress={useOpenLine(line)}
    >
      <Icon name={line.icon} size={28} color={theme.primary} />
      <View>
        <Text style={styles.title}>{$st(line.title)}</Text>
        <Text style={styles.text}>{$st(line.text)}</Text>
      </View>
      {isFree && (
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{$st('catalogue_no_fee')}</Text>
        </View>
      )}
    </TouchableOpacity>
  );
}
