/*
 * Opens the app sheet with a title, content and buttons, where the callbacks that are given decide
 * which buttons appear. Each callback receives an onClose function and has to call it, as the
 * sheet leaves the closing to them.
 */
import { useTheme } from '@/core/theme/useTheme';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

/**
 * A component rather than a bare text in getContent: its theme hook then runs in its own render,
 * wherever getContent is called.
 */
function Words() {
  return <Text style={useTheme().style.textAccent}>Any content stands between the title and the buttons.</Text>;
}

export const entry: GalleryEntry = {
  name: 'useSheetWithUI',
  from: '@/ui/sheets/useSheetWithUI',
  use: 'The app sheet with a title, any content and a button for each callback that is given.',
  states: [
    {
      title: 'three buttons',
      render: () => {
        const { open } = useSheetWithUI();
        return (
          <AnswerButton
            onPress={(report) =>
              open({
                title: 'Take profit',
                getContent: () => <Words />,
                height: 320,
                onClose: ({ onClose }) => onClose(),
                onCancel: ({ onClose }) => onClose(),
                // The onClose in the argument closes the sheet; it is not the onClose option
                // above, which answers a button.
                onOk: ({ onClose }) => {
                  report('ok');
                  onClose();
                },
              })
            }
          />
        );
      },
    },
    {
      title: 'one button',
      render: () => {
        const { open } = useSheetWithUI();
        return (
          <AnswerButton
            onPress={() =>
              open({
                title: 'Fees',
                getContent: () => <Words />,
                height: 260,
                okText: 'Got it',
                // With onOk alone there is one button, and okText gives it its words.
                onOk: ({ onClose }) => onClose(),
              })
            }
          />
        );
      },
    },
  ],
};
