/*
 * Shows options as a full page of rows with a check mark on the chosen one. A press reports the
 * option and closes the page, so the choice has to be kept by whoever opened it.
 */
import { Fragment } from 'react';
import { SettingsPageContainer } from '@/features/settings';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { PickRow } from '@/ui/selectors/PickRow';
import { securityIds } from '../testIds';

/**
 * With no padding at the sides, the dividers can reach the edges.
 */
const CONTENT = { paddingHorizontal: 0, paddingBottom: 100 };

interface Props<Option> {
  title: string;
  options: readonly Option[];
  /**
   * Must give a different text for each option, as the text is also the React key.
   */
  textOf: (option: Option) => string;
  isChosen: (option: Option) => boolean;
  /** Called with the chosen option before the page closes. */
  onChoose: (option: Option) => void;
}

/** Page with the possible answers to one question. */
export function OptionPage<Option>({ title, options, textOf, isChosen, onChoose }: Props<Option>) {
  const goBack = useGoBack();
  return (
    <SettingsPageContainer header={<NavigationHeader title={title} />} scrollViewStyle={CONTENT}>
      {options.map((option) => (
        <Fragment key={textOf(option)}>
          <PickRow
            text={textOf(option)}
            checked={isChosen(option)}
            testID={securityIds.option}
            onPress={() => {
              // The result isn't awaited: if onChoose starts a request, the page closes while it
              // runs.
              onChoose(option);
              goBack();
            }}
          />
          <HairLineDivider />
        </Fragment>
      ))}
    </SettingsPageContainer>
  );
}
