/*
 * Edits the share of one coin through a field and two step buttons, and can remove the coin. The
 * parent holds the share as a fraction in text, while the field works in percent, so the value is
 * multiplied by 100 on the way in and divided by 100 on the way out. Typing may pass values beyond
 * the bounds, which are enforced when the field is left. The step buttons check the bound that
 * they move towards on each press.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { NumberInput } from '@/ui/inputs/NumberInput';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';
import { boundedShare, LEAST_SHARE, MOST_SHARE, percentOf, shareText, steppedShare } from './portfolioChanges';

/**
 * Shared by the boxes, the field and the buttons, so that all parts of a row line up.
 */
const HEIGHT = 44;
/** Decimals of a share in percent. */
const DECIMALS = 2;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    box: { height: HEIGHT, borderRadius: 10, backgroundColor: theme.c_F8F9FB_1B1C1F },
    coin: {
      flexGrow: 1,
      flexBasis: 98,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 8,
    },
    name: { flex: 1, fontSize: 14, fontWeight: '700', color: theme.accent },
    // The field for the share shrinks on small phones.
    share: { flexShrink: 1, flexBasis: 148, flexDirection: 'row', alignItems: 'center' },
    step: { width: 36, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
    field: { flex: 1, minWidth: 0, height: HEIGHT, paddingHorizontal: 0, borderWidth: 0 },
    number: { fontSize: 14, fontWeight: '500', textAlign: 'right', color: theme.accent },
    remove: { width: 32, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  });

interface Props {
  coin: SRCoinEntry;
  /**
   * Called by a press on the coin's icon or name, which opens the choice of coins.
   */
  onAddCoinsPress: () => void;
  onDeleteCoin: (coin: SRCoinEntry) => void;
  /**
   * Gets the whole entry with its new share, not just the share.
   */
  onPercentChanged: (coin: SRCoinEntry) => void;
}

interface StepProps {
  testID: string;
  label: string;
  /**
   * Only dims the button. It still takes presses, so that a press at the bound can tell the user
   * what the bound is.
   */
  isAtEnd: boolean;
  icon: ReactNode;
  onPress: () => void;
}

function StepButton({ testID, label, isAtEnd, icon, onPress }: StepProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityLabel={label}
      style={[styles.step, isAtEnd && { opacity: 0.3 }]}
      onPress={onPress}
    >
      {icon}
    </TouchableOpacity>
  );
}

/** Row of a coin, with a field for its target share. */
export const SRPositionEditorCell = memo(function SRPositionEditorCell({ coin, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { symbol, percent } = coin;
  // An entry may lack a symbol; the row is then drawn with a blank name instead of failing.
  const { base = '', baseDisplay = '' } = symbol ?? {};
  // Copies the entry, so that its trigger price survives and its `index` still lets the parent
  // find it.
  const change = (share: string) => props.onPercentChanged({ ...coin, percent: share });

  // The bounds are fractions, so '0.05' has to pass through `shareText` to be told as "5%".
  const tellBound = (key: MessageKey, bound: string) => toast($st(key, { value: shareText(bound) }));
  const tellLeast = () => tellBound('sr_coin_percent_need_greater_or_equal', LEAST_SHARE);
  const tellMost = () => tellBound('sr_coin_percent_need_lower_or_equal', MOST_SHARE);
  // Returns the handler for one direction. A step that would cross the bound isn't shortened to
  // reach it: from 0.945 a press on plus would give 0.955, so the share stays at 0.945 and the
  // toast names 95%.
  const step = (direction: 1 | -1) => () => {
    const next = steppedShare(percent, direction);
    if (next !== undefined) change(next);
    else if (direction < 0) tellLeast();
    else tellMost();
  };
  const leaveField = () => {
    const bounded = boundedShare(percent);
    // Compares numbers and not text: "0.50" and "0.5" are the same share, and leaving the field
    // must not show a toast for that.
    if (new SafeDecimal(bounded).eq(percent)) return;
    // A difference means that the share was out of bounds, and its side picks the message: 0.03 is
    // below the bounded 0.05, so the least share is told, while 0.96 is above 0.95.
    if (new SafeDecimal(percent).lt(bounded)) tellLeast();
    else tellMost();
    change(bounded);
  };
  // A cleared field reports a share of 0 at once, and the least share comes back only when the
  // field is left. Minus is dimmed at 0.05 and also below it, which includes a coin that has just
  // joined with 0.01; plus is dimmed from 0.95 upwards.
  return (
    <View style={styles.row}>
      <TouchableOpacity
        testID={rebalanceIds.coin(base)}
        accessibilityHint={$st('sr_change_coins')}
        style={[styles.box, styles.coin]}
        onPress={props.onAddCoinsPress}
      >
        <IconCoinMarket target={baseDisplay} size={22} isLeverage={symbol?.isLeverage} />
        <Text numberOfLines={1} style={styles.name}>
          {baseDisplay}
        </Text>
      </TouchableOpacity>
      <View style={[styles.box, styles.share]}>
        <StepButton
          testID={rebalanceIds.lessShare(base)}
          label={$st('sr_less_of', { coin: baseDisplay })}
          isAtEnd={new SafeDecimal(percent).lte(LEAST_SHARE)}
          icon={<Icon name="minus" size={16} />}
          onPress={step(-1)}
        />
        {/* What is typed counts at once: a press on "create" doesn't always leave the field first. */}
        <NumberInput
          value={percentOf(percent)}
          precision={DECIMALS}
          rightText="%"
          rightTextStyle={styles.number}
          style={styles.field}
          inputStyle={styles.number}
          inputProps={{
            testID: rebalanceIds.share(base),
            accessibilityLabel: $st('sr_share_of', { coin: baseDisplay }),
            selectTextOnFocus: true,
          }}
          onChanged={(text) => change(new SafeDecimal(text || 0).div(100).toString())}
          onBlur={leaveField}
        />
        <StepButton
          testID={rebalanceIds.moreShare(base)}
          label={$st('sr_more_of', { coin: baseDisplay })}
          isAtEnd={new SafeDecimal(percent).gte(MOST_SHARE)}
          icon={<Icon name="plus" size={16} />}
          onPress={step(1)}
        />
      </View>
      <TouchableOpacity
        testID={rebalanceIds.removeCoin(base)}
        accessibilityLabel={$st('sr_remove_coin', { coin: baseDisplay })}
        style={styles.remove}
        onPress={() => props.onDeleteCoin(coin)}
      >
        <Icon name="close" size={16} color={theme.accentSub} />
      </TouchableOpacity>
    </View>
  );
});
