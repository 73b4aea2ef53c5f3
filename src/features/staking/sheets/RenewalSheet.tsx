/*
 * Lists the active stakes of a product, each with a switch that tells the service whether the
 * stake renews itself. Each row keeps its own attempt and its own pending wish, so what one switch
 * shows doesn't depend on a change in another row. A switch draws its value from the stake's
 * `repeat` or, for a while, from the wish, which is tied to the record object it was made for.
 * Once the list is read again and brings new objects, `repeat` counts again.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { type ActiveStakeRecord, isOver } from '@/lib/earn/stakingFigures';
import { PButton } from '@/ui/buttons/PButton';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { Loaded } from '@/ui/loading/Loaded';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useActiveStaking } from '../product/useStakedProduct';
import type { Product } from '../routes';
import { stakeName } from '../stakingTexts';
import { stakingIds } from '../testIds';
import { useStakingChange } from '../useStakingChange';
import { StakeRow, StakeTitles } from './StakeRow';

const HEIGHT = 160;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24, paddingBottom: 28 },
    text: { marginVertical: 12, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    close: { alignSelf: 'center', marginTop: 12 },
  });

interface ItemProps {
  stake: ActiveStakeRecord;
  position: number;
}

/**
 * Stake with a switch for its renewal. The switch shows what the service says or, during a change, what it is being
 * told.
 */
function RestakeSettingItem({ stake, position }: ItemProps) {
  const $st = useStr();
  const change = useStakingChange();
  const [isBusy, run] = useOneAttempt();
  /** The user's change, which counts until the list has been read again. */
  const [wish, setWish] = useState<{ of: ActiveStakeRecord; renews: boolean }>();
  const renew = (renews: boolean) =>
    run(async () => {
      // Set before the request, so that the switch moves at once. Otherwise it would show the old
      // `repeat` until the answer came.
      setWish({ of: stake, renews });
      const outcome = await change({
        request: StakingApi.updateStake(stake.txid, renews),
        // `isOn` is the service's answer and not the value asked for, so the message tells what
        // now holds.
        done: (isOn) => $st(isOn ? 'fm_staking_repeat_enabled' : 'fm_staking_repeat_disabled'),
        unknown: { text: $st('staking_renewal_unknown') },
      });
      // After success the answer bridges the time until the list is read again: with `repeat`
      // false and an answer of true, the switch stays on although the record still says false. Any
      // other outcome drops the wish, and the switch goes back to `repeat`.
      setWish(outcome.state === 'done' ? { of: stake, renews: outcome.answer } : undefined);
    });
  // While the change runs, the wish counts even if a new record arrives for the stake, so the
  // switch doesn't jump back midway. Afterwards it counts only for the record it was made for. A
  // stake that is over can't be switched any more.
  return (
    <StakeRow stake={stake}>
      <ZorvikSwitch
        testID={stakingIds.renews(position)}
        accessibilityLabel={`${$st('staking_renews')}: ${stakeName($st, stake, now())}`}
        disabled={isBusy || isOver(stake, now())}
        value={wish && (isBusy || wish.of === stake) ? wish.renews : stake.repeat}
        onValueChange={renew}
      />
    </StakeRow>
  );
}

/** Sheet on which the user decides which stakes of a product renew themselves. */
export function FMStakingSettingView({ product }: { product: Product }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const stakes = useActiveStaking(product);
  // The rows below are keyed by `txid`, so a pending wish stays with its stake when the list comes
  // back in another order.
  return (
    <SheetScrollView fits contentContainerStyle={styles.body}>
      <SheetTitle title={$st('fm_staking_repeat_setting')} />
      <StakeTitles end={$st('staking_renews')} />
      <Loaded of={stakes} height={HEIGHT} empty={$st('fm_redeem_no_redeemable_asset')}>
        {(list) =>
          list.map((stake, position) => <RestakeSettingItem key={stake.txid} stake={stake} position={position} />)
        }
      </Loaded>
      <Text style={styles.text}>{$st('staking_renewal_text')}</Text>
      <PButton type="close" style={styles.close} onPress={sheet.dismissAll} />
    </SheetScrollView>
  );
}
