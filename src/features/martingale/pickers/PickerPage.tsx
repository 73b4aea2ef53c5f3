import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { martingaleIds } from '../testIds';

const styles = StyleSheet.create({ body: { gap: 20, paddingTop: 16 } });

interface Props {
  title: string;
  /** Fields for the choice. */
  children: ReactNode;
  /** Figures that follow from the choice. */
  facts?: readonly { title: string; value: string }[];
  /** Hands the choice back. Answers whether the page can close. */
  onSave: () => boolean;
  /** Table below the button that helps to choose. */
  comparison?: ReactNode;
}

/** Sets one parameter of a martingale; nothing is handed back when the user leaves without saving. */
export function PickerPage({ title, children, facts = [], onSave, comparison }: Props) {
  const $st = useStr();
  const goBack = useGoBack();
  const save = () => {
    if (onSave()) goBack();
  };
  return (
    <FormPage header={<NavigationHeader title={title} />} bodyStyle={styles.body}>
      {children}
      {facts.length > 0 && (
        <View>
          {facts.map((fact) => (
            <LeftRightTextRow key={fact.title} leftText={fact.title} rightText={fact.value} />
          ))}
        </View>
      )}
      <PButton type="primary" block testID={martingaleIds.save} text={$st('save_button')} onPress={save} />
      {comparison}
    </FormPage>
  );
}
