import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { AccountManager } from '@/core/account/AccountManager';

/** Asks for the authenticator's state whenever the page comes to the front: it can change on the web. */
export const useFreshOtpState = (): void =>
  useFocusEffect(useCallback(() => AccountManager.shared.refreshOtpState(), []));
