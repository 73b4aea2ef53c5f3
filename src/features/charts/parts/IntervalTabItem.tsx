/*
 * Provides the tabs of the interval row: a plain one for a single interval, and a last one that
 * opens a sheet with all of them. The plain tab just reports its press. The last tab builds the
 * sheet's content itself and closes the sheet from the callbacks it passes in, because the content
 * has no way to do so. Both share their styles, so a chosen interval looks the same in either
 * place.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Interval } from '@/core/settings/chartVocabulary';
import type { DefaultAreaSetting } from '@/core/settings/displaySettings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { intervalToDisplayName } from '../intervals';
import { chartIds } from '../testIds';
import { IntervalOptView } from './IntervalOptView';

/**
 * The bar is placed absolutely at the bottom of the tab, so that it can come and go without moving
 * the name.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tab: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
    name: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    current: { fontWeight: '700', color: theme.colorAccent2 },
    bar: {
      position: 'absolute',
      bottom: 2,
      width: 12,
      height: 2,
      borderRadius: 1,
      backgroundColor: theme.colorAccent2,
    },
    more: { flexDirection: 'row', alignItems: 'center' },
  });

interface TabProps {
  type: Interval;
  selected: boolean;
  onPress: () => void;
}

/**
 * Holds no state: `selected` comes from the caller, which has to update it after `onPress`. The
 * type `Interval` covers candle lengths and line ranges alike, so this tab serves for both.
 */
export function IntervalTabItem({ type, selected, onPress }: TabProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={chartIds.interval(type)}
      accessibilityRole="tab"
      aria-selected={selected}
      style={styles.tab}
      onPress={onPress}
    >
      <Text style={[styles.name, selected && styles.current]}>{intervalToDisplayName($st, type)}</Text>
      {selected && <View style={styles.bar} />}
    </TouchableOpacity>
  );
}

interface MoreProps {
  interval: Interval;
  defaultAreaSetting: DefaultAreaSetting;
  onItemSelected: (interval: Interval) => void;
}

/** Last tab, for all intervals without a tab of their own. If one of them is chosen, the tab shows its name. */
export function IntervalMoreTab({ interval, defaultAreaSetting, onItemSelected }: MoreProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  // True if none of the default settings equals the interval. With defaults 15m, 1h, 4h and 1d, an
  // interval of 1w marks this tab and gives it that name, while 1h leaves it with the general
  // name. Exactly one tab of the row is therefore marked, as long as the defaults differ.
  const isOther = !Object.values(defaultAreaSetting).includes(interval);
  // Reports the interval and then closes the sheet, so a choice takes one press.
  const choose = (next: Interval) => {
    onItemSelected(next);
    sheet.dismiss();
  };
  // The sheet is closed before the page opens, as it would otherwise be left open behind the
  // navigation. The interval goes along as a parameter.
  const changeDefaults = () => {
    sheet.dismiss();
    navigate('DefaultAreaSetting', { interval });
  };
  // The element is made at the moment of the press and holds the interval of that moment. This is
  // enough, since both ways out through its callbacks close the sheet.
  const openAll = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <IntervalOptView
        from="interval_more"
        interval={interval}
        onItemSelected={choose}
        onChangeDefault={changeDefaults}
      />,
    );
  return (
    <TouchableOpacity
      testID={chartIds.more}
      accessibilityRole="tab"
      aria-selected={isOther}
      style={styles.tab}
      onPress={openAll}
    >
      <View style={styles.more}>
        <Text style={[styles.name, isOther && styles.current]}>
          {isOther ? intervalToDisplayName($st, interval) : $st('trading_view_interval_tab_more')}
        </Text>
        <Icon name="arrowDownSolid" size={12} color={isOther ? theme.colorAccent2 : theme.accentSub} />
      </View>
      {isOther && <View style={styles.bar} />}
    </TouchableOpacity>
  );
}
