import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Illustration } from '@/ui/icons/Illustration';
import type { IllustrationName } from '@/ui/icons/illustrations';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', paddingTop: 32 },
    title: { marginTop: 20 },
    good: { color: theme.green },
    text: { marginTop: 8, fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
  });

interface Props {
  picture: IllustrationName;
  title: string;
  text: string;
  /** Shows the title in green: the authenticator, phone number or email address guards the account. */
  isGood?: boolean;
}

/** Top of a page about an authenticator, phone number or email address: a picture and the current state. */
export function PictureHead({ picture, title, text, isGood }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.box}>
      <Illustration name={picture} size={120} />
      <CenterTitleText text={title} style={[styles.title, isGood && styles.good]} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}
