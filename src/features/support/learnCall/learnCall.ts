import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { LEARN_CALL_URL } from '@/core/settings';
import { openURL } from '@/platform/openURL';

/**
 * Texts for a call in which somebody from the company explains the bots. The call is in English, and so are its texts.
 */
export const learnCallOptions = {
  sheetTitle: 'Schedule 1-on-1 learning call',
  sheetDesc:
    'New to Zorvik? Schedule a 30 minutes 1-on-1 onboarding call with our customer team. We will guide you on how to use the trading bots.',
  tipTitle: '1-on-1 learning call',
  btnText: 'Schedule',
  /** Page on which the user chooses a time. Without it, the app must not offer the call. */
  link: LEARN_CALL_URL,
};

/** Returns an `onPress` for a button that offers the call. */
export const openLearnCallLinkWithReport = (from_app: string) => () => {
  const { enumMixpanel, enumFirebase } = DATA_REPORT_CHANNEL;
  ReportUtils.reportEvent('learning_call_entry', [enumMixpanel, enumFirebase], { from_app });
  if (learnCallOptions.link) openURL(learnCallOptions.link);
};
