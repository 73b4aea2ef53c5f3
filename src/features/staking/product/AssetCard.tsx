/*
 * Turns one staked product into a card with the staked amount and its worth in USD, the rewards,
 * the yearly rate and the buttons to redeem and stake. The figures come in as props and both
 * presses go back to the parent, so the card itself changes no stake. The bonus is worked out anew
 * at each render, which means that one running out while the card is open stays until something
 * renders it again.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { extraNow, type StakingProductItem } from '@/lib/earn/stakingFigures';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { Card } from '@/ui/layout/Card';
import { Text } from '@/ui/text/Text';
import { CoinWorth } from '@/ui/tickers/CoinWorth';
import { Figure } from '../parts/Figure';
import { coinText, rateText } from '../stakingTexts';
import { stakingIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    amount: { marginTop: 2, fontSize: 26, lineHeight: 34, fontWeight: '700', color: theme.accent },
    ended: { marginTop: 6, fontSize: 13, lineHeight: 18, color: theme.errorText },
    row: { flexDirection: 'row', gap: 16 },
    rate: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.primary },
  });

interface Props {
  item: StakingProductItem;
  /** Amount that has been redeemed and hasn't arrived yet. */
  leaving?: string;
  /** Amount whose term is over. */
  ended?: string;
  /**
   * Disables only the button to stake. Redeeming stays possible, as it needs no free quota.
   */
  isSoldOut: boolean;
  onRedeem: () => void;
  onStake: () => void;
}

/** Card with what the user has staked in a product, what that earns, and buttons to stake and to redeem. */
export function StakingAssetCard({ item, leaving, ended, isSoldOut, onRedeem, onStake }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const { coin, amount, profit24h, profit, apr, extraEndTime } = item;
  // The bonus that holds at this moment, not the one in the item. With extra '0.01' and an end
  // that has passed, nothing above zero is left, and the rate stands alone.
  const extra = extraNow(item.extra, extraEndTime);
  const bonus = { rate: rateText(extra) };
  // An undefined end means that the bonus is open-ended, so its text names no date. The text is
  // built even when there is no bonus; the check for more than zero beside the rate decides
  // whether it is shown.
  const bonusText =
    extraEndTime === undefined
      ? $st('staking_bonus', bonus)
      : $st('staking_bonus_until', { ...bonus, date: dates.year_day(extraEndTime) });
  // leaving and ended are compared with undefined only, so '0' would still draw its line. The
  // parent has to leave them out when there is nothing to tell.
  return (
    <Card>
      <View>
        <Text style={styles.label}>{$st('staking_staked')}</Text>
        <Text testID={stakingIds.staked} style={styles.amount}>
          {coinText(amount, coin)}
        </Text>
        <CoinWorth coin={coin} amount={amount} quote="USD" />
        {leaving !== undefined && (
          <Text style={styles.label}>{$st('staking_leaving', { amount: coinText(leaving, coin) })}</Text>
        )}
        {ended !== undefined && (
          <Text testID={stakingIds.ended} style={styles.ended}>
            {$st('staking_ended', { amount: coinText(ended, coin) })}
          </Text>
        )}
      </View>
      <View style={styles.row}>
        <Figure name={$st('fsa_24h_profit')} value={coinText(profit24h, coin)} />
        <Figure name={$st('fsa_accumulated_profit')} value={coinText(profit, coin)} />
      </View>
      <Text style={styles.rate}>
        {$st('staking_rate', { rate: rateText(apr) })}
        {new SafeDecimal(extra).gt(0) && `  ${bonusText}`}
      </Text>
      <ButtonRow
        buttons={[
          { testID: stakingIds.redeem, text: $st('redeem'), onPress: onRedeem },
          {
            testID: stakingIds.stake,
            text: $st(isSoldOut ? 'fund_not_sold_out' : 'fm_staking_dialog_title'),
            disabled: isSoldOut,
            onPress: onStake,
          },
        ]}
      />
    </Card>
  );
}
