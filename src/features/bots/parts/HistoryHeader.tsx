/*
 * Header of a history page: a way back, the pairs that are shown, and for some accounts a button
 * to earlier history. It holds no filter itself. A press on the title opens `HistoryFilterSheet`,
 * whose choice goes to the page through `onChange`, either directly or by way of the symbol
 * picker. The page then passes `symbol` and `isFiltered` back in, and the title follows from them.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useAccountMigrateInfo } from '@/core/account/useAccountMigrateInfo';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { openEarlierHistory } from '@/features/account-move';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationLeft } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { SelectOptionSheet } from '@/ui/sheets/SelectOptionSheet';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useReadFirst } from '@/ui/text/useReadFirst';
import { botIds } from '../testIds';
import { HistoryOrderType } from '../vocabulary';

/**
 * Both sides have the same fixed width, which keeps the title in the middle even when the right
 * side is empty.
 */
const SIDE = 84;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 55, flexDirection: 'row', alignItems: 'center' },
    side: { width: SIDE },
    earlier: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
    earlierText: { fontSize: 13, lineHeight: 18, color: theme.accent },
    filter: { flex: 1, height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
    title: { fontSize: 17, fontWeight: '700', color: theme.accent },
    sheet: { paddingBottom: 20 },
  });

interface Props {
  symbol: SymbolRecord;
  /**
   * Whether the history is limited to `symbol`. If not, the pair is still needed, as the sheet
   * offers it as a choice.
   */
  isFiltered: boolean;
  /** Type of history that the page lists. Users whose account has moved here can also open the history from before. */
  earlier: 'bots' | 'manual';
  /** Called with the pair to show, or with nothing for all pairs. */
  onChange: (symbol: SymbolRecord | undefined) => void;
}

/**
 * Offers all pairs, the pair of `symbol`, or a search for another. The search is never marked as
 * the current choice: any filtered history counts as `current`, however its pair was found.
 */
function HistoryFilterSheet({ symbol, isFiltered, onChange }: Omit<Props, 'earlier'>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const { all, current, appointed } = HistoryOrderType;
  // Turns a choice into a call of `onChange`: with BTC/USDT as `symbol`, `current` passes that
  // record on and `all` passes undefined, which lifts the filter.
  const choose = (type: HistoryOrderType) => {
    // Comes first for every choice, so that no sheet stays open over the picker or the changed
    // list.
    sheet.dismissAll();
    // Nothing changes yet in this case. The picker receives `onChange` itself and reports the
    // chosen pair to the page.
    if (type === appointed) navigate(MainRouterName.symbolPicker, { onSymbolPickResult: onChange });
    else onChange(type === current ? symbol : undefined);
  };
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st('manual_history_filter')} />
      <SelectOptionSheet
        data={[
          { title: $st('order_history_title_all'), type: all },
          {
            title: $st('order_history_title_conjecture', { base: symbol.baseDisplay, quote: symbol.quote }),
            type: current,
          },
          { title: $st('order_history_title_search'), type: appointed },
        ]}
        defaultType={isFiltered ? current : all}
        itemOnPress={({ type }) => choose(type)}
      />
    </View>
  );
}

/**
 * Button for the history from before the account moved. `kind` decides which of the two histories
 * opens.
 */
function EarlierButton({ kind }: { kind: Props['earlier'] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { fromV1 } = useAccountMigrateInfo(useAccountInfo());
  // Accounts that haven't moved get no button. The return has to stay below the hooks, which must
  // run in the same order on every render.
  if (!fromV1) return null;
  return (
    <TouchableOpacity
      testID={botIds.earlierHistory}
      accessibilityLabel={$st('order_history_earlier_label')}
      style={styles.earlier}
      onPress={() => openEarlierHistory(kind)}
    >
      <Icon name="clock" size={16} />
      <Text style={styles.earlierText}>{$st('order_history_earlier')}</Text>
    </TouchableOpacity>
  );
}

/** Names the pairs whose history is shown; a press changes them. */
export function HistoryHeader({ earlier, ...props }: Props) {
  // `props` is kept whole besides, because the sheet needs the same three values; only `earlier`
  // is split off, for the button.
  const { symbol, isFiltered } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  // The sheet's element is created on the press and keeps the props of that moment. This is
  // enough, since each choice closes the sheet and the next press creates a new one.
  return (
    <View style={styles.header}>
      <NavigationLeft style={styles.side} />
      <TouchableOpacity
        ref={useReadFirst()}
        testID={botIds.historyFilter}
        accessibilityRole="button"
        style={styles.filter}
        onPress={() => sheet.present(StackBottomSheetType.custom, <HistoryFilterSheet {...props} />, [420])}
      >
        <Text style={styles.title}>
          {isFiltered ? `${symbol.baseDisplay}/${symbol.quote}` : $st('order_history_title_all')}
        </Text>
        <Icon name="chevronDown" size={16} color={theme.accentSub} />
      </TouchableOpacity>
      <View style={styles.side}>
        <EarlierButton kind={earlier} />
      </View>
    </View>
  );
}
