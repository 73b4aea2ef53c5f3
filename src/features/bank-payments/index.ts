// Screens that use these exports have to load the texts of "bankPayment" too.
export { confirmSigned, signer } from './authorization';
export { OpenWay } from './OpenWay';
export { ACHActivityBanner, useAchActivityConfig } from './parts/ACHActivityBanner';
export { UsdAmountInput } from './parts/UsdAmountInput';
export { UsdNumberKeypad } from './parts/UsdNumberKeypad';
export { StripeACHPageFromType } from './routes';
export { bankPaymentProblem, useStripeDepositProcess } from './useStripeDepositProcess';
