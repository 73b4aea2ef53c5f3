/*
 * Lets the user replace each of the default intervals and shows the result in a preview at once.
 * The setting lives in the store: a row opens a sheet, the choice is written to the store, and the
 * page renders again with the new setting. Preview and rows get the same object, so they can't
 * disagree.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Interval } from '@/core/settings/chartVocabulary';
import { changeDefaultAreaSetting, type DefaultAreaSetting } from '@/core/settings/displaySettings';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { intervalToDisplayName, withDefault } from '../intervals';
import { IntervalOptView } from '../parts/IntervalOptView';
import { IntervalPreview } from '../parts/IntervalPreview';
import { defaultIntervals } from '../parts/IntervalRow';
import { chartIds } from '../testIds';

/**
 * The divider is positioned absolutely, so a row is 60 high with or without it. Cards have only a
 * top margin of 15, which keeps the gaps between them from doubling.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bgSub },
    head: { backgroundColor: theme.bg },
    card: { margin: 15, marginBottom: 0, borderRadius: 12, backgroundColor: theme.card },
    row: { height: 60, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center' },
    name: { flex: 1, fontSize: 15, fontWeight: '700', color: theme.accent },
    line: { position: 'absolute', left: 16, right: 16, bottom: 0 },
  });

/**
 * Keys of the stored setting, in the order of the rows. `as const` keeps them as literal types,
 * which `Slot` needs to index the setting.
 */
const SLOTS = ['default1', 'default2', 'default3', 'default4'] as const;

function Slot({ slot, setting }: { slot: keyof DefaultAreaSetting; setting: DefaultAreaSetting }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  // Also part of the button's accessibility label, because the visible text is the same on each
  // row's button.
  const name = intervalToDisplayName($st, setting[slot]);
  // Uses the setting of the render that opened the sheet. That is sound as long as the sheet
  // closes after one choice: the next one is opened with the updated setting.
  const choose = (interval: Interval) => {
    // `withDefault` gets the whole setting along with the slot, and its result replaces the stored
    // one.
    changeDefaultAreaSetting(withDefault(setting, slot, interval));
    sheet.dismiss();
  };
  // `extra` hands over the interval that the slot has now.
  const openChoice = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <IntervalOptView from="interval_change" extra={setting[slot]} onItemSelected={choose} />,
    );
  // The last slot, `default4`, has no divider, since nothing follows it in the card.
  return (
    <View style={styles.row}>
      <Text style={styles.name}>{name}</Text>
      <PButton
        testID={chartIds.changeDefault(slot)}
        text={$st('kline_option_change_button_text')}
        accessibilityLabel={`${$st('kline_option_change_button_text')}: ${name}`}
        small
        onPress={openChoice}
      />
      {slot !== SLOTS.at(-1) && <HairLineDivider style={styles.line} />}
    </View>
  );
}

/** Page that sets the four intervals beside every chart. */
export default function DefaultAreaSettingPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  // Used only to mark the current interval in the preview. A change of the defaults leaves the
  // chart's interval as it is.
  const { interval } = useRouteParams<'DefaultAreaSetting'>();
  const setting = useAppSelector((state) => state.defaultAreaSetting);
  // The top inset is padding of the head, not of the page, so the head's background also fills the
  // area behind the status bar.
  return (
    <View style={styles.page}>
      <View style={[styles.head, { paddingTop: top }]}>
        <NavigationHeader title={$st('default_intervals_title')} />
      </View>
      <IntervalPreview
        intervals={defaultIntervals(setting)}
        current={interval}
        last={$st('trading_view_interval_tab_more')}
        style={styles.card}
      />
      <View style={styles.card}>
        {SLOTS.map((slot) => (
          <Slot key={slot} slot={slot} setting={setting} />
        ))}
      </View>
    </View>
  );
}
