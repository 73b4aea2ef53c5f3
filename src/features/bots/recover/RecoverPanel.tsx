import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { endedForBalance } from '@/lib/trade/serverErrors/closeReasons';
import type { MessageKey } from '@/locales/en';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import type { Recovery } from '../BotKind';
import { useDesk } from '../hooks/useDesk';
import { showBots } from '../openBot';
import { botIds } from '../testIds';
import { restoreOrder } from './restoreOrder';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    panel: { marginTop: 12, padding: 12, gap: 10, borderRadius: 12, backgroundColor: theme.c_FFF4DF_26282C },
    tip: { fontSize: 13, lineHeight: 18, color: theme.accent },
  });

const TIPS = new Map<string | undefined, MessageKey>([
  ['error_user_cancel_grid_order', 'bot_recover_tip_user_cancel'],
  ['invalid_api_key', 'bot_recover_tip_invalid_api'],
]);

/**
 * Panel on the card of a bot that the exchange has stopped, but would let run again: tells why it stopped, and has a
 * button that starts it as it was.
 */
export function RecoverPanel({ bot, check }: { bot: BotOrder; check: Recovery }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const desk = useDesk();
  const [isBusy, run] = useOneAttempt();
  const tip = endedForBalance(bot.msg) ? 'grid_recover_tip_balance' : TIPS.get(bot.msg);
  // The restart goes on even when the card has gone: the bot leaves the history as soon as it runs.
  const recover = () =>
    run(async () => {
      const end = await restoreOrder(bot, check, desk).catch(() => 'refused' as const);
      if (end === 'unknown') {
        tellOutcomeUnknown({
          text: $st('grid_recover_unknown'),
          check: { text: $st('grid_recover_unknown_check'), open: showBots },
        });
      } else if (end === 'runs') toast($st('grid_recover_order_ok'));
      else if (end === 'refused') toast($st('grid_recover_order_failed'));
    });
  return (
    <View style={styles.panel}>
      <Text style={styles.tip}>{$st(tip ?? 'grid_recover_tip_default', { quote: bot.quote })}</Text>
      <PButton
        type="primary"
        block
        testID={botIds.recover}
        text={$st('grid_detail_recover')}
        loading={isBusy}
        disabled={isBusy}
        onPress={recover}
      />
    </View>
  );
}
