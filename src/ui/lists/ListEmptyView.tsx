import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '../buttons/PButton';
import { Text } from '../text/Text';
import { ListNotice, PICTURE_SIZE } from './ListNotice';
import { listIds } from './testIds';

const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  column: { alignItems: 'center' },
  button: { marginTop: 30 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '400' },
});

interface ListEmptyViewProps {
  text: string;
  /** Whether the text answers what the user is typing. Screen readers then say it as soon as it appears. */
  isAnswer?: boolean;
  buttonText?: string;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  imageScale?: number;
}

/** Notice for an empty list, with a button to fill it if there is one. */
export function ListEmptyView({ text, isAnswer, buttonText, onPress, style, imageScale = 1 }: ListEmptyViewProps) {
  return (
    <View style={[styles.column, style]} testID={listIds.empty}>
      <ListNotice text={text} isAnswer={isAnswer} size={PICTURE_SIZE * imageScale} />
      {buttonText && onPress && <PButton type="cancelV2" text={buttonText} onPress={onPress} style={styles.button} />}
    </View>
  );
}

interface NoDataViewProps {
  showImage?: boolean;
  text?: string;
  containerStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** Notice for figures or a chart without data. */
export function NoDataView({ showImage = false, text, containerStyle, imageStyle, textStyle }: NoDataViewProps) {
  const theme = useTheme();
  const $st = useStr();
  const shown = text ?? $st('no_data');
  const { width } = StyleSheet.flatten(imageStyle) ?? {};
  return (
    <View style={[styles.fill, containerStyle]} testID={listIds.empty}>
      {showImage ? (
        <ListNotice
          picture="noData"
          text={shown}
          size={typeof width === 'number' ? width : undefined}
          textStyle={textStyle}
        />
      ) : (
        <Text style={[styles.text, { color: theme.accentSub }, textStyle]}>{shown}</Text>
      )}
    </View>
  );
}
