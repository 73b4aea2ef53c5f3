/*
 * Demonstrates a sheet that is drawn inside the screen that opens it. The button calls present
 * through a ref, while the sheet's children read the count held by the same render function, so a
 * press inside the open sheet also changes its title.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { type SheetModal, SingleBottomSheetModal } from '@/ui/sheets/SingleBottomSheetModal';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'SingleBottomSheetModal',
  from: '@/ui/sheets/SingleBottomSheetModal',
  use: 'A sheet that a screen draws with its own state and opens by its handle.',
  states: [
    {
      title: 'counts with its screen',
      render: () => {
        // Null until the sheet has mounted, hence the optional call in the press handler.
        const modal = useRef<SheetModal>(null);
        const [count, setCount] = useState(0);
        return (
          <View>
            <AnswerButton onPress={() => modal.current?.present()} />
            <SingleBottomSheetModal ref={modal} snapPoints={[220]}>
              <View style={{ alignItems: 'center' }}>
                <SheetTitle title={`Pressed ${count} times`} />
                <PButton type="primary" text="One more" onPress={() => setCount(count + 1)} />
              </View>
            </SingleBottomSheetModal>
          </View>
        );
      },
    },
  ],
};
