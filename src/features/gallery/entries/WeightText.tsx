/*
 * Shows six related text components, each in a state of its own and without any reaction to
 * presses. Colours reach them in two ways: some samples read one from useTheme and pass it on,
 * while ThemeFontText is told a key or a number and finds the colour by itself.
 */
import { View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { CurrencyText } from '@/ui/text/CurrencyText';
import { NumberText } from '@/ui/text/NumberText';
import { TagView } from '@/ui/text/TagView';
import { ThemeFontText } from '@/ui/text/ThemeFontText';
import { WeightText } from '@/ui/text/WeightText';
import type { GalleryEntry } from '../entry';

const texts = { balance: 'Total balance', named: 'A colour by its name', rising: 'Rising', falling: 'Falling' };

export const entry: GalleryEntry = {
  name: 'WeightText',
  from: '@/ui/text/WeightText',
  use: 'A text whose weight looks the same on all phones. Beside it: CurrencyText, ThemeFontText, NumberText, CenterTitleText and TagView, each in a module of its name.',
  states: [
    {
      title: 'WeightText',
      // useTheme is a hook called within the style, so this function has to run during a render.
      render: () => (
        <WeightText fontWeight="bold" style={{ fontSize: 16, color: useTheme().accent }}>
          {texts.balance}
        </WeightText>
      ),
    },
    {
      title: 'CurrencyText',
      // The amount arrives as a finished string with its comma, and nothing here formats it.
      // Amount and currency have separate styles, 24 against 12, so the currency can step back.
      render: () => {
        const { accent, accentSub } = useTheme();
        return (
          <CurrencyText
            text="12,480.55"
            currency="USD"
            textStyle={{ fontSize: 24, fontWeight: '700', color: accent }}
            currencyStyle={{ fontSize: 12, color: accentSub }}
          />
        );
      },
    },
    {
      title: 'ThemeFontText',
      // The first text names its colour by a theme key. The other two name none and pass a number
      // whose sign gives the direction, 1 for rising and -1 for falling.
      render: () => (
        <>
          <ThemeFontText fontSize={14} textThemeColorKey="accentSub">
            {texts.named}
          </ThemeFontText>
          <ThemeFontText fontSize={14} useRiseAndFallColor judgeRiseAndFallColorValue={1}>
            {texts.rising}
          </ThemeFontText>
          <ThemeFontText fontSize={14} useRiseAndFallColor judgeRiseAndFallColorValue={-1}>
            {texts.falling}
          </ThemeFontText>
        </>
      ),
    },
    {
      title: 'NumberText',
      // The main text is the lower one: 'Balance' at size 20 stands under 'USD' at 11.
      render: () => (
        <NumberText
          bottomText="Balance"
          topText="USD"
          bottomTextStyle={{ fontSize: 20 }}
          topTextStyle={{ fontSize: 11 }}
        />
      ),
    },
    { title: 'CenterTitleText', render: () => <CenterTitleText text="Choose how to verify" /> },
    {
      title: 'TagView',
      // The row keeps the tags at their own width, where a column would stretch them by default.
      // The first tag has TagView's own colours; the second replaces those of background and
      // title.
      render: () => (
        <View style={{ flexDirection: 'row' }}>
          <TagView tag={{ title: 'Spot' }} />
          <TagView tag={{ title: 'New' }} backgroundColor={useTheme().primarySub} titleColor={useTheme().primary} />
        </View>
      ),
    },
  ],
};
