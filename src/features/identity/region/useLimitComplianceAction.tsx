import { useState } from 'react';
import { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { type USRegionLimitType, useLimitDataConfig } from './limitTexts';

interface Props {
  limitType: USRegionLimitType;
  region: string;
  /** Called with true if the box isn't ticked. */
  onConfirm: (isUnticked: boolean) => void;
}

/** Says that a region isn't served. A user who lives elsewhere can tick a box, and the button then leads on. */
export function IPLimitCountryView({ limitType, region, onConfirm }: Props) {
  const $st = useStr();
  const texts = useLimitDataConfig($st, limitType, region);
  const [isTicked, setTicked] = useState(false);
  return (
    <SheetContentWrap
      title={texts.title}
      content={texts.content}
      showCheckbox
      checkContent={texts.checkContent}
      onCheckedChanged={setTicked}
      confirmButton={isTicked ? texts.selectTitle : texts.buttonTitle}
      onConfirm={() => onConfirm(!isTicked)}
    />
  );
}

/**
 * Opens the sheet once it is subscribed, and emits whether the user says that they live elsewhere. Closing the sheet
 * counts as no.
 */
export const useLimitComplianceAction = (
  appSheet: AppSheet,
  limitType: USRegionLimitType,
  region: string,
): Observable<boolean> =>
  new Observable((subscriber) => {
    const answer = (livesElsewhere: boolean) => {
      subscriber.next(livesElsewhere);
      subscriber.complete();
    };
    const confirm = (isUnticked: boolean) => {
      answer(!isUnticked);
      appSheet.dismissAll();
    };
    const sheet = <IPLimitCountryView limitType={limitType} region={region} onConfirm={confirm} />;
    appSheet.present(StackBottomSheetType.custom, sheet, [], { dismissOnPanDown: false }, () => answer(false));
  });
