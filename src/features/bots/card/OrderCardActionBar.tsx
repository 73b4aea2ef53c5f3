/*
 * Draws a row of buttons for one bot. Sharing is offered for any bot and opens a modal page with
 * the order; the other buttons depend on which actions the hook returns for this bot. The bar puts
 * together one name for the bot and hands it to the buttons, which add it to their own text as a
 * label for screen readers.
 */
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

interface ButtonProps {
  testID: string;
  /**
   * Drawn on the button, except on the one with the icon, where it serves just as the spoken
   * label.
   */
  text: string;
  /** Name of the bot, for screen readers: many cards have the same buttons. */
  bot: string;
  isStop?: boolean;
  /**
   * Shows an icon in place of the text. The button then starts from 44 points and doesn't grow,
   * which leaves the rest of the row to the others.
   */
  isMore?: boolean;
  onPress: () => void;
}

/**
 * The rest of the props, the test id and the press handler, go to the touchable unchanged.
 */
function BarButton({ text, bot, isStop, isMore, ...props }: ButtonProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      {...props}
      accessibilityLabel={`${text}: ${bot}`}
      hitSlop={4}
      style={[styles.button, isMore && styles.more]}
    >
      {isMore ? <Icon name="more" size={18} /> : <Text style={[styles.text, isStop && styles.stop]}>{text}</Text>}
    </TouchableOpacity>
  );
}

/** The buttons at the foot of a card. */
export function OrderCardActionBar({ bot }: { bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Any of the three can be absent, and its button is then left out; the remaining ones widen to
  // fill the row.
  const { open, stop, openMore } = useBotActions(bot);
  const kind = nameOfBot(bot);
  // A missing type is filtered out before joining, so the name has no trailing space: title "A"
  // with type "B" gives "A B", and without a type just "A".
  const name = [botTitle(bot), kind && $st(kind)].filter(Boolean).join(' ');
  return (
    <View style={styles.bar}>
      <BarButton
        testID={botIds.share}
        text={$st('share')}
        bot={name}
        onPress={() => navigate(MainRouterName.ShareModalV3, { order: bot })}
      />
      {open && <BarButton testID={botIds.detail} text={$st('grid_pro_detail_title')} bot={name} onPress={open} />}
      {stop && <BarButton isStop testID={botIds.stop} text={$st('bot_stop')} bot={name} onPress={stop} />}
      {openMore && (
        <BarButton isMore testID={botIds.more} text={$st('fsa_action_sheet_more')} bot={name} onPress={openMore} />
      )}
    </View>
  );
}
