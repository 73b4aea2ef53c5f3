import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { LEARN_CALL_URL } from '@/core/settings';
import { openURL } from '@/platform/openURL';

/** A call in which somebody of ours explains the bots. It is held in English, and so is what invites to it. */
export const learnCallOptions = {
  sheetTitle: 'Schedule 1-on-1 learning call',
  sheetDesc:
    'New to Zorvik? Schedule a 30 minutes 1-on-1 onboarding call with our customer team. We will guide you on how to use the trading bots.',
  tipTitle: '1-on-1 learning call',
  btnText: 'Schedule',
  /** Where people choose a time. Without it nothing should invite them. */
  link: LEARN_CALL_URL,
};

/** For the `onPress` of whatever invites to the call. */
export const openLearnCallLinkWithReport = (from_app: string) => () => {
  const { enumMixpanel, enumFirebase } = DATA_REPORT_CHANNEL;
  ReportUtils.reportEvent('learning_call_entry', [enumMixpanel, enumFirebase], { from_app });
  if (learnCallOptions.link) openURL(learnCallOptions.link);
};
