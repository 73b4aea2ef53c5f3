/*
 * Checks where the back button of the review page leads, on a stack of pages that render nothing
 * around it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { headerIds } from '@/ui/headers/testIds';
import { openStack } from '@/ui/testing';
import KycLevelTwoResultPage from './KycLevelTwoResultPage';

const Page = () => null;

it.each([
  ['SupportPage', 'SupportPage'],
  ['Security', 'main'],
] as const)('whoever was asked to verify on %s goes on to %s', async (began, next) => {
  openStack({ [began]: Page, KycResultPage: Page, KYCLevelTwoResult: KycLevelTwoResultPage });
  // The pages are opened one after the other, each in its own `act`, so that the stack has the
  // order of a real visit.
  for (const page of [began, 'KycResultPage', 'KYCLevelTwoResult'] as const) await act(async () => navigate(page));
  await act(async () => fireEvent.press(screen.getByTestId(headerIds.back)));
  expect(navigationRef.getCurrentRoute()?.name).toBe(next);
});
