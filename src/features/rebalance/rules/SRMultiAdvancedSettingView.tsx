/*
 * Shows the advanced settings of a new portfolio and lets the user change them. The component
 * holds just whether it is folded; coins and rule belong to the parent and come back through
 * callbacks as new values. The rows for the rule are exported so they can be used without the
 * trigger prices. Choices of mode and parameter run through one sheet helper, and trigger prices
 * are edited on a page of their own, which gets the parent's callback directly.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AdvancedSettingRow, SettingJumpItem } from '@/features/bots';
import { rebalanceModeText } from '@/lib/bot-trading/rebalance/ruleTexts';
import { SRAdvancedSettingData } from '@/lib/bot-trading/rebalance/SRAdvancedSettingData';
import { priceWithCoin } from '@/lib/common/figures';
import { SmartRebalanceMode } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { toast } from '@/ui/overlays/toast';
import { SingleChooseSheet } from '@/ui/sheets/SingleChooseSheet';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { ChangeCoins, Coins } from '../coins/portfolioChanges';
import { rebalanceIds } from '../testIds';
import { type RebalanceRule, ruleOfMode, wireRule } from './rule';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    helper: { flexShrink: 1, fontSize: 12, textAlign: 'right', color: theme.accentSub },
    triggers: { padding: 12, gap: 8, borderRadius: 10, backgroundColor: theme.c_F8F9FB_1B1C1F },
    trigger: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flex: 1, fontSize: 13, color: theme.accent },
    price: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

/**
 * The sheet identifies its rows by a string, while a rule without rebalancing has no mode at all.
 * This value fills that gap inside the sheet and is turned back into undefined before the rule
 * changes.
 */
const NEVER = 'never';
/**
 * Momentum isn't offered here, though a rule that already has it is still shown by name.
 */
const MODES = [NEVER, SmartRebalanceMode.periodic, SmartRebalanceMode.threshold] as const;

/**
 * The default covers a rule without a mode, so callers can pass `mode` as it is. Threshold is the
 * last case: a new mode would be named so until it gets its own line.
 */
const nameOfMode = (mode: SmartRebalanceMode | typeof NEVER = NEVER): MessageKey => {
  if (mode === NEVER) return 'sr_switch_close';
  if (mode === SmartRebalanceMode.momentum) return 'sr_switch_momentum';
  return mode === SmartRebalanceMode.periodic ? 'sr_switch_periodic' : 'sr_switch_threshold';
};

interface RuleProps {
  rule: RebalanceRule;
  onRuleChanged: (rule: RebalanceRule) => void;
}

/** Rows that set when a bot brings its coins back to their target shares. */
export function RuleRows({ rule, onRuleChanged }: RuleProps) {
  const $st = useStr();
  const sheet = useAppSheet();
  const { mode, param } = rule;
  // Everything that isn't periodic takes the threshold path below, even no mode and momentum. That
  // doesn't show, because the parameter row is drawn for periodic and threshold alone.
  const isPeriodic = mode === SmartRebalanceMode.periodic;
  // Generic over the type of the rows, so onChosen gets one of the values that were offered and
  // not just any string. Both sheets of this component open through it.
  const choose = <T extends string>(
    title: MessageKey,
    data: readonly { title: string; type: T }[],
    chosen: T | undefined,
    onChosen: (type: T) => void,
  ) =>
    sheet.present(
      StackBottomSheetType.custom,
      <SingleChooseSheet
        title={$st(title)}
        data={data}
        defaultType={chosen}
        onChanged={({ type }) => onChosen(type)}
        onClose={sheet.dismissAll}
      />,
      ['80%'],
    );
  // Picking "never" calls ruleOfMode with undefined. The current rule goes along in either case,
  // so ruleOfMode settles the parameter that belongs to the new mode.
  const chooseMode = () =>
    choose(
      'sr_advance_rebalance',
      MODES.map((type) => ({ type, title: $st(nameOfMode(type)) })),
      mode ?? NEVER,
      (type) => onRuleChanged(ruleOfMode(type === NEVER ? undefined : type, rule)),
    );
  // The same `param` is read as a period or as a ratio, depending on the mode. That is why mode
  // and parameter have to change together.
  const items = isPeriodic
    ? SRAdvancedSettingData.generateHighlightMomentumPeriodItems(param, $st)
    : SRAdvancedSettingData.generateHighlightThresholdRatioItems(param);
  // Keeps the mode and replaces the parameter. The highlighted item is the one chosen at the
  // start; if none is highlighted, the sheet opens without a choice.
  const chooseParameter = () =>
    choose(
      nameOfMode(mode),
      items.map(({ title, value }) => ({ title, type: value })),
      items.find(({ isHighlight }) => isHighlight)?.value,
      (value) => onRuleChanged({ mode, param: value }),
    );
  // May yield nothing for a parameter. The row then shows the general text for the rule instead of
  // staying blank.
  const display = isPeriodic
    ? SRAdvancedSettingData.getSheetMomentumPeriodDisplay(param, $st)
    : SRAdvancedSettingData.getSheetThresholdRatioDisplay(param);
  return (
    <View>
      <SettingJumpItem
        testID={rebalanceIds.mode}
        icon="refresh"
        title={$st('sr_advance_rebalance')}
        tip={$st('sr_rebalance_mode_desc')}
        value={$st(nameOfMode(mode))}
        onPress={chooseMode}
      />
      {mode && mode !== SmartRebalanceMode.momentum && (
        <SettingJumpItem
          testID={rebalanceIds.parameter}
          icon={isPeriodic ? 'calendar' : 'pieChart'}
          title={$st(isPeriodic ? 'sr_every' : 'sr_drift')}
          value={display?.title ?? rebalanceModeText(wireRule(rule), $st)}
          onPress={chooseParameter}
        />
      )}
    </View>
  );
}

