import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdvancedSettingRow } from '@/features/bots';
import { type ArbitrageBot, swapOf } from '../arbitrageBot';
import { GapLimitField } from './GapLimitField';
import { GapNow } from './GapNow';

const styles = StyleSheet.create({ block: { marginTop: 8 } });

interface Props {
  bot: ArbitrageBot;
  /** In percent, or `ANY_GAP`. */
  limit: string;
  /** Nothing when the user leaves it to the bot again. */
  onChange: (limit: string | undefined) => void;
  isClosing?: boolean;
  /** Remembers whether the user works with it. */
  localStorageKey: string;
}

/** The price gap at which a running bot trades for its owner, with the gap of now. Most people leave it as it is. */
export function GapSetting({ bot, limit, onChange, isClosing = false, localStorageKey }: Props) {
  const [isOpen, setOpen] = useState(false);
  const toggle = (opens: boolean) => {
    setOpen(opens);
    if (!opens) onChange(undefined);
  };
  return (
    <View style={styles.block}>
      <AdvancedSettingRow localStorageKey={localStorageKey} isAdvanced={isOpen} onIsAdvancedChanged={toggle} />
      {isOpen && <GapLimitField value={limit} onChange={onChange} offersAny isClosing={isClosing} />}
      <GapNow spot={bot} swap={swapOf(bot)} limit={limit} isClosing={isClosing} />
    </View>
  );
}
