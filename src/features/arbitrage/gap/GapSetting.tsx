import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdvancedSettingRow } from '@/features/bots';
import { type ArbitrageBot, swapOf } from '../arbitrageBot';
import { GapLimitField } from './GapLimitField';
import { GapNow } from './GapNow';

const styles = StyleSheet.create({ block: { marginTop: 8 } });

interface Props {
  bot: ArbitrageBot;
  /** Price gap in percent, or `ANY_GAP`. */
  limit: string;
  /** Called with the new limit, or with nothing when the user leaves the limit to the bot again. */
  onChange: (limit: string | undefined) => void;
  isClosing?: boolean;
  /** Key under which it is stored whether the user has this setting open. */
  localStorageKey: string;
}

/**
 * Setting for the price gap at which a running bot trades, with the current gap. Folded away at first, since most users
 * leave it as it is.
 */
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
