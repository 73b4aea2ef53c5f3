import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppEnvVersion } from '@/core/host/HostConfigInitManager';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { SRMultiIndexTrading } from './SRMultiIndexTrading';
import { SRMultiManualTrading } from './SRMultiManualTrading';

const styles = StyleSheet.create({ form: { gap: 20 }, hidden: { display: 'none' } });

const Way = { index: 0, manual: 1 } as const;

/** Form for a portfolio of several coins. In the first edition the user can also take a published one. */
export function SRMultiTrading(props: BotCreateFormProps) {
  const $st = useStr();
  const { isV1 } = useAppEnvVersion();
  const [way, setWay] = useState<number>(props.followOrder ? Way.manual : Way.index);
  if (!isV1) return <SRMultiManualTrading {...props} />;
  // The form that isn't chosen is only hidden, so that it keeps what was filled in.
  return (
    <View style={styles.form}>
      <SliderTopBar
        items={[{ text: $st('sr_preset_index') }, { text: $st('sr_customize') }]}
        index={way}
        onSelected={setWay}
      />
      <View style={way !== Way.index && styles.hidden}>
        <SRMultiIndexTrading {...props} />
      </View>
      <View style={way !== Way.manual && styles.hidden}>
        <SRMultiManualTrading {...props} />
      </View>
    </View>
  );
}
