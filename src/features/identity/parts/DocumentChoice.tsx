import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { KycDocType } from '@/lib/account/kycVocabulary';
import type { MessageKey } from '@/locales/en';
import { Radio } from '@/ui/choices/Radio';
import { identityIds } from '../testIds';

const { ID_CARD, PASSPORT } = KycDocType;
const KINDS: readonly [KycDocType, MessageKey][] = [
  [ID_CARD, 'kyc_doc_type_id'],
  [PASSPORT, 'kyc_doc_type_pass'],
];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 10 },
    row: {
      minHeight: 52,
      paddingHorizontal: 15,
      paddingVertical: 8,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.secondarySub,
    },
    chosen: { borderColor: theme.zorvik },
  });

interface Props {
  value?: KycDocType;
  onChange: (kind: KycDocType) => void;
}

/** The kinds of document that a user can show. */
export function DocumentChoice({ value, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View role="radiogroup" style={styles.list}>
      {KINDS.map(([kind, name]) => (
        <Radio
          key={kind}
          checked={kind === value}
          iconAlign="right"
          text={$st(name)}
          testID={identityIds.document(kind)}
          style={[styles.row, kind === value && styles.chosen]}
          onChange={() => onChange(kind)}
        />
      ))}
    </View>
  );
}
