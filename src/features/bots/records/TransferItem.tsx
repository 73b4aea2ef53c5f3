/*
 * Turns one transfer record into a card: its type picks a pair of names, and its direction picks
 * the name within that pair, the sign and the colour.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { botIds } from '../testIds';
import { RecordCard } from './RecordCard';

type Names = Readonly<Record<'in' | 'out', MessageKey>>;

const NAMES: Partial<Record<TransferType, Names>> = {
  [TransferType.investment]: {
    in: 'mtg_add_and_withdraw_history_add_investment',
    out: 'mtg_add_and_withdraw_history_withdraw_investment',
  },
  [TransferType.margin]: { in: 'transfer_type_margin_in', out: 'transfer_type_margin_out' },
};

/** Money that went into a bot or came out of it. */
export function TransferItem({ transferRecord }: { transferRecord: WireTransferRecord }) {
  const theme = useTheme();
  const $st = useStr();
  const { transfer_id, type, direction, amount, coin = '', create_time } = transferRecord;
  // Whatever isn't 'in' counts as going out, and gets the minus sign and the `decrease` colour.
  const isIn = direction === 'in';
  // A type without an entry in the table gives undefined here, and the card then shows its value
  // without a title.
  const name = NAMES[type]?.[isIn ? 'in' : 'out'];
  return (
    <RecordCard
      testID={botIds.transfer(transfer_id)}
      time={Number(create_time)}
      title={name && $st(name)}
      value={`${isIn ? '+' : '-'}${amountText(amount, coin)}`}
      color={isIn ? theme.increase : theme.decrease}
    />
  );
}
