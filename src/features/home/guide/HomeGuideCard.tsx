/*
 * Lays out a card with a picture, a text with highlighted words and one or two buttons. The
 * content comes from `guideData`; the type only chooses the drawn picture and adds a label on the
 * login card. A picture from the network is preferred, and the drawn one steps in if there is no
 * address or loading fails. Pressed buttons are handed to the action from useGuideAction.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { homeIds } from '../testIds';
import { GuidePicture } from './GuidePicture';
import type { CommonGuideType, GuideButton, HomeGuideData } from './guides';
import { HighlightedText } from './HighlightedText';
import { useGuideAction } from './useGuideAction';

/**
 * Two buttons of 146 and their gap of 10 take 302. In a card 320 wide the padding leaves 288, so
 * `flexShrink` narrows each button to 139.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { alignSelf: 'stretch', alignItems: 'center', paddingHorizontal: 16 },
    picture: { width: 200, height: 200 },
    texts: { marginTop: 12 },
    desc: {
      fontSize: 16,
      lineHeight: 22,
      fontWeight: '700',
      textAlign: 'center',
      color: theme.c_000000_FFFFFF,
    },
    tag: {
      alignSelf: 'flex-end',
      marginBottom: 2,
      paddingHorizontal: 6,
      borderRadius: 8,
      borderBottomLeftRadius: 0,
      backgroundColor: theme.primary,
    },
    tagText: { fontSize: 10, lineHeight: 15, fontWeight: '500', color: '#FFFFFF' },
    buttons: { maxWidth: '100%', marginVertical: 16, flexDirection: 'row', gap: 10 },
    two: { width: 146, flexShrink: 1 },
    one: { width: 'auto', minWidth: 136, paddingHorizontal: 20 },
    outlined: { borderWidth: 1, borderColor: theme.primary, backgroundColor: 'transparent' },
  });

/**
 * A pair is shown only if both left and right exist, and it then wins over a centre button. With
 * just one of the two, the centre button is drawn if there is one, otherwise the row stays empty.
 */
function Buttons({ left, right, center }: Pick<HomeGuideData, 'left' | 'right' | 'center'>) {
  const styles = useStyle(createStyles);
  const act = useGuideAction();
  // The place decides the look: left is outlined, the others are filled, and a centre button grows
  // with its text from a minimum of 136.
  const draw = (place: 'left' | 'right' | 'center', button: GuideButton) => (
    <PButton
      type={place === 'left' ? 'default' : 'primary'}
      text={button.title}
      testID={homeIds.guideButton(place)}
      style={[place === 'center' ? styles.one : styles.two, place === 'left' && styles.outlined]}
      onPress={() => act(button)}
    />
  );
  return (
    <View style={styles.buttons}>
      {left && right ? (
        <>
          {draw('left', left)}
          {draw('right', right)}
        </>
      ) : (
        center && draw('center', center)
      )}
    </View>
  );
}

interface Props {
  guideType: CommonGuideType;
  guideData: HomeGuideData;
  /** Most lines of the card's text. Without it, the whole text shows. */
  numberOfLines?: number;
}

/** Card for one step of getting started: what the step brings, and the buttons that lead to it. */
export function HomeGuideCard({ guideType, guideData, numberOfLines }: Props) {
  const styles = useStyle(createStyles);
  const { isDark } = useTheme();
  const $st = useStr();
  // Each theme has its own picture, and a missing one isn't replaced by that of the other theme.
  const uri = isDark ? guideData.img_d : guideData.img_l;
  // Remembers the address that failed, not just that something failed. If the light picture can't
  // be loaded, the drawn one appears, but after a switch to the dark theme the other address
  // differs from `missing` and is tried. This also keeps a failed image from being mounted again
  // at each render.
  const [missing, setMissing] = useState<string>();
  return (
    <View style={styles.card}>
      {uri && uri !== missing ? (
        <Image source={{ uri }} resizeMode="contain" style={styles.picture} onError={() => setMissing(uri)} />
      ) : (
        <GuidePicture type={guideType} />
      )}
      <View style={styles.texts}>
        {guideType === 'login' && (
          <View style={styles.tag}>
            <Text style={styles.tagText}>{$st('home_login_activity_tag')}</Text>
          </View>
        )}
        <HighlightedText
          numberOfLines={numberOfLines}
          text={guideData.desc ?? ''}
          highlight={guideData.highlight}
          style={styles.desc}
        />
      </View>
      <Buttons {...guideData} />
    </View>
  );
}