/**
 * The two rule props are passed on untouched to RuleRows; the coin props go to the trigger prices.
 */
interface Props extends RuleProps {
  coins: Coins;
  onCoinsChanged: ChangeCoins;
}

/** Row with the trigger prices that a new portfolio waits for. */
function TriggerPrices({ coins, onCoinsChanged }: Pick<Props, 'coins' | 'onCoinsChanged'>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // An empty text counts as no trigger, just like a missing one: with conditions "50000", "" and
  // undefined, one coin is listed and the row offers a change.
  const waiting = coins.filter(({ condition }) => condition);
  // Without coins there would be nothing to set a price for, so the user gets a hint and stays on
  // the form. Otherwise the page receives the full list, not just the coins that have a trigger.
  const open = () => {
    if (coins.length === 0) toast($st('sr_choose_coins_first'));
    else navigate('SRTriggerPriceSetting', { coins, onCoinsChanged });
  };
  return (
    <>
      <SettingJumpItem
        testID={rebalanceIds.triggerPrices}
        icon="flashlight"
        title={$st('sr_trigger_prices')}
        value={$st(waiting.length > 0 ? 'sr_trigger_change' : 'sr_trigger_none')}
        onPress={open}
      />
      {waiting.length > 0 && (
        <View style={styles.triggers}>
          {waiting.map(({ index, symbol, condition }) => (
            <View key={index} style={styles.trigger}>
              <IconCoinMarket target={symbol?.baseDisplay} size={18} isLeverage={symbol?.isLeverage} />
              <Text style={styles.name}>{symbol?.baseDisplay}</Text>
              <Text style={styles.price}>{priceWithCoin(condition, symbol?.quote ?? '', { exact: true })}</Text>
            </View>
          ))}
        </View>
      )}
    </>
  );
}

/** Advanced settings of a new portfolio, folded away at first: its trigger prices and its rule. */
export function SRMultiAdvancedSettingView({ coins, onCoinsChanged, ...props }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Folding removes the rows but loses no settings, since coins and rule are kept by the parent.
  // While folded, a short text of the rule takes their place.
  const [isUnfolded, setUnfolded] = useState(false);
  return (
    <View>
      <AdvancedSettingRow
        testID={rebalanceIds.advanced}
        localStorageKey={LocalStorageKey.SR_MULTI_ADVANCED_SETTING}
        isAdvanced={isUnfolded}
        onIsAdvancedChanged={setUnfolded}
        helper={
          !isUnfolded && (
            <Text numberOfLines={1} style={styles.helper}>
              {rebalanceModeText(wireRule(props.rule), $st)}
            </Text>
          )
        }
      />
      {isUnfolded && (
        <>
          <TriggerPrices coins={coins} onCoinsChanged={onCoinsChanged} />
          <RuleRows {...props} />
        </>
      )}
    </View>
  );
}
