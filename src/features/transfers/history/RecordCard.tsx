/*
 * Draws one coin deposit or withdrawal as a card: a notice if it is under way, the head with coin
 * and amount, then labeled parts for network, fee, address, memo, transaction and status, and last
 * the support link and cancel button. The card decides from the record which parts appear, and
 * small components fill in those that have several forms. It holds no copy of the record: after a
 * try to cancel it only tells its owner, who has to load the records again for the card to change.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { getMemoOrTag } from '@/core/wallet/chains';
import { SupportLink } from '@/features/support';
import { amountText } from '@/lib/common/figures';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { DWRecordStatus } from '@/lib/trade/wireFunds';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { LinkText } from '@/ui/text/LinkText';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { historyIds } from '../testIds';
import { cancelWithdrawal } from './cancelWithdrawal';
import { explain } from './explain';
import { openTransaction } from './openTransaction';
import { RecordHead } from './RecordHead';
import { RecordProgress } from './RecordProgress';
import { getDWRecordStatusDesc, getWithdrawRejectReason, needsSupport } from './recordTexts';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { overflow: 'hidden', borderRadius: 16, backgroundColor: theme.card },
    notice: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: theme.c_FFF1EA_1 },
    noticeText: { fontSize: 13, lineHeight: 18, color: theme.c_FF7028_1 },
    body: { gap: 14, padding: 16 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    whole: { flex: 1 },
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
    status: { fontWeight: '700' },
    address: { maxWidth: '100%' },
  });

/**
 * Puts a small label above its content. The content brings its own text style, as it can also be a
 * link, a row or a progress bar.
 */
function Part({ label, children }: { label: string; children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View>
      <Text style={styles.label}>{label}</Text>
      {children}
    </View>
  );
}

/**
 * Shared by the card and the parts that look at the whole record, so that they treat an absent
 * coin alike.
 */
interface RecordProps {
  record: DWRecord;
  /** Absent for a coin that isn't offered any more, and while the list of coins loads. */
  coin: DWCoinInfo | undefined;
}

/**
 * Has three forms: a complete record gets a check mark and an explanation on press, one that is
 * still open gets the progress steps, and one that ended otherwise, such as failed or canceled,
 * gets plain text.
 */
function Status({ record, coin }: RecordProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { reviewing, withdrawing, processing, complete } = DWRecordStatus;
  // Used for the complete and the ended forms only; the progress steps bring their own texts.
  const text = getDWRecordStatusDesc(record, coin, $st);
  if (record.status === complete) {
    return (
      <TouchableOpacity style={styles.row} onPress={() => explain($st, text, 'withdraw_status_success_desc')}>
        <Icon name="checkSolid" size={20} color={theme.green} />
        <Text style={[styles.text, styles.status]}>{text}</Text>
      </TouchableOpacity>
    );
  }
  // Withdrawing and processing look the same to the user: both put the progress on its middle
  // step.
  const isUnderWay = record.status === withdrawing || record.status === processing;
  // A record under review stands on the first step. For example, reviewing leaves isUnderWay
  // false, so isReviewing is true.
  if (isUnderWay || record.status === reviewing) return <RecordProgress isReviewing={!isUnderWay} />;
  return <Text style={[styles.text, styles.status]}>{text}</Text>;
}

/** Shows the transaction on the coin's network, or tells why there is none. */
function Transaction({ record, coin }: RecordProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { approvalReason, internal, txId } = record;
  // The order matters: a reason for rejection wins over everything else, matching the title that
  // the card gives this part.
  if (approvalReason) return <Text style={styles.text}>{getWithdrawRejectReason(approvalReason, $st)}</Text>;
  // A transfer within the exchange gets a text instead of a link, even if the record has a
  // transaction ID.
  if (internal) return <Text style={styles.text}>{$st('dw_history_internal_hash')}</Text>;
  // The card leaves out the whole part in this case. The check also tells TypeScript that the ID
  // is present below.
  if (!txId) return null;
  return (
    <LinkText
      text={txId}
      onPress={() => void openTransaction(txId, coin)}
      renderRight={() => <Icon name="chevronRight" size={20} color={theme.accentSub} />}
    />
  );
}

/**
 * Cancels one withdrawal and then reports back. The callback hangs on the promise's success, so
 * cancelWithdrawal has to resolve after a refusal too, or the list would not be read again.
 * Without a callback, nothing follows the attempt.
 */
