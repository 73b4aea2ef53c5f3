/*
 * Shows the optional settings of a grid: trigger price, stop prices, slippage, spacing of the
 * prices and funding. It holds no state: each control reads from settings and reports a partial
 * change that the parent merges, while errors and hints arrive ready-made. Two small helpers turn
 * the stored values into switch positions and back. The component is memoized, so the parent has
 * to pass unchanged props by the same reference for a redraw to be skipped.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { SwitchTabBar, SwitchTabBar3, SwitchTabItem, SwitchTabType } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';
import { OptionalPriceField, StopPriceFields } from './StopPriceFields';
import type { AdvancedSettings } from './useGridParams';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    rows: { gap: 16 },
    row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
    title: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 32 },
    titleText: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: theme.accent },
    bar: { width: 190 },
    option: { fontSize: 12 },
  });

interface SettingProps {
  /**
   * The three texts are message keys, not finished text; they are translated inside Setting.
   */
  title: MessageKey;
  tipTitle: MessageKey;
  tip: MessageKey;
  children: ReactNode;
}

/** A switch with its name; a press on the name explains it. */
function Setting({ title, tipTitle, tip, children }: SettingProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The alert only informs, so the subscription has no handler for its answer.
  const explain = () =>
    SingleAlert({ title: $st(tipTitle), content: $st(tip), enterText: $st('trade_got_it') }).subscribe();
  return (
    <View style={styles.row}>
      <TouchableOpacity style={styles.title} accessibilityHint={$st('show_help')} onPress={explain}>
        <Text style={styles.titleText}>{$st(title)}</Text>
        <Icon name="info" size={15} color={theme.accentSub} />
      </TouchableOpacity>
      {children}
    </View>
  );
}

interface TwoWaysProps {
  left: string;
  right: string;
  /**
   * The choice is a plain boolean in both directions, so callers needn't know the tab bar's own
   * values.
   */
  isLeft: boolean;
  onChange: (isLeft: boolean) => void;
}

/**
 * Translates between that boolean and the sides of the tab bar, for settings with exactly two
 * values.
 */
function TwoWays({ left, right, isLeft, onChange }: TwoWaysProps) {
  const styles = useStyle(createStyles);
  return (
    <SwitchTabBar
      useAnim
      height={30}
      pressToSwitch={false}
      style={styles.bar}
      titleStyle={styles.option}
      leftTitle={left}
      rightTitle={right}
      value={isLeft ? SwitchTabItem.left : SwitchTabItem.right}
      onSelected={(side) => onChange(side === SwitchTabItem.left)}
    />
  );
}

/**
 * The limits are stored as fractions in text form: 0.01 is the side titled 1%, and 0.05 the one
 * titled 5%. The Record type makes the compiler demand a value for every position.
 */
const SLIPPAGES: Readonly<Record<SwitchTabType, string>> = {
  [SwitchTabType.left]: '0.01',
  [SwitchTabType.center]: '0.05',
  [SwitchTabType.right]: '',
};

/**
 * Finds the position for a stored limit: '0.05' gives the center. The comparison is between texts,
 * so '0.02' and even '0.010' match neither side and show as right, without changing the stored
 * value. The fallback uses ?? because a found position may be the number 0, which || would throw
 * away.
 */
const slippagePosition = (slippage: string): SwitchTabType =>
  [SwitchTabType.left, SwitchTabType.center].find((position) => SLIPPAGES[position] === slippage) ??
  SwitchTabType.right;

interface Props {
  settings: AdvancedSettings;
  quote: string;
  /** Coin that pays for the grid when a single coin does. */
  earnCoin: string;
  /**
   * Decimal places of the price fields, for the trigger as well as for the stop prices.
   */
  precision: number;
  /** Whether the grid earns while the price falls. Its take-profit and stop-loss price have then changed places. */
  isShort?: boolean;
  /**
   * Errors and hints are separate props because they are worked out from more than the settings,
   * such as the range or the price; this component only places them.
   */
  triggerError?: string;
  /** Tells in words what the bot will wait for. */
  triggerHint?: string;
  stopLossError?: string;
  takeProfitError?: string;
  stopLossHint?: string;
  takeProfitHint?: string;
  /**
   * Gets only the settings that changed. A function created anew on each render of the parent
   * would defeat the memo below.
   */
  onChange: (change: Partial<AdvancedSettings>) => void;
}

/**
 * Settings of a grid beyond its range, its number of prices and its investment. They aren't drawn again while those are
 * typed or the price moves.
 */
export const GridAdvancedParamsComponent = memo(function GridAdvancedParamsComponent(props: Props) {
  // The error and hint texts are left in props and read where they are used; only what is needed
  // more than once or in a handler is taken out here.
  const { settings, quote, earnCoin, precision, isShort, onChange } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Choosing both coins is reported, going back to one coin isn't. The report isn't awaited, so
  // the setting changes at once, however long sending takes.
  const chooseFunding = (useAllCoins: boolean) => {
    if (useAllCoins) void ReportManager.report('grid_dual_coin_select', [DATA_REPORT_CHANNEL.enumMixpanel]);
    onChange({ useAllCoins });
  };
  // In the two-way switches, any gridType other than geometric shows as arithmetic, and a press
  // always writes one of the two.
  return (
    <View style={styles.rows}>
      <OptionalPriceField
        testID={gridIds.trigger}
        title="trade_conditional"
        tip="trade_conditional_desc"
        value={settings.triggerPrice}
        quote={quote}
        precision={precision}
        error={props.triggerError}
        hint={props.triggerHint}
        onTextChanged={(triggerPrice) => onChange({ triggerPrice })}
      />
      <StopPriceFields
        settings={settings}
        quote={quote}
        precision={precision}
        isShort={isShort}
        stopLossError={props.stopLossError}
        takeProfitError={props.takeProfitError}
        stopLossHint={props.stopLossHint}
        takeProfitHint={props.takeProfitHint}
        onChange={onChange}
      />
      <Setting
        title="trading_bot_advanced_slippage_title"
        tipTitle="advanced_setting_slippage_title"
        tip="advanced_setting_slippage_content"
      >
        <SwitchTabBar3
          useAnim
          height={30}
          style={styles.bar}
          titleStyle={styles.option}
          leftTitle="1%"
          centerTitle="5%"
          rightTitle={$st('trading_bot_advanced_slippage_right')}
          value={slippagePosition(settings.openPriceLimit)}
          onSelected={(position) => onChange({ openPriceLimit: SLIPPAGES[position] })}
        />
      </Setting>
      <Setting title="grid_type_title" tipTitle="advanced_setting_grid_title" tip="advanced_setting_grid_content">
        <TwoWays
          left={$st('grid_geometric_interval')}
          right={$st('grid_arithmetic_interval')}
          isLeft={settings.gridType === GRID_TYPE.geometric}
          onChange={(isLeft) => onChange({ gridType: isLeft ? GRID_TYPE.geometric : GRID_TYPE.arithmetic })}
        />
      </Setting>
      <Setting
        title="grid_invest_type_mode"
        tipTitle="advanced_setting_invest_title"
        tip="advanced_setting_invest_content"
      >
        <TwoWays
          left={$st('grid_invest_both_base_quote')}
          right={$st('grid_invest_only_quote', { quote: earnCoin })}
          isLeft={settings.useAllCoins}
          onChange={chooseFunding}
        />
      </Setting>
    </View>
  );
});
