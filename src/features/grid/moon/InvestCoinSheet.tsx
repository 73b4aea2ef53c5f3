/*
 * Lets the user pick one of two dollar coins, each shown with its available balance. The pick
 * stays inside the sheet until it is confirmed, so cancelling leaves the caller's coin as it was.
 * A coin can be newly picked only while its balance is above zero.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Radio } from '@/ui/choices/Radio';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 8, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    coin: { minHeight: 44 },
  });

/** The coins that moon bots take. */
export type InvestCoin = 'USD' | 'USDT';

interface Props {
  /** Available balance of each coin; absent while it isn't known. */
  available: Partial<Record<InvestCoin, string>>;
  coin: InvestCoin;
  onChoice: (coin: InvestCoin) => void;
  onClose: () => void;
}

/** Choice of the dollars with which a moon bot begins. */
export function InvestCoinSheet({ available, coin, onChoice, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Takes `coin` as its first value only; a later change of the prop doesn't move the pick.
  const [picked, pick] = useState(coin);
  return (
    <SheetContentWrap
      title={$st('moon_coin_title')}
      content={
        <View role="radiogroup">
          <Text style={styles.text}>{$st('moon_coin_text')}</Text>
          {(['USD', 'USDT'] as const).map((each) => (
            <Radio
              key={each}
              testID={gridIds.investCoin(each)}
              iconType="circle"
              checked={each === picked}
              disabled={!new SafeDecimal(available[each]).gt(0)}
              style={styles.coin}
              text={$st('moon_coin_available', { coin: each, amount: amountText(available[each], each) })}
              onChange={() => pick(each)}
            />
          ))}
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={onClose}
      confirmButton={$st('button_ok')}
      onConfirm={() => {
        // The sheet closes before the pick is handed over, because in the moon form a new coin
        // changes the form's key and mounts it afresh. Confirming without a change hands over the
        // same coin, which keeps the form as it is.
        onClose();
        onChoice(picked);
      }}
    />
  );
}
