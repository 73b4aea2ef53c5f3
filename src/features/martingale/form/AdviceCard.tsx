/*
 * Shows the suggested settings for the chosen level of risk, with a row to choose another level
 * and a link that copies the settings to the manual form. It keeps no state: the parent passes in
 * the name and settings, and presses go back through the two callbacks. As long as there are no
 * settings, the facts show a placeholder, the risk row can't be pressed and the copy link is
 * absent.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { adviceSettings } from '@/lib/bot-trading/martingale/aiParameters';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { MartingalePriceScaleType } from '@/lib/trade/wireBotSettings';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';

/**
 * The risk label takes the free width and so pushes the chosen level and its arrow to the right
 * edge. The values take what their titles leave and align right.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 12, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    risk: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 4 },
    riskText: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    chosen: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '700', textAlign: 'right', color: theme.accent },
    copy: { minHeight: 32, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2 },
    copyText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

interface Props {
  /**
   * Undefined if no suggestion belongs to the current choice; the placeholder is shown then.
   */
  name: string | undefined;
  /**
   * Typed by what adviceSettings returns, so a change there shows up here at compile time.
   */
  settings: ReturnType<typeof adviceSettings> | undefined;
  /**
   * Needed only as the unit of a price step that is a fixed amount.
   */
  quote: string;
  onChoose: () => void;
  /**
   * Can be pressed only while there are settings, since the link isn't drawn without them.
   */
  onCopy: () => void;
}

/** The suggested settings for a level of risk. */
export function AdviceCard({ name, settings, quote, onChoose, onCopy }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Decides the unit of the price step: a step of 50 reads "50 USDT" if it is fixed and the quote
  // is USDT, while a step of 1 reads "1%" otherwise.
  const isFixed = settings?.priceScaleType === MartingalePriceScaleType.fixed_num;
  // Without settings each value is undefined, and the default in the map below turns it into the
  // placeholder. That default replaces only undefined, so a value of 0 would still show as 0. The
  // titles double as React keys and must therefore differ from each other.
  const facts = [
    {
      title: $st('martingale_price_scale'),
      value: settings && `${settings.priceScaleParams}${isFixed ? ` ${quote}` : '%'}`,
    },
    { title: $st('martingale_take_profit_ratio'), value: settings && `${settings.takeProfitRatio}%` },
    { title: $st('martingale_safety_orders'), value: settings?.safetyOrders },
    {
      title: $st('martingale_order_volume_scale'),
      value: settings && $st('martingale_times', { scale: settings.volume_scale }),
    },
  ];
  return (
    <View style={styles.card} testID={martingaleIds.proposal}>
      <TouchableOpacity testID={martingaleIds.risk} disabled={!settings} style={styles.risk} onPress={onChoose}>
        <Text style={styles.riskText}>{$st('martingale_AI_risk_preference')}</Text>
        <Text style={styles.chosen}>{name ?? UNKNOWN_FIGURE}</Text>
        <Icon name="chevronDown" size={16} color={theme.accentSub} />
      </TouchableOpacity>
      {facts.map(({ title, value = UNKNOWN_FIGURE }) => (
        <View key={title} style={styles.fact}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
      {settings && (
        <TouchableOpacity testID={martingaleIds.copyToManual} style={styles.copy} onPress={onCopy}>
          <Text style={styles.copyText}>{$st('trade_copy_params_to_manual')}</Text>
          <Icon name="chevronRight" size={16} color={theme.primary} />
        </TouchableOpacity>
      )}
    </View>
  );
}
