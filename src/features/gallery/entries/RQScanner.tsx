/*
 * Opens the scanner page from a button. The import of the tools feature takes no names from it and
 * is there for what loading it does.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import '@/features/tools';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'RQScanner',
  from: 'navigate(MainRouterName.RQScanner, { title, bottomDesc, onResult })',
  use: 'A page that reads one QR code: with the camera, from a picture, or as typed text where there is no camera.',
  states: [
    {
      title: 'address',
      // The button's report travels as onResult, so what the page reads shows up at the button.
      render: () => (
        <AnswerButton
          onPress={(report) => navigate(MainRouterName.RQScanner, { title: 'Scan an address', onResult: report })}
        />
      ),
    },
  ],
};
