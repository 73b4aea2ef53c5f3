/*
 * Lists the interest charges of one loan page by page, under a summary of what was borrowed,
 * returned and paid. Every page of records that arrives also carries the figures of the loan
 * itself; these go into state beside the list, and feed both the summary and the rate in each row.
 * Until the first answer, the summary shows placeholders.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { map, tap } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { WireLoanRecords } from '@/lib/trade/wireAdvice';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { Text } from '@/ui/text/Text';
import { gridRecordIds } from './testIds';

type Interest = NonNullable<WireLoanRecords['records']>[number];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    summary: { margin: 12, paddingHorizontal: 16, paddingVertical: 4, borderRadius: 16, backgroundColor: theme.card },
    line: { minHeight: 52, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    row: { paddingHorizontal: 28 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accent },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    amount: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', textAlign: 'right' },
  });

/**
 * Serves both as the size asked for and as the test for the last page, so the two can't drift
 * apart.
 */
const PAGE_SIZE = 20;

/**
 * Time and coin together stand in for an id, both for the paging and for the keys of the list.
 */
const idOf = ({ timestamp, coin }: Interest) => `${timestamp} ${coin}`;

/** Interest of a loan: the sum so far, and each time that it was due. */
function useInterest(orderId: string) {
  const api = useTradeAPI();
  const [loan, setLoan] = useState<WireLoanRecords>();
  // Page tokens are page numbers written as text. Whether more follows is judged by the records
  // before filtering, since a full page may hold few interest records: 20 records with 7 of
  // interest give 7 items and the token 2, while 12 records end the list. With exactly 40 records,
  // a third, empty page is asked for and ends it. The callback stays the same until the api or the
  // order changes.
  const read = useCallback(
    (page = '1') =>
      api.requestLoanRecords(orderId, Number(page), PAGE_SIZE).pipe(
        tap((next) => setLoan(next)),
        map(({ records = [] }) => ({
          items: records.filter(({ debt_type }) => debt_type === 'interest'),
          nextPageToken: records.length < PAGE_SIZE ? undefined : String(Number(page) + 1),
        })),
      ),
    [api, orderId],
  );
  return { loan, pages: useTokenPages({ read, idOf }) };
}

function InterestSummary({ loan }: { loan: WireLoanRecords | undefined }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const $st = useStr();
  // While no loan is known, these are all undefined except the coin, and the lines below fall back
  // to placeholders.
  const { borrow, repay, coin = '', total_interest } = loan ?? {};
  const line = (title: string, time: number | undefined, amount: string, color: string) => (
    <View style={styles.line}>
      <View>
        <Text style={styles.title}>{title}</Text>
        {time !== undefined && <Text style={styles.time}>{dates.year_minute(time)}</Text>}
      </View>
      <Text style={[styles.amount, { color }]}>{amount}</Text>
    </View>
  );
  // The sign comes from the caller and the principal loses its own, so a principal of -100 with a
  // minus reads as -100 and not as --100.
  const textOf = (sign: string, move: NonNullable<typeof borrow>) =>
    sign + amountText(new SafeDecimal(move.principal).abs(), move.coin.toUpperCase());
  const total = SafeDecimal.known(total_interest);
  // The line for the returned loan appears only once there is a repayment. The other two are
  // always there, with UNKNOWN_FIGURE where the loan or the sum of interest isn't known.
  return (
    <View testID={gridRecordIds.interest} style={styles.summary}>
      {repay && line($st('interest_returned_title'), repay.timestamp, textOf('-', repay), theme.decrease)}
      {line(
        $st('interest_borrowed_title'),
        borrow?.timestamp,
        borrow ? textOf('+', borrow) : UNKNOWN_FIGURE,
        theme.increase,
      )}
      {line(
        $st('interest_paid_title'),
        undefined,
        total ? `-${amountText(total.abs(), coin.toUpperCase())}` : UNKNOWN_FIGURE,
        theme.decrease,
      )}
    </View>
  );
}

/** Page with the interest that a grid has paid for borrowed coins. */
export default function GridLoanInterestPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const $st = useStr();
  const { orderId = '' } = useRouteParams<'gridLoanInterestPage'>();
  const { loan, pages } = useInterest(orderId);
  // Share of the loan that a single charge took, not a yearly rate: 0.06 on a loan of 500 is 0.06
  // / 500 * 100, shown as 0.012%. A loan of zero can't be divided by and gives UNKNOWN_FIGURE
  // instead.
  const rateOf = (interest: SafeDecimal): string => {
    const lent = new SafeDecimal(loan?.loan_amount);
    return lent.isZero() ? UNKNOWN_FIGURE : `${interest.div(lent).mul(100).toSignificantDigits(2)}%`;
  };
  return (
    <TitledPage title={$st('interest_page_title')}>
      <CommonRefreshList
        {...pages}
        keyExtractor={idOf}
        ItemSeparatorComponent={null}
        ListHeaderComponent={<InterestSummary loan={loan} />}
        renderItem={({ item }) => {
          // The minus is written in the row's text, so the number itself must come without one.
          const interest = new SafeDecimal(item.interest).abs();
          return (
            <View style={[styles.line, styles.row]}>
              <Text style={styles.time}>{dates.month_minute(item.timestamp)}</Text>
              <Text style={[styles.amount, { color: theme.decrease }]}>
                {`-${amountText(interest, item.coin.toUpperCase())} (${rateOf(interest)})`}
              </Text>
            </View>
          );
        }}
      />
    </TitledPage>
  );
}
