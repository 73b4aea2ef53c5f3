import { lazy, Suspense } from 'react';
import type { CardElement, CardFieldsProps } from './cardFields';

export type { CardElement, CardFieldsProps };

/** The processor's kit is for phones. */
export const HAS_CARD_FIELDS = process.env.EXPO_PUBLIC_USE_BETA === '1';

const TestFields = process.env.EXPO_PUBLIC_USE_BETA === '1' ? lazy(() => import('./testCardFields.web')) : undefined;

export const CardFields = (props: CardFieldsProps) =>
  TestFields ? (
    <Suspense>
      <TestFields {...props} />
    </Suspense>
  ) : null;
