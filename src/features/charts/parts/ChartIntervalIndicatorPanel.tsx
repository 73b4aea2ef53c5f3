/*
 * Builds the contents of two settings sheets, one for ordinary charts and one for combined charts.
 * Both read `indicatorSetting` from the store and write through `update`, so a choice comes back
 * as new props instead of being held here. The larger sheet switches between three views: the list
 * of settings, an explanation of the chart style, and an editor for an indicator's numbers.
 * `Settings` asks for the other two through callbacks, and each of them returns to the list when
 * it is done.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { ChartStyleEnum, Indicator } from '@/core/settings/chartVocabulary';
import {
  changeIndicatorSetting,
  defaultIndicatorSetting,
  type IndicatorSetting,
} from '@/core/settings/displaySettings';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import type { IconName } from '@/ui/icons/drawings';
import { Icon } from '@/ui/icons/Icon';
import { SelectText } from '@/ui/selectors/SelectText';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { indicatorToDisplayName, MAIN_INDICATORS, PARAMS_OF, SUB_INDICATORS } from '../indicators';
import { chartIds } from '../testIds';
import { CandlePreview } from './CandlePreview';
import { IndicatorEditor } from './IndicatorEditor';

/**
 * Shared by the components below, each of which calls `useStyle` with it.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexGrow: 1, flexShrink: 1 },
    content: { paddingHorizontal: 20, gap: 20 },
    section: { gap: 10 },
    head: { minHeight: 26, flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { fontSize: 14, fontWeight: '700', color: theme.accent },
    fill: { flex: 1 },
    options: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    option: { minWidth: 72, paddingHorizontal: 12, paddingVertical: 7 },
    optionText: { fontSize: 13 },
  });

interface SectionProps {
  title: string;
  /** Button beside the title. */
  action?: { icon: IconName; label: string; testID?: string; onPress: () => void };
  /**
   * Laid out in a row that wraps, so children can be a bare list of options.
   */
  children: ReactNode;
}

function Section({ title, action, children }: SectionProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Text style={styles.title}>{title}</Text>
        {action && (
          <TouchableOpacity
            testID={action.testID}
            accessibilityLabel={action.label}
            hitSlop={12}
            onPress={action.onPress}
          >
            <Icon name={action.icon} size={16} color={theme.accentSub} />
          </TouchableOpacity>
        )}
      </View>
      <View style={styles.options}>{children}</View>
    </View>
  );
}

/**
 * `K` is a numeric enum such as `Indicator`, so `chosen` and `onChoose` keep the exact type of the
 * options.
 */
interface ChoiceProps<K extends number> {
  of: readonly K[];
  chosen: K;
  nameOf: (option: K) => string;
  onChoose: (option: K) => void;
}

/**
 * Returns the options without a container and relies on the wrapping row of `Section` for their
 * layout. The option itself is the key, so `of` must not contain duplicates.
 */
function Choices<K extends number>({ of, chosen, nameOf, onChoose }: ChoiceProps<K>) {
  const styles = useStyle(createStyles);
  return of.map((option) => (
    <SelectText
      key={option}
      text={nameOf(option)}
      selected={option === chosen}
      style={styles.option}
      textStyle={styles.optionText}
      onSelected={() => onChoose(option)}
    />
  ));
}

/**
 * The map is partial, so its users fall back to the name of the candle style for a style without
 * an entry.
 */
const STYLE_NAMES: Partial<Record<ChartStyleEnum, MessageKey>> = {
  [ChartStyleEnum.candle]: 'chart_style_candle',
  [ChartStyleEnum.line]: 'chart_style_line',
};

/**
 * Passes on a complete setting in which the changed fields win over the old ones. `setting` has to
 * be the current one, because each field that isn't in `change` is written back from it.
 */
const update = (change: Partial<IndicatorSetting>, setting: IndicatorSetting) =>
  changeIndicatorSetting({ ...setting, ...change });

interface SettingsProps {
  setting: IndicatorSetting;
  /**
   * Both callbacks just switch the view in `ChartIntervalIndicatorPanel`; they don't change the
   * setting.
   */
  onExplain: () => void;
  onEdit: (indicator: Indicator) => void;
}

/**
 * Holds no state of its own, so nothing is lost while the explanation or the editor takes its
 * place.
 */
