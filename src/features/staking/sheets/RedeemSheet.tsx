/*
 * Lets the user pick one active stake, asks the service for the fee of redeeming it, and hands
 * both to `useConfirmRedeem`. The choice is held as a `txid` and looked up in the current list at
 * each render, so a list that is read again may change its order without moving the choice. The
 * fee is requested under a key with the same `txid`, which ties it to the checked row. Until that
 * fee is known, the redeem button stays disabled.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useAnswer } from '@/lib/common/streamHooks';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { ActiveStakeRecord } from '@/lib/earn/stakingFigures';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { listIds } from '@/ui/lists/testIds';
import { Loaded } from '@/ui/loading/Loaded';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useActiveStaking } from '../product/useStakedProduct';
import type { Product } from '../routes';
import { coinText, stakeName } from '../stakingTexts';
import { stakingIds } from '../testIds';
import { StakeRow, StakeTitles } from './StakeRow';
import { useConfirmRedeem } from './useConfirmRedeem';

const HEIGHT = 160;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24, paddingBottom: 28 },
    fee: { marginTop: 16 },
    retry: { minHeight: 44, justifyContent: 'center' },
    retryText: { fontSize: 13, lineHeight: 18, color: theme.warning },
    buttons: { marginTop: 20 },
  });

/** Fee for redeeming one stake. The fee of another stake never shows in its place. */
function Penalty({ of, coin }: { of: ReturnType<typeof useAnswer<string>>; coin: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { data, failure, reload } = of;
  // Comes before the fee row, so that a failed read offers another try instead of a row without an
  // amount.
  if (failure) {
    return (
      <TouchableOpacity testID={listIds.retry} style={styles.retry} onPress={reload}>
        <Text style={styles.retryText}>{$st('staking_penalty_failed')}</Text>
      </TouchableOpacity>
    );
  }
  // An unknown fee must not pass for a free one, hence the check for undefined. '0' gives the text
  // for no fee, '0.5' with ETH gives "0.5 ETH", and undefined goes on to `coinText` while the
  // answer is awaited.
  const isFree = data !== undefined && !new SafeDecimal(data).gt(0);
  return (
    <View testID={stakingIds.penalty} style={styles.fee}>
      <LeftRightTextRow
        leftText={$st('fm_staking_confirm_redeem_fee')}
        rightText={isFree ? $st('staking_no_fee') : coinText(data, coin)}
      />
    </View>
  );
}

function StakeChooseList({ stakes }: { stakes: readonly ActiveStakeRecord[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const confirm = useConfirmRedeem();
  // Undefined until the user presses a row, and then the first stake counts as chosen. The same
  // happens if the chosen stake leaves the list: with 'b' chosen, a change from a, b to a alone
  // checks 'a' and asks for its fee.
  const [chosen, choose] = useState<string>();
  // A list that is read again keeps the choice.
  const stake = stakes.find(({ txid }) => txid === chosen) ?? stakes[0];
  // The `txid` in the key makes each stake a question of its own, so the answer for the previous
  // one isn't shown for the next. The hook has to run at each render, so it stands before the
  // early return and must cope with a missing stake.
  const penalty = useAnswer(`penalty ${stake?.txid}`, () => StakingApi.getPenalty(stake?.txid ?? ''));
  if (!stake) return null;
  return (
    <>
      <StakeTitles />
      <View role="radiogroup" aria-label={$st('fm_staking_staking_redeem')}>
        {stakes.map((each, position) => (
          <TouchableOpacity
            key={each.txid}
            testID={stakingIds.stakeAt(position)}
            accessibilityRole="radio"
            accessibilityLabel={stakeName($st, each, now())}
            aria-checked={each === stake}
            onPress={() => choose(each.txid)}
          >
            <StakeRow stake={each} isChosen={each === stake}>
              <Icon name={each === stake ? 'ic_check_circle2' : 'ic_uncheck'} size={20} />
            </StakeRow>
          </TouchableOpacity>
        ))}
      </View>
      <Penalty of={penalty} coin={stake.coin} />
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('trade_cancel'), onPress: sheet.dismissAll },
          {
            text: $st('redeem'),
            disabled: penalty.data === undefined,
            // Passes on the very fee that is on screen, so that the confirmation can tell whether
            // it has changed since. The check repeats the one in `disabled` because that one
            // doesn't narrow the type here.
            onPress: () => penalty.data !== undefined && confirm(stake, penalty.data),
          },
        ]}
      />
    </>
  );
}

/** Lets the user choose the stake that they redeem, with the fee for it. */
export function FMStakingRedeemView({ product }: { product: Product }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The same read as on the product page, so a `stakingChanged` reloads this list too while the
  // sheet is open.
  const stakes = useActiveStaking(product);
  return (
    <SheetScrollView fits contentContainerStyle={styles.body}>
      <SheetTitle title={$st('fm_redeem_dialog_title', { coin: product.coin })} />
      <Loaded of={stakes} height={HEIGHT} empty={$st('fm_redeem_no_redeemable_asset')}>
        {(list) => <StakeChooseList stakes={list} />}
      </Loaded>
    </SheetScrollView>
  );
}
