/*
 * Shows the questions that the current user may see, each section as an optional heading over a
 * card of rows. The file goes from `useFAQData` through `sectionsFor`, which picks the language
 * and drops what needs a sign-in, to `Loaded`, which gets the sections in place of the raw file.
 * `headerComponent` stands outside `Loaded`, so it shows whatever the state of the request.
 */
import { Fragment, type ReactElement } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { FAQItem } from './FAQItem';
import { sectionsFor } from './questions';
import { FAQConfigName, useFAQData } from './useFAQData';

const ROOM = 240;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingHorizontal: 16, paddingBottom: 31 },
    title: { marginTop: 24, marginBottom: 10, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    card: { borderRadius: 8, overflow: 'hidden', backgroundColor: theme.card },
    line: { marginHorizontal: 18 },
  });

interface Props {
  configName?: FAQConfigName;
  headerComponent?: ReactElement;
}

/** List of frequently asked questions, by subject. */
export function FAQList({ configName = FAQConfigName.FAQ, headerComponent }: Props) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const { card } = useTheme();
  const locale = useLocale();
  const { userId } = useAccountInfo();
  const file = useFAQData(configName);
  // Undefined until the file is there, then an array, which is empty if nothing is left for this
  // user. It is worked out anew on each render, so a change of language or a sign-in shows at
  // once. For a visitor, a file whose questions all have `needLogin` gives [].
  const sections = file.data && sectionsFor(file.data, locale, !!userId);
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {headerComponent}
      <Loaded of={{ ...file, data: sections }} height={ROOM} empty={$st('no_data')}>
        {(known) =>
          known.map(({ title, data }) => (
            <Fragment key={title ?? data[0]?.title}>
              {title !== undefined && (
                <Text role="heading" style={styles.title}>
                  {title}
                </Text>
              )}
              <View style={styles.card}>
                {data.map((question, place) => (
                  <Fragment key={question.title}>
                    {place > 0 && <HairLineDivider style={styles.line} />}
                    <FAQItem question={question} color={card} />
                  </Fragment>
                ))}
              </View>
            </Fragment>
          ))
        }
      </Loaded>
    </ScrollView>
  );
}
