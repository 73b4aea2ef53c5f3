/*
 * Asks which processor takes new cards and shows the form for it once the answer is there. Both
 * forms hand their finished card to the same save function.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useAnswer } from '@/lib/common/streamHooks';
import { requestCardProcessor } from '@/lib/trade/cards';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { CheckoutCardForm } from './CheckoutCardForm';
import { CircleCardForm } from './CircleCardForm';
import { useSaveCard } from './useSaveCard';

const styles = StyleSheet.create({ form: { gap: 16, flexGrow: 1 } });

/** Page for adding a debit card, with the form of the processor that takes new cards. */
export default function AddCardPage() {
  const $st = useStr();
  const save = useSaveCard();
  const processor = useAnswer('card processor', requestCardProcessor);
  // The second form is the fallback for each name but 'CIRCLE', so a third processor needs a
  // branch of its own here.
  return (
    <FormPage header={<NavigationHeader title={$st('card_add_title')} />} bodyStyle={styles.form}>
      <Loaded of={processor}>
        {(name) => (name === 'CIRCLE' ? <CircleCardForm onSubmit={save} /> : <CheckoutCardForm onSubmit={save} />)}
      </Loaded>
    </FormPage>
  );
}
