import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { WayRow } from '@/ui/rows/WayRow';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { sharingIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { paddingHorizontal: 24, paddingBottom: 24 },
    items: { gap: 12, marginBottom: 12 },
    item: { minHeight: 52, paddingHorizontal: 16, borderWidth: 1, borderRadius: 12, borderColor: theme.divider },
    chosen: { borderColor: theme.primary },
    title: { fontWeight: '700' },
  });

export interface ShareParam {
  title: string;
  isSelected: boolean;
}

interface ItemProps {
  item: ShareParam;
  testID: string;
  onPress: () => void;
}

function Item({ item, testID, onPress }: ItemProps) {
  const styles = useStyle(createStyles);
  const [isChosen, setChosen] = useState(item.isSelected);
  return (
    <Checkbox
      testID={testID}
      iconAlign="right"
      checked={isChosen}
      text={item.title}
      textStyle={styles.title}
      style={[styles.item, { alignItems: 'center' }, isChosen && styles.chosen]}
      onChange={(next) => {
        setChosen(next);
        onPress();
      }}
    />
  );
}

export interface ShareParamsProps {
  /** Settings of a bot that can be shared. */
  items: readonly ShareParam[];
  /** Called when the user ticks or unticks a setting. */
  onItemPress: (item: ShareParam) => void;
  /** Shares the bot as a picture. This way is only offered if the function is there, and so is the link. */
  onShareImage?: () => void;
  onShareLink?: () => void;
}

/** Sheet in which the user chooses the settings of a bot to share, and how to share them. */
export default function ShareParamsSheet({ items, onItemPress, onShareImage, onShareLink }: ShareParamsProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <SheetScrollView fits contentContainerStyle={styles.sheet}>
      <SheetTitle title={$st('share')} />
      {items.length > 0 && (
        <View style={styles.items}>
          {items.map((item, position) => (
            <Item key={item.title} item={item} testID={sharingIds.param(position)} onPress={() => onItemPress(item)} />
          ))}
        </View>
      )}
      {onShareImage && (
        <WayRow
          testID={sharingIds.paramsPicture}
          icon="picture"
          title={$st('order_share_sheet_image_tips')}
          text={$st('share_params_picture_text')}
          onPress={onShareImage}
        />
      )}
      {onShareLink && (
        <WayRow
          testID={sharingIds.paramsLink}
          icon="copy"
          title={$st('share_trade_order_params')}
          text={$st('share_params_link_text')}
          onPress={onShareLink}
        />
      )}
    </SheetScrollView>
  );
}
