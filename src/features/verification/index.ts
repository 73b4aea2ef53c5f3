import './routes';

export { AuthenticatorCodeField } from './codes/AuthenticatorField';
export { SentCodeField } from './codes/SentCodeField';
export { useAccountField } from './hooks/useAccountField';
export { useAccountSession } from './hooks/useAccountSession';
export { useOpeningAlert } from './hooks/useOpeningAlert';
export { usePageLeft } from './hooks/usePageLeft';
export { useStepAnswer } from './hooks/useStepAnswer';
export { AccountForm } from './parts/AccountForm';
export { AccountInput } from './parts/AccountInput';
export { AccountPage } from './parts/AccountPage';
export { PageLink } from './parts/PageLink';
export { PasswordInput } from './parts/PasswordInput';
export { SignInAuthChooseView } from './parts/SignInAuthChooseView';
export { SubmitButton } from './parts/SubmitButton';
export { useAccountPageStyles } from './parts/useAccountPageStyles';
export { resetPage } from './resetPage';
export { VerifyStatusType } from './stages';
