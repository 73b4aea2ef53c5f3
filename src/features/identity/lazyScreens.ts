/*
 * Maps route names to the screens of the identity check. An entry holds a function that imports
 * its screen, so building this table loads none of them.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * Binds the names that most screens here share. The questionnaire and the phone number step pass
 * their own lists to `lazyScreenWith` instead.
 */
const lazyScreen = lazyScreenWith('identity', 'identityPages');

/**
 * `ProvincePicker` is the one key written out by hand, so a change to it has to be matched
 * wherever that route is opened.
 */
export const screens = {
  [MainRouterName.KYCLevelOneApplyUS]: lazyScreen(() => import('./screens/KYCLevelOneApplyUS')),
  [MainRouterName.KycResultPage]: lazyScreen(() => import('./screens/KycResultPage')),
  [MainRouterName.KYCLevelTwoResult]: lazyScreen(() => import('./screens/KycLevelTwoResultPage')),
  [MainRouterName.SumsubWebSdk]: lazyScreen(() => import('./screens/SumsubWebSdkPage')),
  [MainRouterName.KYCTutorial]: lazyScreen(() => import('./screens/KYCTutorial')),
  [MainRouterName.StateCodePage]: lazyScreen(() => import('./screens/StateCodePage')),
  ProvincePicker: lazyScreen(() => import('./screens/ProvincePickerPage')),
  [MainRouterName.QuestionnairePage]: lazyScreenWith(
    'questionnaire',
    'identityPages',
    'uploads',
  )(() => import('./screens/AmlQuestionnairePage')),
  // In other editions, the identity check begins with a phone number.
  [MainRouterName.KYC_LEVEL_ONE_APPLY]: lazyScreenWith(
    'identity',
    'identityPages',
    'regions',
    'verification',
  )(() => import('./screens/KYCLevelOneApply')),
};
