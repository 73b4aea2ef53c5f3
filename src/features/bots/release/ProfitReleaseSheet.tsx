/*
 * Shows how much profit the given bots can release, how much of it is shared and how much was
 * drawn before, and releases it on request. `openProfitRelease` presents the sheet, and
 * `profitFigures` works the numbers out from the bots and the loaded offers. From here the user
 * can also move on to the sheet for many bots or, when there is a single bot, to its withdrawals.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { getFitFontSize } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';
import type { Desk } from '../BotKind';
import { botIds } from '../testIds';
import { BatchReleaseProfitSheet } from './BatchReleaseProfitSheet';
import { profitFigures } from './profitFigures';
import { MIN_PROFIT_WITHDRAWN_VALUE, profitTransfer, releaseProfits } from './releaseProfits';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1 },
    body: { paddingHorizontal: 24, paddingBottom: 8 },
    title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
    titleText: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    amount: { marginTop: 4, lineHeight: 34, fontWeight: '600', textAlign: 'center', color: theme.increase },
    box: { marginTop: 14, padding: 14, borderRadius: 12, backgroundColor: theme.bgSub },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
    link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2, marginTop: 12 },
    linkText: { fontSize: 12, color: theme.primary },
    text: { marginTop: 14, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    buttons: { gap: 12, paddingTop: 16, paddingHorizontal: 24, paddingBottom: 28 },
  });

/** Profit that can be taken out of bots of one quote coin: mostly one bot, or all copies of one. */
function ProfitReleaseSheet({ bots, desk }: { bots: readonly BotOrder[]; desk: Desk }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { sheet } = desk;
  // While the offers load, the total shows the placeholder, the rows about sharing are left out
  // and the release button has no handler, so nothing can be sent on the strength of figures that
  // haven't arrived.
  const { isLoading, data: offers } = useAnswer('releasable profit', desk.api.getAllReleaseProfit);
  const { open, extractable, shareRatio, drawn } = profitFigures(bots, offers);
  // The coin of the first bot labels every amount in the sheet, so callers must pass bots that
  // share one quote coin.
  const coin = bots[0]?.quote ?? '';
  const amount = (value: SafeDecimal) => amountText(value, coin);
  // Part of the profit that goes to somebody else. With 200 extractable and a ratio of 0.1 it is
  // 20: the box lists 180 for the owner and -20 at 10%, while the headline stays at the full 200.
  const shared = extractable.mul(shareRatio);
  // Set for exactly one bot, because the history page takes a single order. With several bots, or
  // none, the link to it is left out.
  const [only] = bots.length === 1 ? bots : [];
  // A plain function called during the render, not a component: a component declared in here would
  // be a new type on each render, and its rows would be mounted afresh every time.
  const row = (title: string, value: string) => (
    <LeftRightTextRow leftText={title} rightText={value} leftTextStyle={styles.name} rightTextStyle={styles.value} />
  );

  const release = () => {
    void ReportManager.report('grid_profit_just_this_bot');
    // Compares the extractable profit as a whole, not the separate entries of `open`. When it is
    // too small the user gets a toast, nothing is sent, and the sheet stays open.
    if (!extractable.gt(MIN_PROFIT_WITHDRAWN_VALUE)) {
      toast($st('transfer_profit_error_no_support'));
      return;
    }
    // Makes one transfer for each entry of `open`, with its whole profit: the shared part is split
    // off for display only and isn't subtracted here. The first bot goes along as the order, even
    // when there are several.
    releaseProfits(
      open.map(({ bot, profit }) => profitTransfer({ orderId: bot.id, orderType: bot.orderType }, profit, bot.quote)),
      desk,
      { order: bots[0] },
    );
  };
  // Made ahead of the markup because the length of the text also decides its font size, so a long
  // amount gets smaller letters.
  const total = isLoading ? UNKNOWN_FIGURE : amount(extractable);
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits contentContainerStyle={styles.body}>
        <SheetTitle title={$st('grid_pro_profit_extract')} />
        <TouchableOpacity
          accessibilityHint={$st('show_help')}
          style={styles.title}
          onPress={() =>
            SingleAlert({
              title: $st('grid_v4_profit_extractable'),
              content: $st('grid_v4_profit_extractable_tips'),
              enterText: $st('trade_enter'),
            }).subscribe()
          }
        >
          <Text style={styles.titleText}>{$st('grid_v4_profit_extractable')}</Text>
          <Icon name="info" size={14} color={theme.accentSub} />
        </TouchableOpacity>
        <Text testID={botIds.extractable} style={[styles.amount, { fontSize: getFitFontSize(600, total.length, 26) }]}>
          {total}
        </Text>
        <View style={styles.box}>
          {shareRatio.gt(0) && !isLoading && (
            <>
              {row($st('grid_extractable_profit'), amount(extractable.sub(shared)))}
              {row($st('grid_share_ratio_net_income', { percent: `${shareRatio.mul(100)}%` }), `-${amount(shared)}`)}
            </>
          )}
          {row($st('grid_v4_profit_drawn_profit_history'), amount(drawn))}
          {only && (
            <TouchableOpacity
              testID={botIds.withdrawals}
              style={styles.link}
              onPress={() => {
                // Dismisses the sheets before the page changes, so that they aren't left open when
                // the user arrives at the history.
                sheet.dismissAll();
                navigate(MainRouterName.GridProfitWithdraw, { exchangeOrder: only });
              }}
            >
              <Text style={styles.linkText}>{$st('grid_v4_profit_drawn_profit_history_to_go')}</Text>
              <Icon name="chevronRight" size={14} color={theme.primary} />
            </TouchableOpacity>
          )}
        </View>
        <Text style={styles.text}>{$st('grid_v4_release_profit_des')}</Text>
      </SheetScrollView>
      <View style={styles.buttons}>
        <PButton
          block
          type="primary"
          testID={botIds.release}
          text={$st('release_this_bot')}
          loading={isLoading}
          onPress={isLoading ? undefined : release}
        />
        <PButton block testID={botIds.releaseMany} text={$st('batch_release')} onPress={() => openBatchRelease(desk)} />
        <PButton block type="cancelV2" text={$st('button_cancel')} onPress={sheet.dismissAll} />
      </View>
    </View>
  );
}

/**
 * May stand below the component that uses it, since the call comes with a press, long after the
 * module has loaded. With content panning off, a drag over the list doesn't move the sheet itself.
 */
const openBatchRelease = (desk: Desk): void =>
  desk.sheet.present(StackBottomSheetType.custom, <BatchReleaseProfitSheet desk={desk} />, ['80%'], {
    enableContentPanningGesture: false,
  });

/**
 * The sheet gets the caller's desk as a prop, and passes the same one on to the sheet for many
 * bots, so both work with one API and one stack of sheets.
 */
export const openProfitRelease = (bots: readonly BotOrder[], desk: Desk): void =>
  desk.sheet.present(StackBottomSheetType.custom, <ProfitReleaseSheet bots={bots} desk={desk} />, ['85%']);
