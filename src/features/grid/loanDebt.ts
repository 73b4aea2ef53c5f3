import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireLoanRecords } from '@/lib/trade/wireAdvice';

/** A loan with its interest so far: what goes back to the exchange when the bot stops. */
export const loanDebt = ({ coin, loan_amount, total_interest }: WireLoanRecords) => ({
  coin: coin?.toUpperCase() ?? '',
  amount: SafeDecimal.abs(loan_amount).add(SafeDecimal.abs(total_interest)),
});
