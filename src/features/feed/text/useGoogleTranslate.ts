import { useEffect, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import { useLocale } from '@/core/i18n/useTranslators';
import { feedCalls } from '@/lib/trade/api/feedCalls';

interface Translation {
  /** Language and text of the original. */
  of: string;
  text: string;
}

/**
 * Translates what a user wrote into the reader's language, once the reader asks for it. After a failure they can ask
 * again.
 */
export function useGoogleTranslate(content: string) {
  const locale = useLocale();
  const name = `${locale} ${content}`;
  const [translation, setTranslation] = useState<Translation>();
  const request = useRef<Subscription>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text, or another language, ends the request
  useEffect(() => () => request.current?.unsubscribe(), [name]);
  const known = translation?.of === name ? translation : undefined;
  return {
    /** The translation; empty until it is there. */
    translatedContent: known?.text ?? '',
    translating: known?.text === '',
    onPressTranslate: () => {
      // A second press can come before the first one is drawn.
      if (known || request.current?.closed === false) return;
      setTranslation({ of: name, text: '' });
      request.current = feedCalls.translate(content, locale).subscribe({
        next: (text) => setTranslation({ of: name, text: text || content }),
        error: () => setTranslation(undefined),
      });
    },
  };
}
