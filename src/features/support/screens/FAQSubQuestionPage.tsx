/*
 * Shows the questions handed over by the route, each with a line below it, and loads nothing
 * itself.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useRouteParams } from '@/core/navigation/hooks';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { TitledPage } from '@/ui/layout/TitledPage';
import { FAQItem } from '../faq/FAQItem';

/**
 * The space at the bottom lets the last question scroll clear of the screen's edge.
 */
const styles = StyleSheet.create({ content: { paddingBottom: 50 }, line: { marginHorizontal: 18 } });

/** Page with the questions that belong to a question. */
export default function FAQSubQuestionPage() {
  // `routerName` is displayed as the title, untranslated. Titles of the questions serve as keys,
  // so they must differ within a page.
  const { routerName, subQuestions = [] } = useRouteParams<'FAQDetailsPage'>();
  return (
    <TitledPage title={routerName}>
      <ScrollView contentContainerStyle={styles.content}>
        {subQuestions.map((question) => (
          <Fragment key={question.title}>
            <FAQItem question={question} />
            <HairLineDivider style={styles.line} />
          </Fragment>
        ))}
      </ScrollView>
    </TitledPage>
  );
}
