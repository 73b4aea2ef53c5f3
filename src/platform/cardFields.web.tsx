import { lazy, Suspense } from 'react';
import type { CardElement, CardFieldsProps } from './cardFields';

export type { CardElement, CardFieldsProps };

/** The card processor's kit is for phones: in a browser only the test build has fields for a card. */
export const HAS_CARD_FIELDS = process.env.EXPO_PUBLIC_USE_BETA === '1';

const TestFields = process.env.EXPO_PUBLIC_USE_BETA === '1' ? lazy(() => import('./testCardFields.web')) : undefined;

export const CardFields = (props: CardFieldsProps) =>
  TestFields ? (
    <Suspense>
      <TestFields {...props} />
    </Suspense>
  ) : null;
