/*
 * Shows a choice in the app sheet and reports the key that was confirmed.
 */
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'SelectorSheet',
  from: '@/ui/sheets/SelectorSheet',
  use: 'A choice in the app sheet that is confirmed by OK. Emits its key, undefined for every other way out.',
  states: [
    {
      title: 'choice',
      render: () => {
        // The hook has to run during the draw; the press handler then uses the sheet it returned.
        // SelectorSheet is a plain call, so it is handed the sheet as an argument. Confirming at
        // once reports the default, 'base'.
        const appSheet = useAppSheet();
        return (
          <AnswerButton
            onPress={(report) =>
              SelectorSheet({
                appSheet,
                title: 'Order size in',
                content: 'The other one is worked out from the price.',
                items: [
                  { key: 'base', name: 'BTC' },
                  { key: 'quote', name: 'USDT' },
                ],
                defaultKey: 'base',
              }).subscribe(report)
            }
          />
        );
      },
    },
  ],
};
