/*
 * Opens an alert that holds an illustration and has its buttons hidden. With no button to press,
 * dismissAble is what lets people close it by a tap beside it.
 */
import { View } from 'react-native';
import { ZorvikAlert } from '@/ui/alerts/ZorvikAlert';
import { Illustration } from '@/ui/icons/Illustration';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'ZorvikAlert',
  from: '@/ui/alerts/ZorvikAlert',
  use: 'An alert that may hold a view of its own, hide its buttons and close by a tap beside it.',
  states: [
    {
      title: 'own view, no buttons',
      render: () => (
        <AnswerButton
          onPress={(report) =>
            ZorvikAlert.show({
              title: 'Nothing here yet',
              contentView: (
                <View style={{ alignItems: 'center' }}>
                  <Illustration name="listEmpty" size={122} />
                </View>
              ),
              hideActions: true,
              dismissAble: true,
              // This alert answers by callback and not by stream, so the reported word is chosen
              // here.
              onCancel: () => report('closed'),
            })
          }
        />
      ),
    },
  ],
};
