/*
 * Shows a warning line on the card of a canceled bot whose close reason is not an expected one,
 * and nothing otherwise. The reason code in `msg` drives it all: it decides whether the banner
 * appears, gives the title, and on a press selects between an offer of support and a text sheet.
 * If the bot's ending belongs to a merge, its multiplier is added to both the banner and the
 * explanation.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { offerSupport } from '@/features/support';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import {
  isUnexplained,
  translateGridErrMsgInfo,
  translateGridErrMsgTitle,
} from '@/lib/trade/serverErrors/closeReasons';
import { ExchangeOrderStatus, OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { openBaseTextSheet } from '@/ui/sheets/openBaseTextSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useEndingMerge } from '../hooks/useEndingMerge';

/** Reasons that need no banner: bots are meant to end in these ways. */
const EXPECTED: readonly string[] = [
  OrderClosedReason.userCancel,
  OrderClosedReason.profitStop,
  OrderClosedReason.lossStop,
  OrderClosedReason.canceled,
  OrderClosedReason.closed,
  OrderClosedReason.forceLiquidation,
];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: {
      minHeight: 40,
      paddingVertical: 9,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
    },
    title: { flex: 1, fontSize: 13, lineHeight: 20, color: theme.accent },
  });

/** Says that a bot was stopped by something else than its owner's wishes; a press explains it. */
export function OrderCloseReasonBanner({ bot }: { bot: BotOrder }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  const { msg, state, base, baseDisplay, quote } = bot;
  const symbol = useSymbol(base, quote);
  const merge = useEndingMerge(bot);
  // This return has to stay below the hooks, since React needs the same hooks to run at each
  // render, also when the banner is hidden. A canceled bot without a reason shows nothing either.
  if (state !== ExchangeOrderStatus.canceled || !msg || EXPECTED.includes(msg)) return null;
  const title = translateGridErrMsgTitle(msg, $st);
  // Takes the token as an argument, so that the check of `symbol` where the button is built also
  // covers the later press. The sheets are dismissed before the page opens.
  const openMerge = (token: SymbolRecord) => () => {
    sheet.dismissAll();
    navigate('MergeAnnounce', { symbol: token });
  };
  const explain = () => {
    // Without a merge the first entry is falsy and filtered out, so the text doesn't begin with a
    // blank line. The raw code comes last in either case.
    const desc = [
      merge && $st('order_leveraged_merge_became', { base: baseDisplay, multiplier: merge.multiplier }),
      translateGridErrMsgInfo(msg, baseDisplay, quote, $st),
      $st('order_error_alert_code') + msg,
    ]
      .filter(Boolean)
      .join('\n\n');
    if (isUnexplained(msg)) {
      offerSupport({ title, content: desc }).subscribe();
      return;
    }
    // The button that leads to the merge page needs both the split reason and a known symbol.
    // Otherwise OK is the single button and becomes the primary one.
    openBaseTextSheet(sheet, {
      title,
      desc,
      actions:
        msg === OrderClosedReason.leveragedTokenSplit && symbol
          ? [
              { text: $st('button_ok'), action: sheet.dismissAll },
              { text: $st('order_canceled_by_leveraged_merge_button_jump'), primary: true, action: openMerge(symbol) },
            ]
          : [{ text: $st('button_ok'), primary: true, action: sheet.dismissAll }],
    });
  };
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.banner} onPress={explain}>
      <Icon name="warning" size={16} color={theme.errorText} />
      <Text style={styles.title}>
        {merge ? $st('order_leveraged_merge_short', { title, multiplier: merge.multiplier }) : title}
      </Text>
      <Icon name="chevronRight" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
