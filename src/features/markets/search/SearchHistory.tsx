/*
 * Shows the names passed in as a wrapping row of chips, under a title with a button to clear them.
 * It holds no state: a tap on a chip reports its name, and clearing is reported only after the
 * user has confirmed it in an alert. The heading and the button are drawn for an empty list too,
 * so the parent decides whether to show the section at all.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { Text } from '@/ui/text/Text';
import { searchIds } from '../testIds';

/**
 * A chip's radius of 17 is half its height of 34, which makes its ends round. The limit on its
 * width together with flexShrink on the name cuts a long name short instead of letting it run off
 * the screen.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 44, marginTop: 12, paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
    title: { flex: 1, fontSize: 16, fontWeight: '700', color: theme.accent },
    clear: { width: 52, height: 44, alignItems: 'center', justifyContent: 'center' },
    chips: { paddingHorizontal: 16, flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    chip: {
      height: 34,
      maxWidth: '100%',
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      borderWidth: 1,
      borderRadius: 17,
      borderColor: theme.secondarySub,
    },
    name: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: theme.accent },
  });

/**
 * The hitSlop of 5 on each side fills the gap of 10 between chips exactly, so touch areas meet
 * without overlapping, and a chip of 34 can be hit over a height of 44.
 */
function HistoryItem({ itemName, onPress }: { itemName: string; onPress: () => void }) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity testID={searchIds.recent(itemName)} hitSlop={5} style={styles.chip} onPress={onPress}>
      <IconCoinMarket target={itemName} size={16} />
      <Text numberOfLines={1} style={styles.name}>
        {itemName}
      </Text>
    </TouchableOpacity>
  );
}

interface Props {
  title: string;
  /**
   * Shown in the order given. Names serve as keys, so they must not repeat.
   */
  names: readonly string[];
  onPress: (name: string) => void;
  /**
   * Runs after the user's consent, so it can delete at once without asking again.
   */
  onClear: () => void;
}

/** The coins that were searched last, to search again with one tap. */
export function SearchHistory({ title, names, onPress, onClear }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const askToClear = () => {
    // The keyboard goes first, so that it isn't left open along with the alert.
    Keyboard.dismiss();
    commonAlertShow({ title: $st('market_history_delete'), confirmActon: onClear });
  };
  return (
    <>
      <View style={styles.header}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <TouchableOpacity
          testID={searchIds.clearHistory}
          accessibilityLabel={$st('market_history_delete')}
          style={styles.clear}
          onPress={askToClear}
        >
          <Icon name="trash" size={20} color={theme.accentSub} />
        </TouchableOpacity>
      </View>
      <View style={styles.chips}>
        {names.map((name) => (
          <HistoryItem key={name} itemName={name} onPress={() => onPress(name)} />
        ))}
      </View>
    </>
  );
}