function CancelButton({ id, onTried }: { id: string; onTried?: () => void }) {
  const $st = useStr();
  const api = useTradeAPI();
  // The busy flag shows the button as loading while the attempt runs.
  const [isBusy, run] = useOneAttempt();
  return (
    <PButton
      small
      testID={historyIds.cancel}
      text={$st('trade_cancel')}
      loading={isBusy}
      onPress={() => run(() => cancelWithdrawal(id, api.getInnerApiKeyInfo()).then(onTried))}
    />
  );
}

/**
 * Both callbacks are optional: without onAddress the address has no button for more actions, and
 * without onCancelTried a cancellation goes ahead but nobody is told.
 */
interface Props extends RecordProps {
  /** Offers what the user can do with the address of a withdrawal. */
  onAddress?: (record: DWRecord, coin: DWCoinInfo) => void;
  /** Called when the user has tried to cancel the withdrawal, however that went. */
  onCancelTried?: () => void;
}

/** Card of a deposit or withdrawal of a coin, with how far it has come. */
export function RecordCard({ record, coin, onAddress, onCancelTried }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { type, status, address, tag, txId, internal, approvalReason } = record;
  const isDeposit = type === 'deposit';
  // These are the two statuses that Status counts as under way, so the notice and the middle step
  // appear together. A record under review has no notice.
  const takesLong = status === DWRecordStatus.processing || status === DWRecordStatus.withdrawing;
  // A withdrawal that failed or was canceled costs nothing.
  const hasFee = !isDeposit && status !== DWRecordStatus.failed && status !== DWRecordStatus.canceled;
  // The type is checked besides the flag, so a deposit gets no cancel button even if its record
  // has the flag set.
  const canCancel = record.canCancel && !isDeposit;
  const asksSupport = needsSupport(record);
  // Without the coin, the record's currency serves as the name for the fee and for the choice
  // between memo and tag. RecordHead falls back in the same way, so the card's texts agree.
  const name = coin?.coinName ?? record.currency;
  // Network and address actions need the coin and vanish without it, while the fee, address and
  // transaction still show. The last row keeps an empty left half if there is only a cancel
  // button, which holds the button at the right.
  return (
    <View testID={historyIds.record} style={styles.card}>
      {takesLong && (
        <View style={styles.notice}>
          <Text style={styles.noticeText}>
            {$st(isDeposit ? 'deposit_prepare_not_enough_warning' : 'withdraw_prepare_not_enough_warning')}
          </Text>
        </View>
      )}
      <View style={styles.body}>
        <RecordHead record={record} coin={coin} />
        <View style={(coin || hasFee) && styles.row}>
          {coin && (
            <View style={styles.whole}>
              <Part label={$st('history_network')}>
                <Text style={styles.text}>{coin.protocolDisplay}</Text>
              </Part>
            </View>
          )}
          {hasFee && (
            <View style={styles.whole}>
              <Part label={$st('history_fee')}>
                <Text style={styles.text}>{amountText(record.fee, name, { exact: true })}</Text>
              </Part>
            </View>
          )}
        </View>
        {address && (
          <Part label={$st('deposit_order_address_title')}>
            <View style={styles.row}>
              <View style={styles.whole}>
                <LinkText text={address} style={[styles.text, styles.address]} />
              </View>
              {coin && onAddress && (
                <TouchableOpacity
                  testID={historyIds.addressMore}
                  accessibilityLabel={$st('history_address_more')}
                  onPress={() => onAddress(record, coin)}
                >
                  <Icon name="more" size={24} />
                </TouchableOpacity>
              )}
            </View>
          </Part>
        )}
        {tag && (
          <Part label={getMemoOrTag(name)}>
            <Text style={styles.text}>{tag}</Text>
          </Part>
        )}
        {(approvalReason || internal || txId) && (
          <Part label={$st(approvalReason ? 'withdraw_reject_title' : 'deposit_order_txid_title')}>
            <Transaction record={record} coin={coin} />
          </Part>
        )}
        <View testID={historyIds.status}>
          <Part label={$st('deposit_order_status_title')}>
            <Status record={record} coin={coin} />
          </Part>
        </View>
        {(asksSupport || canCancel) && (
          <View style={styles.row}>
            <View style={styles.whole}>{asksSupport && <SupportLink />}</View>
            {canCancel && <CancelButton id={record.id} onTried={onCancelTried} />}
          </View>
        )}
      </View>
    </View>
  );
}
