/*
 * Adds pictures and a round close button to `LabelButton`. A call takes one of three ways: the
 * close button, the plain label button, or the label button with a `renderSide` built from the
 * given pictures.
 */
import { memo } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Icon, Picture, type PictureSource } from '../icons/Icon';
import { LabelButton, type LabelButtonProps } from './LabelButton';

export { PButtonType } from './LabelButton';

import { TouchableOpacity } from './TouchableOpacity';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    close: {
      width: 46,
      height: 46,
      borderRadius: 23,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.divider,
    },
  });

/**
 * `renderSide` is left out because `PButton` makes it from the two images.
 */
export interface PButtonProps extends Omit<LabelButtonProps, 'renderSide'> {
  leftImage?: PictureSource;
  rightImage?: PictureSource;
  leftImageStyle?: StyleProp<ImageStyle>;
  rightImageStyle?: StyleProp<ImageStyle>;
}

function CloseButton({ onPress, style, testID, accessibilityLabel }: PButtonProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The press event is held back from the caller. Without `onPress` the value stays undefined, and
  // `TouchableOpacity` then draws a plain view.
  return (
    <TouchableOpacity
      accessibilityLabel={accessibilityLabel ?? $st('close_page')}
      testID={testID}
      style={[styles.close, style]}
      onPress={onPress && (() => onPress())}
    >
      <Icon name="close" size={20} />
    </TouchableOpacity>
  );
}

/** The app's button. All buttons share this one shape. */
export const PButton = memo(function PButton(props: PButtonProps) {
  // This check comes first because `LabelButton` has no look for 'close' and would draw the
  // default one.
  if (props.type === 'close') return <CloseButton {...props} />;
  const { leftImage, rightImage, leftImageStyle, rightImageStyle, ...label } = props;
  if (!leftImage && !rightImage) return <LabelButton {...label} />;
  const sides = { left: [leftImage, leftImageStyle], right: [rightImage, rightImageStyle] } as const;
  return (
    <LabelButton
      {...label}
      renderSide={(side, color) => {
        // With only `leftImage` given, the source for 'right' is undefined, so nothing is drawn
        // there.
        const [source, style] = sides[side];
        return source && <Picture source={source} size={11} color={color} style={style} />;
      }}
    />
  );
});
