import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { Text } from '@/ui/text/Text';
import { transferIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 0, paddingVertical: 5 },
    title: { color: theme.accentSub },
    asked: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    question: { paddingVertical: 5, fontSize: 13, lineHeight: 18, color: theme.zorvik },
    rules: { gap: 10, paddingHorizontal: 4 },
    rule: { fontSize: 15, lineHeight: 22, color: theme.colorTextAccent },
    period: { paddingLeft: 16 },
  });

interface RowProps {
  name: string;
  title: string;
  value: string;
  /** Explains the title, or opens a page about the figure. */
  onPress?: () => void;
}

function BalanceRow({ name, title, value, onPress }: RowProps) {
  const styles = useStyle(createStyles);
  const asked = (
    <TouchableOpacity hitSlop={8} style={styles.asked} onPress={onPress}>
      <Text style={styles.title}>{title}</Text>
      <Icon name="info" size={14} />
    </TouchableOpacity>
  );
  return (
    <View testID={transferIds.balance(name)}>
      <LeftRightTextRow
        leftText={onPress ? asked : title}
        rightText={value}
        leftTextStyle={styles.title}
        style={styles.row}
      />
    </View>
  );
}

/** Explains why the user can't withdraw all that they have. */
function AvailableBalanceRules() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const periods = ['withdraw_available_wire', 'withdraw_available_card', 'withdraw_available_ach'] as const;
  return (
    <View style={styles.rules}>
      <Text style={styles.rule}>{$st('withdraw_available_bots')}</Text>
      <Text style={styles.rule}>{$st('withdraw_available_dollars')}</Text>
      {periods.map((period) => (
        <Text key={period} style={[styles.rule, styles.period]}>
          {$st(period)}
        </Text>
      ))}
      <Text style={styles.rule}>{$st('withdraw_available_history')}</Text>
    </View>
  );
}

interface Props {
  coin: DWCoinInfo;
  /** Decimal texts; absent while they aren't known. */
  balance?: { available?: string; frozen?: string; total?: string };
  dwType: 'deposit' | 'withdraw';
  /** Amount that the limit for the day still allows. */
  dwAvailable?: string;
}

/** The user's balance of a coin, on the pages for deposits and withdrawals. */
export function AvailableBalanceView({ coin, balance = {}, dwType, dwAvailable }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { coinName, fullName } = coin;
  const written = (value: string | undefined) => amountText(value, coinName, { exact: true });
  const available = (
    <BalanceRow name="available" title={$st('balance_available_title')} value={written(balance.available)} />
  );
  if (dwType === 'withdraw') {
    const explain = () =>
      commonAlertShow({
        title: $st('withdraw_available_title'),
        content: <AvailableBalanceRules />,
        singleButton: true,
        confirmTitle: $st('trade_got_it'),
      });
    return (
      <View>
        {available}
        <BalanceRow name="total" title={$st('balance_whole_title')} value={written(balance.total)} />
        <BalanceRow name="left" title={$st('withdraw_remain_limit_text')} value={written(dwAvailable)} />
        <TouchableOpacity testID={transferIds.whyAvailable} accessibilityRole="link" onPress={explain}>
          <Text style={styles.question}>{$st('withdraw_available_question')}</Text>
        </TouchableOpacity>
      </View>
    );
  }
  const { min } = coin.limits.deposit;
  const explainMinimum = () =>
    SingleAlert({
      title: $st('deposit_limit_min_amount'),
      content: $st('deposit_limit_min_amount_desc'),
      enterText: $st('trade_got_it'),
    }).subscribe();
  const openFrozen = () =>
    navigate(MainRouterName.StrategyFrozenBalance, { base: coinName, baseDisplay: coinName, fullName });
  return (
    <View>
      {min !== undefined && Number(min) > 0 && (
        <BalanceRow
          name="minimum"
          title={$st('deposit_limit_min_amount')}
          value={written(min)}
          onPress={explainMinimum}
        />
      )}
      {available}
      <BalanceRow
        name="frozen"
        title={$st('balance_frozen_title')}
        value={written(balance.frozen)}
        onPress={openFrozen}
      />
    </View>
  );
}
