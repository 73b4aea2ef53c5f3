import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { botTitle } from '../botTitle';
import { useBotActions } from '../hooks/useBotActions';
import { nameOfBot } from '../kinds';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { marginTop: 14, flexDirection: 'row', gap: 10 },
    button: {
      flex: 1,
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 18,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    more: { flexGrow: 0, flexBasis: 44 },
    text: { fontSize: 13, fontWeight: '500', color: theme.accent },
    stop: { color: theme.primary },
  });

/** The buttons at the foot of a card. */
export function OrderCardActionBar({ bot }: { bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { open, stop, openMore } = useBotActions(bot);
  // Many cards have the same buttons.
  const kind = nameOfBot(bot);
  const ofBot = (text: string) => `${text}: ${[botTitle(bot), kind && $st(kind)].filter(Boolean).join(' ')}`;
  const button = (testID: string, text: string, onPress: () => void, isStop = false) => (
    <TouchableOpacity
      testID={testID}
      accessibilityLabel={ofBot(text)}
      hitSlop={4}
      style={styles.button}
      onPress={onPress}
    >
      <Text style={[styles.text, isStop && styles.stop]}>{text}</Text>
    </TouchableOpacity>
  );
  return (
    <View style={styles.bar}>
      {button(botIds.share, $st('share'), () => navigate(MainRouterName.ShareModalV3, { order: bot }))}
      {open && button(botIds.detail, $st('grid_pro_detail_title'), open)}
      {stop && button(botIds.stop, $st('bot_stop'), stop, true)}
      {openMore && (
        <TouchableOpacity
          testID={botIds.more}
          accessibilityLabel={ofBot($st('fsa_action_sheet_more'))}
          hitSlop={4}
          style={[styles.button, styles.more]}
          onPress={openMore}
        >
          <Icon name="more" size={18} />
        </TouchableOpacity>
      )}
    </View>
  );
}
