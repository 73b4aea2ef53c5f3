/*
 * Fetches a file of questions from the remote configuration and gives it to components, read by
 * `readFaqFile`. The name serves as path, as key of the answer and as label of the retries:
 * `FAQConfigName.support_faq` asks for `/support_FAQ.json`.
 */
import { map } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { useLocale } from '@/core/i18n/useTranslators';
import { expecting } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useAnswer } from '@/lib/common/streamHooks';
import { answerOf, readFaqFile } from './questions';

export const FAQConfigName = { FAQ: 'zorvik_us_FAQ', support_faq: 'support_FAQ' } as const;
export type FAQConfigName = (typeof FAQConfigName)[keyof typeof FAQConfigName];

const RETRIES = 2;

export const useFAQData = (name: FAQConfigName) =>
  useAnswer(name, () =>
    requestWithRetry(() => fetchConfigFile(`/${name}.json`).pipe(map(expecting(readFaqFile))), {
      name,
      maxRetryCount: RETRIES,
    }),
  );

/** Address of the answer to the question with a key; nothing until it is known. */
export function useSupportAnswer(key: string): string | undefined {
  const locale = useLocale();
  const { data } = useFAQData(FAQConfigName.support_faq);
  // Also undefined when no question in the chosen language has the key, so a caller can't tell
  // that from loading.
  return data && answerOf(data, locale, key);
}
