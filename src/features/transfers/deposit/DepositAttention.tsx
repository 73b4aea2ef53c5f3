/*
 * Shows a warning whose words depend on the kind of risk, with a box to tick and a button that
 * leads on. The button stays disabled until the box is ticked, and then tells the owner through
 * onNext. The owner decides what follows; in this folder, DepositAddress shows the address.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { getMemoOrTag } from '@/core/wallet/chains';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { depositIds } from '../testIds';
import { ATTENTION_TEXTS, type DepositLayerType } from './attention';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { alignItems: 'center', gap: 14, padding: 20, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accent },
    tick: { alignSelf: 'flex-start', paddingVertical: 4 },
  });

/**
 * layerType picks the texts, and coinName fills them in.
 */
interface Props {
  layerType: DepositLayerType;
  coinName: string;
  onNext: () => void;
}

/** Warning before an address at which coins are easily lost. The user ticks that they have understood it. */
export function DepositAttention({ layerType, coinName, onNext }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // This is the tick alone. It can be taken back, which disables the button again; the owner's own
  // mark is set by onNext.
  const [isRead, setRead] = useState(false);
  const { content, check } = ATTENTION_TEXTS[layerType];
  // Both texts get the same names, so the warning and the sentence to tick speak of the same coin
  // and the same kind of memo.
  const names = { coin: coinName, tag: getMemoOrTag(coinName) };
  return (
    <View testID={depositIds.attention} style={styles.card}>
      <Icon name="warning" size={36} color={theme.colorPrimary} />
      <CenterTitleText text={$st('deposit_withdraw_memo_attention')} />
      <Text style={styles.text}>{$st(content, names)}</Text>
      <Checkbox
        testID={depositIds.attentionTick}
        text={$st(check, names)}
        checked={isRead}
        style={styles.tick}
        onChange={setRead}
      />
      <PButton
        type="primary"
        block
        testID={depositIds.attentionNext}
        text={$st('deposit_show_address')}
        disabled={!isRead}
        onPress={onNext}
      />
    </View>
  );
}