function Settings({ setting, onExplain, onEdit }: SettingsProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // `main` stays in the setting while the line style hides its section, so the same indicator is
  // chosen again after a return to candles. The two lower sections are shown for both styles.
  const { chartStyle, main } = setting;
  // Ties `update` to the setting of this pass. `place` uses it with a single slot: with `ma` in
  // `main`, a press on `ema` stores `ema`, and a second press on `ema` stores `Indicator.none`.
  // The other slots aren't looked at, so `sub1` and `sub2` may hold the same indicator.
  const change = (next: Partial<IndicatorSetting>) => update(next, setting);
  /** Chooses the indicator for a place. A second press on the same one removes it. */
  const place = (slot: 'main' | 'sub1' | 'sub2') => (indicator: Indicator) =>
    change({ [slot]: setting[slot] === indicator ? Indicator.none : indicator });
  // Needed for the label of the edit button, which exists just for indicators with an entry in
  // `PARAMS_OF`. `boll` has one, `sar` doesn't.
  const name = indicatorToDisplayName(main);
  return (
    <>
      <SheetTitle title={$st('chart_settings')} />
      <Section title={$st('chart_style')} action={{ icon: 'question', label: $st('show_help'), onPress: onExplain }}>
        <Choices
          of={[ChartStyleEnum.candle, ChartStyleEnum.line]}
          chosen={chartStyle}
          nameOf={(style) => $st(STYLE_NAMES[style] ?? 'chart_style_candle')}
          onChoose={(style) => change({ chartStyle: style })}
        />
      </Section>
      {chartStyle !== ChartStyleEnum.line && (
        <Section
          title={$st('chart_main_indicator')}
          action={
            PARAMS_OF[main] && {
              icon: 'edit',
              label: $st('chart_edit_indicator', { name }),
              testID: chartIds.editIndicator,
              // Hands over the indicator, not its numbers; the panel looks those up under the
              // matching key.
              onPress: () => onEdit(main),
            }
          }
        >
          <Choices of={MAIN_INDICATORS} chosen={main} nameOf={indicatorToDisplayName} onChoose={place('main')} />
        </Section>
      )}
      {(['sub1', 'sub2'] as const).map((slot, index) => (
        <Section key={slot} title={$st('chart_sub_indicator', { position: index + 1 })}>
          <Choices of={SUB_INDICATORS} chosen={setting[slot]} nameOf={indicatorToDisplayName} onChoose={place(slot)} />
        </Section>
      ))}
      <View style={styles.head}>
        <Text style={[styles.title, styles.fill]}>{$st('chart_show_orders')}</Text>
        <ZorvikSwitch
          testID={chartIds.showOrders}
          accessibilityLabel={$st('chart_show_orders')}
          value={setting.showOrderInfo}
          onValueChange={(showOrderInfo) => change({ showOrderInfo })}
        />
      </View>
    </>
  );
}

/** Content of a sheet with the settings of charts that show one coin in another. */
export function CombinedChartPanel() {
  // Changes `combinedChartStyle` alone, so the style of ordinary charts stays as it is. There is
  // no help button here, and therefore no view to switch to.
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The inset at the bottom of the screen is added to the padding, so the last options stay clear
  // of the system's own controls.
  const { bottom } = useSafeAreaInsets();
  const setting = useAppSelector((state) => state.indicatorSetting);
  return (
    <View style={[styles.content, { paddingBottom: bottom + 28 }]}>
      <SheetTitle title={$st('chart_settings')} />
      <Section title={$st('chart_style')}>
        <Choices
          of={[ChartStyleEnum.candle, ChartStyleEnum.line]}
          chosen={setting.combinedChartStyle}
          nameOf={(style) => $st(STYLE_NAMES[style] ?? 'chart_style_candle')}
          onChoose={(combinedChartStyle) => update({ combinedChartStyle }, setting)}
        />
      </Section>
    </View>
  );
}

/** Content of a sheet with the settings of all charts. Each choice shows at once. */
export function ChartIntervalIndicatorPanel() {
  const styles = useStyle(createStyles);
  const { bottom } = useSafeAreaInsets();
  // Read afresh after each change, which keeps the marked options and the base for the next
  // `update` current.
  const setting = useAppSelector((state) => state.indicatorSetting);
  // Checked before `edited`, so the explanation would win if both were set. Both are set from the
  // list, which is gone as soon as either view shows.
  const [isExplaining, setExplaining] = useState(false);
  // `Indicator.none` means that nothing is being edited.
  const [edited, setEdited] = useState<Indicator>(Indicator.none);
  // Decides between editor and list. For `ma` it is 'maParams', which picks the current values,
  // the defaults and the field to write. For `none` there is no entry, so the list shows.
  const params = PARAMS_OF[edited];
  return (
    <View style={styles.sheet}>
      <SheetScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 28 }]}>
        {isExplaining ? (
          <CandlePreview currentType={setting.chartStyle} onClose={() => setExplaining(false)} />
        ) : params ? (
          <IndicatorEditor
            indicator={edited}
            values={setting[params]}
            defaults={defaultIndicatorSetting[params]}
            onConfirm={(values) => {
              // Unlike the choices in the list, edited numbers are stored only on confirmation.
              // The key is computed, so confirming `ema` replaces `emaParams` and leaves the
              // numbers of `ma` and `boll` alone.
              update({ [params]: values }, setting);
              // Leads back to the list, as `params` is then undefined.
              setEdited(Indicator.none);
            }}
          />
        ) : (
          <Settings setting={setting} onExplain={() => setExplaining(true)} onEdit={setEdited} />
        )}
      </SheetScrollView>
    </View>
  );
}
