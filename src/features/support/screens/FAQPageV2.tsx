/*
 * Puts the list of frequent questions, without a set of its own choosing, under a title.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { TitledPage } from '@/ui/layout/TitledPage';
import { FAQList } from '../faq/FAQList';

export default function FAQPageV2() {
  const $st = useStr();
  return (
    <TitledPage title={$st('account_FAQ')}>
      <FAQList />
    </TitledPage>
  );
}
