/*
 * Draws two buttons side by side: a wide one that shows the form's coin and leaves its press to
 * the parent, and a square one that opens the risk plan page on its own. No state is kept here, so
 * the parent decides which coin is shown and what a press on it does.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { PlanShield } from '../riskPlan/PlanShield';
import { arbitrageIds } from '../testIds';

/**
 * The coin part takes the width that is left over, while the plan part is a fixed square of 46 by
 * 46. Its side equals the height of the coin part, so change both numbers together or the row
 * becomes uneven.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 10 },
    coin: {
      flex: 1,
      height: 46,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 10,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    name: { flex: 1, fontSize: 15, fontWeight: '700', color: theme.accent },
    plan: {
      width: 46,
      height: 46,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 10,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
  });

interface Props {
  /**
   * Picks the icon only; the visible text comes from `name`.
   */
  coin: string;
  /**
   * Text as it should appear. The form passes a pair such as BTC/USDT once the markets are found,
   * and the bare coin otherwise.
   */
  name: string;
  onPress: () => void;
}

/** Button with the form's coin, and whether the risk plan covers the user. */
export function CoinButton({ coin, name, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.row}>
      <TouchableOpacity testID={arbitrageIds.coin} style={styles.coin} onPress={onPress}>
        <IconCoinMarket target={coin} size={24} />
        <Text style={styles.name}>{name}</Text>
        <Icon name="chevronDown" size={18} color={theme.accentSub} />
      </TouchableOpacity>
      <TouchableOpacity
        testID={arbitrageIds.riskPlan}
        accessibilityLabel={$st('fsa_risk_plan')}
        style={styles.plan}
        onPress={() => navigate('FSARiskPlan')}
      >
        <PlanShield size={22} />
      </TouchableOpacity>
    </View>
  );
}
