/*
 * Covers the screen while transfers run, and offers a way out once the wait gets long. A single
 * timer sets `isLong`, which unlocks both the button and the back press. The counts come from the
 * caller.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useBackPress } from '@/core/navigation/hooks';
import { PButton } from '@/ui/buttons/PButton';
import { ChasingDots } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

/** Time after which users may stop waiting and go on with something else (ms). */
export const PATIENCE = 8000;

const styles = StyleSheet.create({
  screen: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: '#000000A6',
  },
  box: {
    width: 280,
    alignItems: 'center',
    gap: 18,
    padding: 24,
    borderRadius: 16,
    backgroundColor: '#292C33',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '#FFFFFF' },
});

interface Props {
  /** How many transfers have been made. */
  done: number;
  /**
   * Above 1 the text shows the count, such as 2 of 3. A refused transfer doesn't raise `done`, so
   * the count can end below this.
   */
  total: number;
  /**
   * Ends only the waiting: `moveMoney` lets requests that were sent go on.
   */
  onLeave: () => void;
}

/** Covers the app while money is on its way. */
export function TransferProgress({ done, total, onLeave }: Props) {
  const $st = useStr();
  const [isLong, setLong] = useState(false);
  // The empty dependency list keeps new counts from starting the wait again, and the cleanup stops
  // the timer if the overlay goes earlier.
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  // Returns true even before `PATIENCE` is over, so that an early press counts as handled and does
  // nothing.
  useBackPress(() => {
    if (isLong) onLeave();
    return true;
  });
  return (
    <View testID={botIds.moving} style={styles.screen}>
      <View style={styles.box}>
        <ChasingDots size={40} color="#FFFFFF" />
        <Text role="alert" accessibilityLiveRegion="polite" style={styles.text}>
          {total > 1 ? $st('batch_release_progress', { success: done, total }) : $st('transfer_under_way')}
        </Text>
        {isLong && (
          <>
            <Text style={styles.text}>{$st('stop_batch_release_tips')}</Text>
            <PButton testID={botIds.stopWaiting} text={$st('batch_release_cancel')} onPress={onLeave} />
          </>
        )}
      </View>
    </View>
  );
}
