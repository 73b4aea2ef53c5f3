/*
 * Shows a link to the staking page with the yearly rate and the term of one coin. The product is
 * looked up by the coin's raw name, while the text has its display name.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { usePageFocused } from '@/core/PageFocusManager';
import { useStakingProductList } from '@/core/staking/useStakingProductList';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { buySellIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { flexShrink: 1, fontSize: 13, lineHeight: 19, color: theme.primary },
  });

/**
 * Link that tells what a coin earns when it is staked, and for how long. It is missing for coins that can't be staked.
 */
export function StakingLink({ coin }: { coin: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The list can still be absent, or lack this coin. Both cases give undefined, and the link is
  // left out.
  const best = useStakingProductList(usePageFocused())?.get(coin);
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render.
  if (!best) return null;
  // The rate is a fraction: 0.05 is multiplied by 100 and written as 5 percent. A term of 0 days
  // picks the flexible text below.
  const values = {
    coin: parseBaseDisplay(coin),
    rate: percentText(SafeDecimal.mul(best.apr, 100)),
    day: best.lock_days,
  };
  return (
    <TouchableOpacity testID={buySellIds.staking} style={styles.link} onPress={() => navigate('FMStakingPage')}>
      <Text style={styles.text}>{$st(best.lock_days > 0 ? 'buy_staking_term' : 'buy_staking_flexible', values)}</Text>
      <Icon name="chevronRight" size={14} color={theme.primary} />
    </TouchableOpacity>
  );
}
