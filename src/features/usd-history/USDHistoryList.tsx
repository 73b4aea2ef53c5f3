/*
 * Lists the user's dollar deposits or withdrawals under two selectors, one for the channel and one
 * for the state. The channel decides the source: all deposits together come from a hook of their
 * own, while a single channel or all withdrawals come from useChannelData. The state only filters
 * what that source has loaded, and the result passes through useLiveList to the cards. If some
 * channels are missing from the combined deposits, a warning names them and a tap on it reloads.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { useAllDeposits, useChannelData } from '@/core/wallet/dollarMoves';
import { EChannelType, EOrderStatus, type USDHistoryRecord } from '@/lib/trade/dollarMoves';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { Selector } from '@/ui/selectors/Selector';
import { Notes } from '@/ui/text/Notes';
import { MoveCard, STATE_NAMES } from './MoveCard';
import { usdHistoryIds } from './testIds';

const styles = StyleSheet.create({
  page: { flex: 1 },
  filters: { gap: 10, paddingHorizontal: 16, paddingTop: 12 },
  row: { flexDirection: 'row', gap: 10 },
  filter: { flex: 1 },
  list: { flex: 1 },
  content: { gap: 12, padding: 16 },
});

type Choice<T extends string> = readonly [value: T, name: MessageKey];

/**
 * The order matters: defaultChannel is an index into these lists, so cards, wires and one-time
 * bank payments must keep places 0, 1 and 2 among the deposits. Apple Pay is offered on iOS only
 * and comes last, so the other places are the same on every platform.
 */
const WAYS: Readonly<Record<USDHistoryRecord['type'], readonly Choice<EChannelType>[]>> = {
  deposit: [
    [EChannelType.card_deposit, 'usd_history_card'],
    [EChannelType.wire_deposit, 'usd_history_wire'],
    [EChannelType.stripe_deposit, 'dollar_way_bank_once'],
    [EChannelType.ach_deposit, 'dollar_way_bank_saved'],
    ...(AppConstants.isIos ? [[EChannelType.apple_pay, 'usd_history_apple_pay'] as const] : []),
  ],
  withdraw: [
    [EChannelType.wire_withdraw, 'usd_history_wire'],
    [EChannelType.ach_withdraw, 'deposit_usd_bank_ach_title'],
  ],
};
/**
 * The choice that heads the channel selector, and also the one that counts as no filter.
 */
const ALL = {
  deposit: [EChannelType.all_deposit, 'usd_history_all_deposits'],
  withdraw: [EChannelType.all_withdraw, 'usd_history_all_withdrawals'],
} as const;

const { Complete, Pending, Fail, EarlyCredited, Deducted } = EOrderStatus;
const ANY = 'ANY';
const USUAL = [Complete, Pending, Fail] as const;
/** Channels with more states than the usual ones: only the service behind saved bank accounts knows these. */
const STATES: Partial<Record<EChannelType, readonly EOrderStatus[]>> = {
  all_deposit: [...USUAL, EarlyCredited, Deducted],
  ach_deposit: [...USUAL, EarlyCredited, Deducted],
};

interface Props {
  type: USDHistoryRecord['type'];
  /** Way to deposit whose records show first: 0 for cards, 1 for wires, 2 for bank accounts. All if absent. */
  defaultChannel?: number;
  /**
   * Handed to the list as its header, so it scrolls with the records while the filters stay in
   * place above.
   */
  Header?: () => ReactNode;
}

/** The user's deposits or withdrawals of dollars: all of them, or those of one way or state. */
export default function USDHistoryList({ type, defaultChannel, Header }: Props) {
  const $st = useStr();
  // Without defaultChannel the index is -1, which no array has, so the lookup falls through to the
  // channel for everything; an index past the end does the same. With type "deposit" and 1 it
  // starts at wires. useState reads this only on mount, so a later change of type or
  // defaultChannel needs a new instance.
  const [channel, setChannel] = useState<EChannelType>(WAYS[type][defaultChannel ?? -1]?.[0] ?? ALL[type][0]);
  const [status, setStatus] = useState<EOrderStatus | typeof ANY>(ANY);
  const isAll = channel === EChannelType.all_deposit;
  // Both hooks are called on every render, as React requires; their arguments say which of the two
  // is wanted.
  const deposits = useAllDeposits(isAll);
  const ofChannel = useChannelData(isAll ? undefined : channel);
  // Brings both sources to one shape, with the records directly in data, so the code below needn't
  // know which is in use.
  const moves = isAll ? { ...deposits, data: deposits.data?.moves } : ofChannel;
  const missing = (isAll && deposits.data?.missing) || [];
  // While nothing has loaded, data stays undefined and isn't turned into an empty list, which
  // would look like a history without records.
  const shown = status === ANY ? moves.data : moves.data?.filter((move) => move.status === status);

  const list = useLiveList({ ...moves, data: shown });

  // The state is reset because the next channel may not offer it: Deducted exists for saved bank
  // accounts but not for cards, where it would leave the selector with a value outside its
  // options.
  const choose = (next: EChannelType) => {
    setChannel(next);
    setStatus(ANY);
  };
  // Decides only the text of an empty list: nothing that fits the filter, or nothing at all.
  const isFiltered = channel !== ALL[type][0] || status !== ANY;
  const ways: readonly Choice<EChannelType>[] = [ALL[type], ...WAYS[type]];
  const states = [
    [ANY, 'usd_history_all_status'] as const,
    ...(STATES[channel] ?? USUAL).map((each) => [each, STATE_NAMES[each]] as const),
  ];
  // Outside iOS Apple Pay isn't among the ways, so when its deposits are missing, its name comes
  // from the fallback.
  const nameOf = (way: EChannelType) => $st(ways.find(([value]) => value === way)?.[1] ?? 'usd_history_apple_pay');
  const optionsOf = (choices: readonly Choice<string>[]) =>
    choices.map(([value, name]) => ({ value, label: $st(name) }));
  return (
    <View style={styles.page}>
      <View style={styles.filters}>
        <View style={styles.row}>
          <View style={styles.filter}>
            <Selector
              testID={usdHistoryIds.channel}
              title={$st('usd_history_channel')}
              value={channel}
              options={optionsOf(ways)}
              onChange={(value) => choose(value as EChannelType)}
            />
          </View>
          <View style={styles.filter}>
            <Selector
              testID={usdHistoryIds.status}
              title={$st('usd_history_status')}
              value={status}
              options={optionsOf(states)}
              onChange={(value) => setStatus(value as EOrderStatus)}
            />
          </View>
        </View>
        {missing.length > 0 && (
          <TouchableOpacity testID={usdHistoryIds.missing} onPress={deposits.reload}>
            <Notes isWarning lines={[$st('usd_history_missing', { ways: missing.map(nameOf).join(', ') })]} />
          </TouchableOpacity>
        )}
      </View>
      <RefreshFlatList
        // With a key for each choice, another list begins at its top.
        key={`${channel} ${status}`}
        {...list}
        ListHeaderComponent={Header}
        footerEmptyDataText={$st(isFiltered ? 'usd_history_none_like_this' : 'usd_history_none')}
        keyExtractor={({ orderId }) => orderId}
        renderItem={({ item }) => <MoveCard move={item} onChanged={moves.reload} />}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </View>
  );
}
