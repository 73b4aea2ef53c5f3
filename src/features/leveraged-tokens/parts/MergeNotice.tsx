/*
 * Shows a bar about the last merge of a token until the user closes it. The merges come from
 * `useTokenMerges`, and the closed notices from a stored list that outlives the page. A press on
 * the text opens the announcement with the same symbol; a press on the cross adds this notice to
 * the stored list, which hides the bar.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTokenMerges } from '@/core/market/tokenMerges';
import { navigate } from '@/core/navigation/navigate';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { MERGE_BEFORE } from '@/lib/trade/wireLeveragedTokens';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { leveragedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 37,
      paddingLeft: 16,
      flexDirection: 'row',
      alignItems: 'center',
      backgroundColor: theme.isLight ? 'rgba(255, 112, 40, 0.1)' : 'rgba(255, 112, 40, 0.15)',
    },
    main: { flex: 1, minHeight: 37, justifyContent: 'center' },
    text: { fontSize: 13, lineHeight: 18, color: theme.zorvik },
    close: { width: 44, height: 37, alignItems: 'center', justifyContent: 'center' },
  });

/** Notices that the user has closed, by token and time of the merge, the latest last. Only `MOST_KEPT` are kept. */
const closedMerges = storedChoice<readonly string[]>({
  key: LocalStorageKey.KEY_CLOSED_MERGES,
  // Storage holds one name per line, so a name must not contain a line break. Nothing stored yet
  // reads as an empty list.
  read: (stored) => stored?.split('\n') ?? [],
  write: (names) => names.join('\n'),
});
/**
 * With 50 names stored, closing one more makes 51, and `slice` drops the first, which is the
 * oldest. A dropped notice shows again if its merge is still the token's last one.
 */
const MOST_KEPT = 50;

/** Notice that a leveraged token is going to be merged, or was merged. Hidden for all other coins. */
export default function MergeNotice({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const closed = closedMerges.useChoice();
  // A token without merges gives undefined here, hence no name and no bar.
  const merge = useTokenMerges(symbol)?.at(-1);
  // The time is part of the name, so closing the notice of one merge does not hide that of a later
  // merge of the same token.
  const name = merge && `${symbol.symbol} ${merge.merge_time}`;
  // Without a value in `closed` the bar stays hidden, so that a notice closed earlier does not
  // flash up.
  if (!name || !closed || closed.includes(name)) return null;
  const key = merge.type === MERGE_BEFORE ? 'leverage_merge_soon' : 'leverage_merge_done';
  return (
    <View style={styles.bar}>
      <TouchableOpacity
        testID={leveragedIds.merge}
        style={styles.main}
        onPress={() => navigate('MergeAnnounce', { symbol })}
      >
        <Text style={styles.text}>
          {$st(key, { token: symbol.baseDisplay, date: dates.year_minute(merge.merge_time) })}
        </Text>
      </TouchableOpacity>
      <TouchableOpacity
        testID={leveragedIds.closeMerge}
        accessibilityLabel={$st('alert_close')}
        style={styles.close}
        onPress={() => closedMerges.choose([...closed, name].slice(-MOST_KEPT))}
      >
        <Icon name="close" size={16} color={theme.zorvik} />
      </TouchableOpacity>
    </View>
  );
}
